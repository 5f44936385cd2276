#include "social/ranks/rank_win.h"

#include "login/settings/setting_win.h"
#include "shell/parts/rows.h"
#include "social/ranks/rank_manager.h"

RankWin& RankWin::OpenWindow() {
  RankWin& window = ::OpenWindow<RankWin>();
  RankManager::instance().GetCampaignForRank();
  return window;
}

void RankWin::Created() {
  pager->on_turn = [this](int32_t) { GetRankData(); };
}

void RankWin::InitialCampaignData() {
  for (const RankChampion& champion : RankManager::instance().RankChampionList) {
    const uint32_t type = champion.nType1;
    if (type == RankChampion::rank_total_army_force) total_force_tab->InitialData(champion);
    if (type == RankChampion::rank_victor_path_star) vp_tab->InitialData(champion);
    if (type == RankChampion::rank_army_force) max_force_tab->InitialData(champion);
    if (type == RankChampion::rank_killed_force_all) troop_kill_tab->InitialData(champion);
  }
}

void RankWin::Refresh() {
  InitialCampaignData();
  if (turn_page_obj->shown()) InitialData();
}

void RankWin::AskAgain() {
  now_rank_type == NONE ? RankManager::instance().GetCampaignForRank() : GetRankData();
}

void RankWin::OpenRankPanel(Object* tab_obj) {
  const std::string tab = tab_obj ? tab_obj->name() : "";
  if (tab == "Rank1MaxForce") now_rank_type = MAX_POWER;
  if (tab == "Rank1TotalForce") now_rank_type = TOTAL_POWER;
  if (tab == "Rank3Campaign") now_rank_type = CAMPAIGN;
  if (tab == "Rank4TroopKill") {
    now_rank_type = TROOP_KILL;
    SetPeriod("All Time");
  }
  GetRankData();
}

void RankWin::OpenForceHelp() { SettingWin::OpenHelp(SettingWin::OpenHelpForce); }

void RankWin::SelectKillType(Object* obj) {
  if (!obj) return;
  SetPeriod(obj->name());
  pager->ToStart();
  troop_kill_panel->ToStart();
  GetRankData();
}

void RankWin::SetPeriod(const std::string& name) {
  troop_kill_type = PelmCmn::GetTroopKillType(name);
  kill_type_label->SetText(name);
}

uint32_t RankWin::TotalRows() const {
  const RankManager& ranks = RankManager::instance();
  if (now_rank_type == CAMPAIGN) return ranks.vp_total_num;
  return now_rank_type == TROOP_KILL ? ranks.troop_kill_total_num : ranks.froce_total_num;
}

void RankWin::GetRankData() {
  RankManager& ranks = RankManager::instance();
  const int32_t page = pager->page();
  switch (now_rank_type) {
    case NONE:
      return;
    case MAX_POWER:
      return ranks.GetMaxForceRankInfo(page, item_num_max);
    case TOTAL_POWER:
      return ranks.GetTotalForceRankInfo(page, item_num_max);
    case CAMPAIGN:
      return ranks.GetVPRankInfo(page, item_num_max);
    case TROOP_KILL:
      kill_type_obj->Hide();
      if (troop_kill_type == TROOP_KILL_TYPE::THIS_WEEK)
        return ranks.GetThisWeekTroopKillRank(page, item_num_max);
      if (troop_kill_type == TROOP_KILL_TYPE::LAST_WEEK)
        return ranks.GetLastWeekTroopKillRank(page, item_num_max);
      return ranks.GetHistoryTroopKillRank(page, item_num_max);
  }
}

template <class Item, class Row>
void RankWin::ShowBoard(Object& board, Scroll& panel, List& grid, const std::vector<Row>& rows,
                        Item& own_item, const Row& own) {
  rank_tab_panel->Hide();
  turn_page_obj->Show();
  const bool opens = !board.shown();
  board.Show();
  engine::TweenOf(board, Tween::Kind::kPosition).PlayForward();
  own_item.InitialData(own);
  RefillRows<Item>(grid, rows, item_num_max);
  board.Child<Object>("no_rank_label")->Show(rows.empty());
  if (pager->Show(RankManager::instance().board_page, PagesOf(TotalRows())) || opens)
    panel.ToStart();
}

void RankWin::InitialData() {
  const RankManager& ranks = RankManager::instance();
  switch (now_rank_type) {
    case NONE:
      return;
    case MAX_POWER:
    case TOTAL_POWER:
      max_force_title->Show(now_rank_type == MAX_POWER);
      total_force_title->Show(now_rank_type == TOTAL_POWER);
      return ShowBoard(
          *force_obj, *force_panel, *force_grid,
          now_rank_type == MAX_POWER ? ranks.MaxForceRankList : ranks.TotalForceRankList,
          *my_force_item, ranks.my_force_rank_data);
    case CAMPAIGN:
      return ShowBoard(*vp_obj, *vp_panel, *vp_grid, ranks.VpRankList, *my_vp_item,
                       ranks.my_vp_rank_data);
    case TROOP_KILL:
      return ShowBoard(*troop_kill_obj, *troop_kill_panel, *troop_kill_grid,
                       ranks.TroopKillRankList, *my_troop_kill_item, ranks.my_troop_kill_data);
  }
}

void RankWin::ClosePanel(Object& board) {
  now_rank_type = NONE;
  pager->ToStart();
  turn_page_obj->Hide();
  engine::TweenOf(board, Tween::Kind::kPosition).Reset();
  board.Hide();
  rank_tab_panel->Show();
}
