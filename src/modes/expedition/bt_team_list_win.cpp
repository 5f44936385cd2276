#include "modes/expedition/bt_team_list_win.h"

#include <span>

#include "config/tables/tables.h"
#include "config/tips.h"
#include "modes/expedition/bt_loot_info_win.h"
#include "modes/expedition/bt_team_info_win.h"
#include "modes/expedition/stage_facts.h"
#include "shell/format/format.h"
#include "shell/format/players.h"
#include "shell/parts/rows.h"
#include "shell/windows/notices.h"

void BTTeamItem::InitialData(const BuriedTreasureList& data) {
  now_data = data;
  can_join = data.nStatus3 == TeamStatus::kForming;
  const uint32_t most = CommonMB::tables.BT_Cfg.MaxPlayerNum;
  const bool full = data.nPlayerNum2 >= most;
  captain_label->SetText(Written(data.szLeaderName6));
  force_label->SetText(PelmCmn::GetNumStr(data.nTeamArmyForce4));
  member_label->SetText(FormatText("{0}/{1}", data.nPlayerNum2, most));
  operate_label->SetArt(can_join ? "join_btn" : "inbattle_btn");
  operate_label->object().SetAlpha(can_join && full ? .35f : 1);
  state_label->SetText(!can_join ? "Fighting" : full ? "Full" : "Join");
  state_label->SetColor(!can_join ? "amber" : full ? "pale" : "cream");
}

void BTTeamItem::JoinTeam() {
  if (!can_join) return WarnWithTip(MB_TEXT::TEAM_IN_COMBAT);
  BTManager::instance().JoinTeam(now_data.nInstanceID1);
}

void BTTeamItem::ShowTeamInfo() {
  OpenWindow<BTTeamInfoWin>().ReqMemberData(now_data.nInstanceID1);
}

void BTTeamListWin::Created() {
  page_num->on_turn = [this](int32_t) { InitialData(); };
}

void BTTeamListWin::GetBTTeamListData() {
  SetTitle(ExpeditionTitle(BTManager::instance().now_stage));
  team_obj->Hide();
  BTManager::instance().ReqTeamList();
}

void BTTeamListWin::InitialData() {
  const BTManager& expedition = BTManager::instance();
  target_force_label->SetText(ExpeditionForceText(expedition.now_stage));
  std::vector<BuriedTreasureList> team_list;
  for (const BuriedTreasureList& team : expedition.team_list) {
    if (show_all_tab->on() || team.nStatus3 == TeamStatus::kForming) team_list.push_back(team);
  }
  team_obj->Show();
  no_teams_obj->Show(team_list.empty());
  page_num->Show(page_num->page(), PagesOf(team_list.size(), item_num_max));
  RefillRows<BTTeamItem>(*team_grid, std::span(team_list).subspan(page_num->page() * item_num_max),
                         item_num_max);
}

void BTTeamListWin::OpenLootWin() {
  OpenWindow<BTLootInfoWin>().InitialData(BTManager::instance().now_stage);
}
