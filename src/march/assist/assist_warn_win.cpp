#include "march/assist/assist_warn_win.h"

#include "config/tips.h"
#include "march/assist/assist_troop_detail_win.h"
#include "march/defense/defense_warn_win.h"
#include "shell/format/format.h"
#include "shell/format/players.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"

AssistWarnWin& AssistWarnWin::OpenWindow() {
  auto& window = ::OpenWindow<AssistWarnWin>();
  window.InitialData();
  MarchManager::instance().GetReceiveAssistSituation();
  return window;
}

void AssistWarnWin::InitialData() {
  const auto& assists = MarchManager::instance().ReceivedAssistList;
  FillRows<AssistWarnItem>(*situation_grid, assists);
  nobody_obj->Show(assists.empty());
}

void AssistWarnItem::InitialData(const Running<ReceivedAssistDefender>& assist) {
  const bool rescue = assist.nType11 == assist.type_resuce;
  ShowSender(assist, !rescue && assist.nID2 != 0);
  rescue_label->SetText(rescue ? PelmCmn::FormatTip(MB_TEXT::RESCUE_TITLE) : "");
  defender_icon->Show(!rescue && assist.nStatus10 == 1);
  assistant_arrival ? StopCountdown(*this) : Countdown(assist.end);
}

void AssistWarnItem::InitialAssistSiegeData(const ReceivedAssistDefender& assist) {
  ShowSender(assist, true);
  select_check->object().Show();
  select_check->tap = "Choose";  // other windows with this row offer no choice
}

void AssistWarnItem::ShowSender(const ReceivedAssistDefender& assist, bool arrived) {
  now_assist_data = assist;
  assistant_arrival = arrived;
  assistant_name->SetText(
      FormatText("{0} [{1},{2}]", Written(assist.szName4), assist.nPosX8, assist.nPosY9));
  force_label->SetText(PelmCmn::GetNumStr(assist.nArmyForce5));
  arrival_obj->Show(arrived);
  march_obj->Show(!arrived);
}

void AssistWarnItem::Countdown(int64_t EndTimeSec) {
  CountDownToRefresh(
      *this, EndTimeSec,
      [this](int32_t left) { time_label->SetText(PelmCmn::GetTimeStrFromSec(left)); },
      [] { MarchManager::instance().GetReceiveAssistSituation(); });
}

void AssistWarnItem::CheckArmyDeploy() {
  MarchManager& marches = MarchManager::instance();
  if (assistant_arrival) {
    AssistTroopDetailWin::now_assist_data = now_assist_data;
    return marches.ReqReceiveAssistArmyInfo(now_assist_data.nAccountID1, now_assist_data.nID2);
  }
  EnemyTroopWin::posx = now_assist_data.nPosX8;
  EnemyTroopWin::posy = now_assist_data.nPosY9;
  marches.GetEnemyTroops(now_assist_data.nEventID12);
}
