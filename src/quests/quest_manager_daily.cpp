#include <algorithm>

#include "config/tables/tables.h"
#include "config/tips.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "quests/quest_manager.h"
#include "shell/parts/spend.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"

static const DailyQuestDescInfo& DailyRules() { return CommonMB::tables.DailyQuestDesc_Info; }

int32_t QuestManager::QuestsPerDay() { return DailyRules().DailyQuestNumPerDay; }

uint32_t QuestManager::RefreshPrice() { return std::max(DailyRules().RereshDailyQuestCost, 0); }

uint32_t QuestManager::ResetPrice() { return std::max(DailyRules().ResetDailyQuestCost, 0); }

uint32_t QuestManager::FinishPrice() const {
  const int64_t per_star = DailyRules().FinishDailyQuestCost;
  return std::clamp<int64_t>(per_star * AcceptedDailyQuest.nStar2, 0, INT32_MAX);
}

static void PayForDailyQuest(uint32_t price) {
  if (price <= CommonData::player_online_info.Diamond)
    PlayerInfoManager::instance().SubDiamonds(price);
}

void QuestManager::ReqDailyQuest(bool show_loading) {
  const CTS_GAMECMD_GET_DAILY_QUEST_T request;
  show_loading ? Ask(request) : Send(request);
}

void QuestManager::ReqDailyQuestRst(Body body) {
  auto [head, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_DAILY_QUEST_T, DailyQuest>(body);
  if (head.nRst1 == 0) {
    DailyQuestList = std::move(rows);
    DailyFinishNum = std::ranges::count(DailyQuestList, 1, &DailyQuest::bFinished4);
    DailyUsedNumToday = head.nUsedNum3;
    can_claim_quest = head.bCanFetch2 == 1;
    IsAcceptDailyQuest = false;
    for (const DailyQuest& quest : DailyQuestList) {
      if (quest.bAccepted5 != 1) continue;
      IsAcceptDailyQuest = true;
      AcceptedDailyQuest = quest;
    }
  }
  RefreshUI();
}

void QuestManager::ClaimDailyQuest(DailyQuest quest) {
  Request(CTS_GAMECMD_FINISH_DAILY_QUEST_T{});
  claim_daily_quest = quest;
}

void QuestManager::ClaimDailyQuestRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_FINISH_DAILY_QUEST_T>(body);
  if (reply.nRst1 == reply.RST_NOT_FINISH)
    OfferInstantFinish([] { instance().SrueFinishDailyByDiamond(); });
  if (reply.nRst1 != 0) return;
  ReqDailyQuest(false);
  ShowRewardWin(GetRewardStr(QuestRewardOf(claim_daily_quest)), true);
}

void QuestManager::OfferInstantFinish(std::function<void()> agreed) const {
  PopConfirmWin::instance().AskToPay(
      PelmCmn::FormatTip(MB_TEXT::SPEND_DIAMOND_FINISH_QUEST, FinishPrice()), FinishPrice(),
      std::move(agreed));
}

void QuestManager::SrueFinishDailyByDiamond() {
  Spend(FinishPrice(), [] { Request(CTS_GAMECMD_DIRECT_FINISH_DAILY_QUEST_T{}); });
}

void QuestManager::SrueFinishDailyByDiamondRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_DIRECT_FINISH_DAILY_QUEST_T>(body);
  if (reply.nRst1 != 0) return;
  PayForDailyQuest(reply.nPrice2);
  ReqDailyQuest(true);
  ShowRewardWin(GetRewardStr(QuestRewardOf(claim_daily_quest)), true);
}

void QuestManager::NewDailyQuestFinish(Body body) {
  // Decoded only to reject a malformed message: the rows change with the next list.
  DataConvert::DecodeRows<STC_GAMECMD_NEW_FINISHED_DAILY_QUEST_T, FinishedDailyQuest>(body);
  can_claim_quest = true;
  RefreshUI();
}

void QuestManager::AcceptDailyQuest(DailyQuest quest) {
  Request(CTS_GAMECMD_ACCEPT_DAILY_QUEST_T{.nType3 = quest.nType1});
}

void QuestManager::AcceptDailyQuestRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_ACCEPT_DAILY_QUEST_T>(body).nRst1 == 0)
    ReqDailyQuest(true);
}

void QuestManager::GiveUpDailyQuest() { Request(CTS_GAMECMD_ABANDON_DAILY_QUEST_T{}); }

void QuestManager::GiveUpDailyQuestRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_ABANDON_DAILY_QUEST_T>(body).nRst1 == 0)
    ReqDailyQuest(true);
}

void QuestManager::RefreshDailyQuest() { Request(CTS_GAMECMD_REFRESH_DAILY_QUEST_T{}); }

void QuestManager::RefreshDailyQuestRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_REFRESH_DAILY_QUEST_T>(body);
  if (reply.nRst1 != 0) return;
  PayForDailyQuest(reply.nPrice2);
  ReqDailyQuest(true);
}

void QuestManager::ResetDailyQuest() { Request(CTS_GAMECMD_RESET_DAILY_QUEST_T{}); }

void QuestManager::ResetDailyQuestRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_RESET_DAILY_QUEST_T>(body);
  if (reply.nRst1 == reply.RST_NO_RESET_TIMES_LEFT) {
    PelmCmn::ShowLackVipWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::DAILY_QUEST_RESET_USEDUP));
  } else if (reply.nRst1 == reply.RST_DIAMOND_NOT_ENOUGH) {
    PelmCmn::ShowRechargePromptWindow();
  } else if (reply.nRst1 == 0) {
    PayForDailyQuest(reply.nPrice2);
    ReqDailyQuest(true);
  }
}
