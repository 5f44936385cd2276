// The arena, as last reported by the server. Nothing is requested until a window wants it.
//
//   ArenaManager::instance().GetChallengeData();  // the reply redraws the arena's window
#pragma once
#include "protocol/arena.h"
#include "protocol/units.h"
#include "shell/manager.h"
#include "shell/parts/pager.h"

class ArenaManager : public Manager<ArenaManager> {
 public:
  static constexpr uint32_t item_num_max = 10;  // rows on a page of the ladder

  std::vector<ArenaUnit> arena_list;  // the players who may be challenged
  std::vector<ArenaUnit> rank_list;   // the page of the ladder received last
  SentPage rank_page;
  uint32_t total_rank_num = 0;
  std::vector<ArmyDeploy> mirror_list;  // the player's defence
  std::vector<ArenaCombatLog> challenge_log_list;
  bool upload_troops = false;  // the player has a defence
  uint32_t my_rank = 0;
  uint32_t left_challenge_times = 0, buy_challenge_times = 0;
  uint32_t challenge_left_time = 0;  // seconds of the cooldown, when it was last set; 0: none
  uint32_t challenge_cd = 0;         // the full length of a cooldown
  int64_t challenge_cd_end = 0;
  uint8_t event_open = 0;
  uint32_t challenge_multiple = 0;

  // True only if the server has said so: until then, `upload_troops` is false for everybody.
  bool LacksDefence() const { return !upload_troops && told_no_defence_; }
  // "60 points" for that rank in the arena's event, or `closed` while it doesn't run.
  std::string PointsText(uint32_t rank, const std::string& closed) const;

  void GetChallengeData();
  void GetRankData(uint32_t page_num, uint32_t page_size);  // pages count from 0
  void GetMirrorData();
  void UploadMirrorData(const std::vector<ArmyDeploy>& army_array);
  void ChallengeTarget(uint64_t account_id);
  void GetChallengeLog();
  void BuyChallengeTime();

  void AccCD();  // opens the speed-up window; the next two take its results
  void InstanceAcc();
  void AccCDRst(uint32_t sub_time);

  void GetChallengeDataRst(Body body);
  void GetRankDataRst(Body body);
  void GetMirrorDataRst(Body body);
  void UploadMirrorDataRst(Body body);
  void ChallengeTargetRst(Body body);
  void ComplexCombatLogRst(Body body);
  void GetChallengeLogRst(Body body);
  void BuyChallengeTimeRst(Body body);
  BOOST_DESCRIBE_CLASS(ArenaManager, (), (), (), ())

 private:
  void SetCooldown(uint32_t seconds);

  bool told_no_defence_ = false;
};
