#pragma once

#include <vector>

#include "net/bytes.h"
#include "protocol/calendar.h"
#include "shell/manager.h"

// What the player can claim, as the server last told it.
class QuestManager : public Manager<QuestManager> {
 public:
  void Start() override;

  // ---- the login calendar
  OnlineQuest LoginQuestStatus;
  std::vector<OnlineQuestRecord> LoginQuestRewardList;  // the days that wait

  void ReqContinuesLoginReward(bool openwin);
  void ReqContinuesLoginRewardRst(Body buff);
  void ClaimContinuesLoginReward(uint32_t day);
  void ClaimContinuesLoginRewardRst(Body buff);
  void ControlLoginRewardAnim(bool show);

 private:
  bool open_loginreward_win = false;
};
