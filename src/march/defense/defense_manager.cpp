#include "march/defense/defense_manager.h"

#include "config/tips.h"
#include "march/overview/army_info_win.h"
#include "march/overview/march_detail_win.h"
#include "net/codec.h"
#include "net/request.h"
#include "shell/windows/notices.h"

void DefenseManager::OpenDefenseWin() {
  open_defense_win = true;
  GetDefenseData(false);
}

void DefenseManager::GetDefenseData(bool march_detail) {
  show_march_ui = march_detail;
  Ask(CTS_GAMECMD_GET_WALL_T{});
}

void DefenseManager::GetDefenseDataRst(Body body) {
  const auto head = DataConvert::Take<STC_GAMECMD_GET_WALL_T>(body);
  if (head.nRst1 == 0) {
    const auto rows = DataConvert::TakeRows<ArmyDeploy>(body, std::max(head.nNum4, 0));
    auto_accept_assist = head.bAutoUseAssist3 == 1;
    const Formation before = std::exchange(defense_soldier_map, DeployToFormation(rows));
    // Keep what the player is editing, unless the guard itself has changed.
    if (before != defense_soldier_map) select_soldier_map = defense_soldier_map;
    SoldierManager::instance().RefreshDefenseTroopObj();
  }
  if (std::exchange(open_defense_win, false)) OpenWindow<ArmyInfoWin>();
  if (std::exchange(show_march_ui, false)) {
    MarchDetailWin::combat_type = combat_type_defense;
    OpenWindow<MarchDetailWin>().InitialData(SoldierManager::ArmyUnitToDeploy(defense_soldier_map));
  }
}

void DefenseManager::SaveDefense() {
  CTS_GAMECMD_CONFIG_WALL_T request;
  DataConvert::SetArray(
      request.nSize4, request.nArmyData5,
      DataConvert::StructArrayToByte(SoldierManager::ArmyUnitToDeploy(select_soldier_map)));
  Request(request);
}

void DefenseManager::RecallDefense() {
  select_soldier_map.clear();
  SaveDefense();
}

void DefenseManager::SaveDefenseRst(Body body) {
  using Reply = STC_GAMECMD_CONFIG_WALL_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_ARMY_NOT_ENOUGH) SoldierManager::instance().GetSoldierInfo();
  if (reply.nRst1 != 0) return;
  defense_soldier_map = select_soldier_map;
  std::erase_if(defense_soldier_map, [](const auto& place) { return place.second.nNum3 == 0; });
  PelmCmn::ShowPromptWindow(false, PelmCmn::FormatTip(MB_TEXT::SET_DEFENSE_OK));
  SoldierManager::instance().RefreshDefenseTroopObj();
}

void DefenseManager::SetAutoAcceptAssist(bool accept) {
  Request(CTS_GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST_T{.bAutoAssist3 = accept});
}

void DefenseManager::SetAutoAcceptAssistRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST_T>(body);
  if (reply.nRst1 == 0) auto_accept_assist = reply.bAutoAssist2 == 1;
}
