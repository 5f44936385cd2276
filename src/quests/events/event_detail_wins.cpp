#include "quests/events/event_detail_wins.h"

#include "config/tips.h"
#include "protocol/enums.h"
#include "quests/events/event_manager.h"
#include "quests/events/event_rewards.h"
#include "shell/format/players.h"

void AchievementWin::InitialData(const EventInfo& info, const ActivityStatus& status) {
  using PelmCmn::GetWarnErrTipFromMB;
  SetTitle(info.EventTitle);
  event_bg->SetArt(EventManager::BannerOf(info));
  event_icon->SetArt(info.IconName);
  gem_desc_label->SetText(info.EventDesc);
  gem_title_label->SetText(GetWarnErrTipFromMB(MB_TEXT::GEMS_TITLE));
  item_desc_label->SetText(GetWarnErrTipFromMB(MB_TEXT::ALSO_REWARDS_BELOW));

  std::vector<RewardEntry> others;
  for (const RewardEntry& entry :
       ReadRewards(EventManager::GetServerEventInfo(info.ExcelID).RewardStr)) {
    if (entry.type == award_type_diamond) {
      reward_gem_label->SetText(FormatText("+{0}", entry.count));
    } else {
      others.push_back(entry);
    }
  }
  ShowRewardCells(*reward_root, others, {"x", Amounts::kShort});

  const bool runs = status.nStatus2 == activity_status_start;
  winner_title_label->SetText(GetWarnErrTipFromMB(MB_TEXT::WINNER_TITLE));
  winner_result_label->SetText(runs ? GetWarnErrTipFromMB(MB_TEXT::EVENT_IN_PROGRESS) : "");
  empty_label->Hide();
  ended_event_ = runs ? 0 : info.ExcelID;
  AskAgain();
}

void AchievementWin::AskAgain() {
  if (ended_event_ != 0) EventManager::instance().GetEventWinner(ended_event_);
}

void AchievementWin::RefreshWinnerData() {
  const std::vector<ActivityChampion>& winners = EventManager::instance().winner_array;
  std::string names;
  for (const ActivityChampion& winner : winners) {
    if (&winner != &winners.front()) names += ',';
    names += Written(winner.szName3);
  }
  winner_result_label->SetText(names);
  empty_label->Show(winners.empty());
}

void UniversalEventWin::InitialData(const EventInfo& info) {
  SetTitle(info.EventTitle);
  event_bg->SetArt(EventManager::BannerOf(info));
  event_icon->SetArt(info.IconName);
  content_label->SetText(info.EventDesc);

  const std::string& scheduled = EventManager::GetServerEventInfo(info.ExcelID).RewardStr;
  const bool in_words = scheduled.empty() && info.EventReward.find('*') == std::string::npos;
  reward_str->SetText(in_words ? info.EventReward : "");
  ShowRewardCells(*reward_root, ReadRewards(scheduled.empty() ? info.EventReward : scheduled),
                  {"x", Amounts::kWhole});
}

void EventIntroWin::OpenWindow(const std::string& text) {
  auto& pop_up = OpenPopUp<EventIntroWin>();
  pop_up.Appear();
  pop_up.InitialData(text);
}

void EventIntroWin::InitialData(const std::string& text) { intro_text->SetText(text); }
