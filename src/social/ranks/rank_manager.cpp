#include "social/ranks/rank_manager.h"

#include <algorithm>

#include "net/request.h"
#include "player/player_record.h"
#include "social/ranks/rank_win.h"

namespace {

template <class Board>
void RequestRankPage(uint32_t page_num, uint32_t page_size) {
  Ask(Board{.nPage3 = RankManager::instance().board_page.Ask(page_num), .nPageSize4 = page_size});
}

template <class Row>
Row TakeFirstRow(std::vector<Row>& rows) {
  const Row first = rows.front();
  rows.erase(rows.begin());
  return first;
}

template <class Row>
void TakeRankPage(Body body, std::vector<Row>& page, Row& own, uint32_t& total) {
  auto [reply, rows] = DataConvert::DecodeRows<RankPageReply, Row>(body);
  if (reply.nRst1 != 0) return;
  total = std::min(reply.nTotalNum2, RankManager::max_num);
  if (!rows.empty()) own = TakeFirstRow(rows);
  page = std::move(rows);
  RankManager::instance().board_page.Confirm(total);
  if (auto* window = engine::FindFirst<RankWin>()) window->InitialData();
}

}  // namespace

void RankManager::OpenRankWin() { RankWin::OpenWindow(); }

void RankManager::GetTotalForceRankInfo(uint32_t page_num, uint32_t page_size) {
  RequestRankPage<CTS_GAMECMD_GET_RANK_TOTAL_ARMY_FORCE_T>(page_num, page_size);
}

void RankManager::GetMaxForceRankInfo(uint32_t page_num, uint32_t page_size) {
  RequestRankPage<CTS_GAMECMD_GET_RANK_ARMY_FORCE_T>(page_num, page_size);
}

void RankManager::GetVPRankInfo(uint32_t page_num, uint32_t page_size) {
  RequestRankPage<CTS_GAMECMD_GET_RANK_VICTOR_PATH_STAR_T>(page_num, page_size);
}

void RankManager::GetHistoryTroopKillRank(uint32_t page_num, uint32_t page_size) {
  RequestRankPage<CTS_GAMECMD_GET_RANK_KILLED_FORCE_ALL_T>(page_num, page_size);
}

void RankManager::GetThisWeekTroopKillRank(uint32_t page_num, uint32_t page_size) {
  RequestRankPage<CTS_GAMECMD_GET_RANK_KILLED_FORCE_THIS_WEEK_T>(page_num, page_size);
}

void RankManager::GetLastWeekTroopKillRank(uint32_t page_num, uint32_t page_size) {
  RequestRankPage<CTS_GAMECMD_GET_RANK_KILLED_FORCE_LAST_WEEK_T>(page_num, page_size);
}

void RankManager::GetCampaignForRank() { Ask(CTS_GAMECMD_GET_RANK_ALL_CHAMPION_T{}); }

void RankManager::GetTotalForceRankInfoRst(Body body) {
  TakeRankPage(body, TotalForceRankList, my_force_rank_data, froce_total_num);
}

void RankManager::GetMaxForceRankInfoRst(Body body) {
  TakeRankPage(body, MaxForceRankList, my_force_rank_data, froce_total_num);
}

void RankManager::GetVPRankInfoRst(Body body) {
  TakeRankPage(body, VpRankList, my_vp_rank_data, vp_total_num);
}

void RankManager::TakeTroopKills(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<RankPageReply, RankKilledArmyForceUnit>(body);
  if (reply.nRst1 != 0) return;
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const bool placed = !rows.empty() && rows.front().nCharID8 == player.AccountID;
  my_troop_kill_data = placed ? TakeFirstRow(rows)
                              : RankKilledArmyForceUnit{.szName3 = player.CharName,
                                                        .szGuildName5 = player.AllianceName,
                                                        .nLevel6 = player.Level,
                                                        .nCharID8 = player.AccountID};
  troop_kill_total_num = std::min(reply.nTotalNum2, max_num);
  TroopKillRankList = std::move(rows);
  board_page.Confirm(troop_kill_total_num);
  if (auto* window = engine::FindFirst<RankWin>()) window->InitialData();
}

void RankManager::GetCampaignForRankRst(Body body) {
  const auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_RANK_ALL_CHAMPION_T, RankChampion>(body);
  if (reply.nRst1 != 0) return;
  RankChampionList.insert(RankChampionList.end(), rows.begin(), rows.end());
}
