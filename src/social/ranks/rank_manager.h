// The leaderboards: of each, the page that came last, the player's own entry, and its length. The
// two boards of power share entry and length; the three periods of kills share everything.
#pragma once
#include <cstdint>
#include <vector>

#include "protocol/ranks.h"
#include "shell/manager.h"
#include "shell/parts/pager.h"

class RankManager : public Manager<RankManager> {
 public:
  static constexpr uint32_t max_num = 200;  // entries at most, on all pages of a board

  void OpenRankWin();  // given

  // Pages count from 0.
  void GetTotalForceRankInfo(uint32_t page_num, uint32_t page_size);
  void GetMaxForceRankInfo(uint32_t page_num, uint32_t page_size);
  void GetVPRankInfo(uint32_t page_num, uint32_t page_size);
  void GetHistoryTroopKillRank(uint32_t page_num, uint32_t page_size);
  void GetThisWeekTroopKillRank(uint32_t page_num, uint32_t page_size);
  void GetLastWeekTroopKillRank(uint32_t page_num, uint32_t page_size);
  void GetCampaignForRank();  // asks for the champions: who leads each board

  void GetTotalForceRankInfoRst(Body body);
  void GetMaxForceRankInfoRst(Body body);
  void GetVPRankInfoRst(Body body);
  void GetHistoryTroopKillRankRst(Body body) { TakeTroopKills(body); }
  void GetThisWeekTroopKillRankRst(Body body) { TakeTroopKills(body); }
  void GetLastWeekTroopKillRankRst(Body body) { TakeTroopKills(body); }
  void GetCampaignForRankRst(Body body);

  std::vector<RankChampion> RankChampionList;  // from all replies; the last one of each type counts
  std::vector<RankArmyForceUnit> TotalForceRankList, MaxForceRankList;
  std::vector<RankVictorPathStarUnit> VpRankList;
  std::vector<RankKilledArmyForceUnit> TroopKillRankList;
  RankArmyForceUnit my_force_rank_data;
  RankVictorPathStarUnit my_vp_rank_data;
  RankKilledArmyForceUnit my_troop_kill_data;
  uint32_t froce_total_num = 0, vp_total_num = 0, troop_kill_total_num = 0;
  SentPage board_page;  // of the board that came last

  BOOST_DESCRIBE_CLASS(RankManager, (), (OpenRankWin), (), ())

 private:
  void TakeTroopKills(Body body);
};
