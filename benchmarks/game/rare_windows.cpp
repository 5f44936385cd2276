#include "game/rare_windows.h"

#include "city/windows/build_win.h"
#include "config/tables/tables.h"
#include "items/buy_items_win.h"
#include "items/equipment/equip_panel.h"
#include "items/items_manager.h"
#include "login/notice_windows.h"
#include "march/assist/assist_troop_detail_win.h"
#include "march/siege/pop_siege_warn_win.h"
#include "march/siege/siege_detail_win.h"
#include "modes/arena/arena_result_win.h"
#include "modes/campaign/vp_battle_log_win.h"
#include "modes/dragon_summon/dragon_info_summon_win.h"
#include "modes/expedition/bt_room_win.h"
#include "modes/guild_instance/gi_battle_log_win.h"
#include "protocol/items.h"
#include "quests/guide/newbie_guide_win.h"
#include "quests/guide/newbie_quest_win.h"
#include "server/world/fight.h"
#include "shell/windows/banners.h"
#include "shell/windows/shortcuts.h"
#include "social/mail/announce_win.h"
#include "world/windows/detect_result_win.h"

std::vector<std::function<void()>> RareWindows(server::Game& game) {
  using namespace server;
  const uint64_t enemy = Others(game).front()->id;
  const CombatData battle = Fight(game, combat_type_pvp, RulerSide(game, kPlayerId, Losses::kNone),
                                  RulerSide(game, enemy, Losses::kNone))
                                .data;
  const std::vector<ArmyDeploy> army{{0, 0, 1, 4, 20000}, {0, 1, 2, 4, 20000}, {1, 2, 4, 4, 900}};
  const std::string text = "We shall be back at noon. Bring oil, and whatever silicon you find.";
  const auto use = [](uint32_t item) {
    return [item] { ItemsManager::instance().UseItem(PelmCmn::GetItemInfo(item), false); };
  };
  std::vector<std::function<void()>> openers{
      [=] { OpenWindow<ArenaWonWin>().InitialByCombatData(battle); },
      [=] { OpenWindow<ArenaLoseWin>().InitialByCombatData(battle); },
      [=] { VPBattleLogWin::OpenWindow().InitialByCombatData(battle, 3); },
      [] { OpenWindow<GIBattleLogWin>().InitialData(100); },
      [] { PelmCmn::ShowBattleResultWin(false); },
      [] { PelmCmn::ShowLevelUpWindow(12); },
      [=] { PelmCmn::ShowLackVipWin(text); },
      [=] { PopSiegeWarnWin::OpenWindow(text); },
      [=] { AnnounceWin::OpenWindow().InitialData(text); },
      [=] { ShowBulletin("News", text); },
      [=] { OpenWindow<SiegeDetailWin>().InitialData(army); },
      [=] { OpenWindow<AssistTroopDetailWin>().InitialData(army); },
      [=] {
        OpenWindow<DetectResultWin>().InitialResData({.nResType5 = 1, .nResLevel6 = 3}, army);
      },
      [] { OpenWindow<DragonInfoSummonWin>().InitialData({.nLevel5 = 3, .nArmyForce6 = 900}); },
      [] { OpenWindow<BuildWin>().InitialData({.AutoID = 1}); },
      [] {
        OpenWindow<EquipInfoWin>().InitialData({1, 1001, 3});
      },
      [] { OpenWindow<BuyMedalWin>().InitialShopData(PelmCmn::GetItemInfo(ItemExcelID::MEDAL)); },
      [] { OpenWindow<BTRoomWin>().Initial(); },
      [] { NewbieGuideWin::OpenWindow().NextStep1(); },
      [] { PelmCmn::GetObjFromPrefab(NewbieQuestWin::kPath); },
      use(ItemExcelID::MODIFY_CHAR_NAME),
      use(ItemExcelID::NORMAL_DRAGON_EGG),
  };
  for (const auto& [id, item] : CommonMB::tables.ItemInfo_Map)
    if (item.UseType == ItemUse::PORTRAIT) openers.push_back(use(id));
  for (const char* notice :
       {"MaintainWin", "RenewAppWin", "RenewLittleVersionWin", "RenewVersionWin"})
    openers.push_back([notice] { ShowNotice(notice); });
  // These windows fetch what they show themselves.
  for (const char* path : {"AllianceCrystal/AllianceCrystalWin", "March/AssistCounterSiegeWin",
                           "March/AssistWarnWin", "Arena/ChallengeLogWin", "Guild/GuildCreateWin",
                           "Market/MarketOfferWin", "Setting/ModifyPassWin", "Event/TotalBuyWin"})
    openers.push_back([path] {
      if (Object* window = PelmCmn::OpenWindow(path)) window->Call("InitialData");
    });
  return openers;
}
