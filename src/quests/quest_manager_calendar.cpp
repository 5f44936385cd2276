#include <algorithm>

#include "config/tips.h"
#include "net/request.h"
#include "player/player_record.h"
#include "quests/guide/task_manager.h"
#include "quests/login_reward_win.h"
#include "quests/quest_manager.h"
#include "shell/windows/notices.h"

void QuestManager::ReqContinuesLoginReward(bool openwin) {
  const CTS_GAMECMD_GET_ONLINE_QUEST_T request;
  openwin ? Ask(request) : Send(request);
  open_loginreward_win = openwin;
}

void QuestManager::ReqContinuesLoginRewardRst(Body body) {
  const auto head = DataConvert::Take<STC_GAMECMD_GET_ONLINE_QUEST_T>(body);
  if (head.nRst1 != 0) return;
  const auto status = DataConvert::TakeRows<OnlineQuest>(body, head.nNum2);
  const auto days = DataConvert::TakeRows<OnlineQuestRecord>(body, head.nRecordNum3);
  if (!body.empty()) return;

  if (status.size() == 1) {
    LoginQuestStatus = status[0];
    CommonData::player_online_info.ContinuesLoginDay = status[0].nVal2;
  }
  LoginQuestRewardList = days;
  if (open_loginreward_win) LoginRewardWin::OpenWindow().InitialReward();
  ControlLoginRewardAnim(!open_loginreward_win && !days.empty());
}

void QuestManager::ClaimContinuesLoginReward(uint32_t day) {
  Request(CTS_GAMECMD_FINISH_ONLINE_QUEST_T{.nType3 = LoginQuestStatus.nType1, .nVal4 = day});
}

void QuestManager::ClaimContinuesLoginRewardRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_FINISH_ONLINE_QUEST_T>(body);
  if (reply.nRst1 != 0) return;
  const auto day = std::ranges::find(LoginQuestRewardList, reply.nVal3, &OnlineQuestRecord::nVal2);
  if (day != LoginQuestRewardList.end()) {
    LoginQuestRewardList.erase(day);
    PromptWithTip(MB_TEXT::CLAIM_REWARD_OK);
  }
  CommonData::player_online_info.Vip = reply.nVip4;
  CommonData::player_online_info.VipPoint = reply.nVipPoint5;
}

void QuestManager::ControlLoginRewardAnim(bool show) {
  if (TaskManager::WhetherFinishNewbieGuide()) claim_anim->Show(show);
}
