// A player with 3000 tanks before the crystal caves. Only the second is held, by one weak stranger.
#pragma once
#include "game/events/at_event.h"
#include "modes/caves/alliance_crystal_manager.h"
#include "replay/battle_log_win.h"
#include "server/features/modes/caves/holding.h"

class InCaves : public AtEvent {
 protected:
  static constexpr const char *kMap = "AllianceCrystal/AllianceCrystalScene",
                              *kDefenders = "AllianceCrystal/AllianceCaveDefenderWin",
                              *kGarrison = "AllianceCrystal/AllianceCaveNPCWin",
                              *kDeploy = "March/SoldierDeployWin";
  using AtEvent::AtEvent;
  using Numbers = std::vector<uint32_t>;

  static AllianceCrystalManager& caves() { return AllianceCrystalManager::instance(); }
  server::Cave& Cave(uint32_t id) { return server::OpenCaves(game()).all.at(id - 1); }
  uint64_t Named(const char* name) { return server::FindRuler(game(), name).id; }
  void Post(uint32_t cave, uint32_t position, uint64_t ruler, const Troops& army) {
    server::TakePost(game(), {&Cave(cave), position}, ruler, army);
  }

  void Arrive() {
    EnterGame();
    for (server::Cave& cave : server::OpenCaves(game()).all) cave = {cave.id, 0, {}, Few()};
    Post(2, 1, Named("Sergeant Pike"), Few());
  }
  void OpenCaves() { OpenEvent("Crystal caves"); }
  // The player holds the first cave with 300 tanks, and has opened its defenders' window.
  void HoldFirstCave() {
    Arrive();
    Post(1, 1, server::kPlayerId, {{0, 0, 1, 3, 300}});
    OpenCaves();
    TapCave(1);
  }

  void TapCave(uint32_t id) { Tap(FormatText("item{0:D2}", id - 1), "cave_root"); }
  static std::string Holder(uint32_t id) { return Rows("cave_root").at(id - 1); }
  static Object& Position(uint32_t position) {
    return hands::The(FormatText("item{0:D2}", 5 - position), "defender_grid");
  }
  void Attack(const char* window) {
    Tap("attack_btn", window);
    SendStrongest();
  }
  void WatchAndCloseReport() {
    WatchBattle();
    hands::Pass(3);
    Settle();
    PelmCmn::SendMessage(BattleLogWin::kPath, "DismissPanel");
    Settle();
  }

  // The requests about the caves since the last call.
  Numbers Asked() {
    Numbers numbers = SentNumbers();
    std::erase_if(numbers, [](uint32_t it) { return it / 100 != 344 && it / 100 != 132; });
    sent.clear();
    return numbers;
  }
};
