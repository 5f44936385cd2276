#include "march/assist/assist_troop_detail_win.h"

#include "shell/format/format.h"
#include "shell/format/players.h"

void AssistTroopDetailWin::InitialData(const std::vector<ArmyDeploy>& army_array) {
  assistant_label->SetText(Written(now_assist_data.szName4));
  force_label->SetText(PelmCmn::GetNumStr(now_assist_data.nArmyForce5));
  accept_btn->Show(now_assist_data.nStatus10 != 1);
  cancel_btn->Show(now_assist_data.nStatus10 == 1);
  position_obj->InitialData(army_array);
}

void AssistTroopDetailWin::Refresh() {
  const auto arrived = MarchManager::instance().ArrivedAssists();
  if (std::ranges::none_of(arrived, [](const ReceivedAssistDefender& each) {
        return each.nAccountID1 == now_assist_data.nAccountID1 && each.nID2 == now_assist_data.nID2;
      })) {
    DismissPanel();
  }
}

void AssistTroopDetailWin::SetAssist() {
  MarchManager::instance().SetAssistTroops(now_assist_data.nID2, 1);
}

void AssistTroopDetailWin::CancelAssist() {
  MarchManager::instance().SetAssistTroops(now_assist_data.nID2, 0);
}

void AssistTroopDetailWin::ReturnAssist() {
  MarchManager::instance().ReturnAssistTroops(now_assist_data.nAccountID1, now_assist_data.nID2);
}
