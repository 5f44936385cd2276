#include "modes/expedition/bt_team_info_win.h"

#include "shell/parts/rows.h"

void BTTeamInfoItem::InitialData(const BuriedTreasureTeam& data) {
  ShowMember(data, data.nArmyForce7);
  info_icon->SetArt(IsCaptain() ? "captain_icon" : "info_icon");
}

void BTTeamInfoWin::ReqMemberData(uint64_t instance) {
  member_panel->Hide();
  now_instance_ = instance;
  AskAgain();
}

void BTTeamInfoWin::InitialData() {
  const auto& members = BTManager::instance().member_list;
  member_panel->Show();
  no_members_obj->Show(members.empty());
  RefillRows<BTTeamInfoItem>(*member_grid, members, BTManager::item_num_max);
}
