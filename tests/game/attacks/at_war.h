// A player with 3000 tanks and an empty wall. A stranger lives at 205,188, a guild mate at 207,187.
#pragma once
#include "game/march/afield.h"
#include "game/world/on_map.h"
#include "march/siege/pop_siege_warn_win.h"
#include "server/features/attacks/war.h"
#include "server/world/mail.h"
#include "server/world/status.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

class AtWar : public OnMap {
 protected:
  explicit AtWar(server::World world = server::World::kIronhold) : OnMap(world), world_(world) {
    game().Get<server::Army>() = {.troops = {{1, 3, 3000}}};
    game().Get<server::Wall>() = {};
    player().energy = 50;
  }

  server::Game& game() { return server.game(world_); }
  server::Player& player() { return game().Get<server::Player>(); }
  static MarchManager& marches() { return MarchManager::instance(); }
  static uint32_t AtHome() { return SoldierManager::instance().GetMySoldierInfo(1, 3).nNum3; }
  server::Ruler& RulerAt(uint32_t x, uint32_t y) {
    return server::MutableRuler(game(), server::TileAt(game(), {x, y}).ruler);
  }
  server::Ruler& Stranger() { return RulerAt(205, 188); }
  server::Ruler& Mate() { return RulerAt(207, 187); }
  const MailUnit& LastMail() { return game().Get<server::Mailbox>().mails.rbegin()->second.unit; }
  CombatData LastReport() { return CombatDataConvert(LastMail().szExtData16); }

  using Troops = std::vector<ArmyDeploy>;
  static Troops Few() { return {{0, 0, 1, 1, 10}}; }
  static Troops Horde() { return {{0, 0, 1, 4, 90000}, {0, 1, 1, 4, 90000}, {0, 2, 1, 4, 90000}}; }
  static uint32_t Count(const Troops& army) {
    uint32_t count = 0;
    for (const ArmyDeploy& troop : army) count += troop.nNum5;
    return count;
  }
  void DropShield() { server::EndStatus(game(), STATUS_DETAIL_TYPE::PROTECT_SHIELD); }
  void Dismiss() {
    for (const char* notice :
         {PopWarnWin::kPath, PopSiegeWarnWin::kPath, LackVipWin::kPath, PromptWin::kPath}) {
      if (Object* const window = engine::Find(notice)) window->Destroy();
    }
    Settle();
  }
  static std::string Said() {
    std::string said;
    for (const char* label : {"pop_text", "content_text"})
      said += engine::Find(label) ? TextOf(label) : "";
    return said;
  }

  void SendStrongest() {
    Tap("MaxForce");
    Tap("StartBattle");
    if (engine::Find("Button1")) Tap("Button1");  // agrees that the shield ends
  }
  void March(int32_t x, int32_t y, const std::string& button) {
    TapTile(x, y);
    Tap(button);
    SendStrongest();
    ASSERT_EQ(marches().MarchMap.size(), 1u);
    Walk();
  }
  void Walk() {
    ASSERT_FALSE(marches().MarchMap.empty());
    Skip(static_cast<double>(marches().MarchMap.begin()->second.end) - now() + 1);
  }
  void TapInOverview(const std::string& button) {
    if (!engine::Find("March/ArmyInfoWin")) Tap("army_dock");
    hands::Pass(1.5);  // a prompt covers the tabs
    Tap("situation_tab");
    Tap(button, "situation_grid");
  }
  void BeAttacked(uint32_t combat_type, const Troops& army) {
    server::SendIncoming(game(), {combat_type, Stranger().id, 203, 187, "", army, 30});
    Skip(1);
    EXPECT_TRUE(engine::Find("defense_warn_icon"));
    Skip(30);
    EXPECT_FALSE(engine::Find("defense_warn_icon"));
  }
  void BeOccupied(const Troops& army = Few()) {
    DropShield();
    BeAttacked(combat_type_occupy, army);
    ASSERT_EQ(marches().Besieged_Info.EnemyID, Stranger().id);
  }
  void WatchBattle() {
    hands::Pass(3);
    Tap("skip_btn");
    hands::Pass(4);
    Settle();
  }

 private:
  const server::World world_;
};
