#include "modes/expedition/bt_army_info_win.h"

#include "config/count_text.h"
#include "config/tips.h"
#include "shell/windows/question.h"

void BTArmyInfoWin::InitialData(const std::string& name, uint64_t player_id, uint32_t force,
                                const std::vector<ArmyDeploy>& army_array) {
  const BTManager& expedition = BTManager::instance();
  now_account_id = player_id;
  name_label->SetText(
      FormatText("{0}({1})", engine::EscapeMarkup(name), PelmCmn::GetNumStr(force)));
  position_obj->InitialData(army_array);
  const bool own = BTManager::IsOwnAccount(player_id);
  quit_btn->Show(own);
  fire_btn->Show(!own && expedition.IsLeader() &&
                 expedition.bt_status.nInstanceStatus9 == TeamStatus::kForming);
}

void BTArmyInfoWin::Refresh() {
  if (BTManager::instance().GetTeamMemberInfo(now_account_id).nAccountID1 == 0) DismissPanel();
}

void BTArmyInfoWin::QuitBT() { AskToQuitExpedition(); }

void AskToQuitExpedition() {
  const auto SureQuitBT = [] { BTManager::instance().QuitBT(1); };
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_QUIT_BT),
                                       SureQuitBT);
}
