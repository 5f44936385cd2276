#include "quests/events/event_rewards.h"

#include "config/count_text.h"
#include "protocol/enums.h"
#include "shell/parts/rewards.h"
#include "shell/parts/rows.h"

void ShowRewardCells(List& list, const std::vector<RewardEntry>& entries, const RewardLook& look) {
  list.Clear();
  uint32_t place = 0;
  for (const RewardEntry& entry : entries) {
    for (; look.keeps_places && place < entry.place; ++place) list.AddRow().SetAlpha(0);
    const bool whole =
        look.amounts == Amounts::kWhole ||
        (look.amounts == Amounts::kShortButDiamonds && entry.type == award_type_diamond);
    auto& cell = list.Row<RewardItem>(FormatText("item{0:D2}", place++));
    cell.Icon->SetArt(RewardOf(entry.type, entry.id, entry.count).icon);
    cell.Num->SetText(std::string(look.sign) +
                      (whole ? std::to_string(entry.count) : PelmCmn::GetNumStr(entry.count)));
  }
}

void RankRewards::ShowPersonal(uint32_t reward_set, Amounts amounts) {
  Show(PelmCmn::GetUniversalPersonalRewardList(reward_set), amounts, false);
}

void RankRewards::ShowAlliance(uint32_t reward_set, Amounts amounts) {
  Show(PelmCmn::GetUniversalAllianceRewardList(reward_set), amounts, false);
}

void RankRewards::ShowNumbered(uint32_t personal_set) {
  Show(PelmCmn::GetUniversalPersonalRewardList(personal_set), Amounts::kShort, true);
}

template <class Bracket>
void RankRewards::Show(const std::vector<Bracket>& brackets, Amounts amounts, bool numbered) {
  reward_grid->Clear();
  uint32_t lines = 0;
  for (const auto& [set, first, last, rewards] : brackets) {
    Object& line = reward_grid->AddRow(FormatText("line{0:D2}", lines++));
    line.Child<Label>("rank_label")
        ->SetText(first != last ? FormatText("{0}~{1}", first, last)
                                : FormatText(numbered ? "{0:D2}" : "{0:D3}", first));
    ShowRewardCells(*line.Child<List>("reward_obj"), ReadRewards(rewards), {"+", amounts, true});
  }
  empty_label->Show(brackets.empty());
}

void EventMarks::InitialData(uint32_t reward_set, uint32_t score, const std::string& score_icon) {
  const std::vector<AchieveReward> marks = PelmCmn::GetAchieveRewardList(reward_set);
  FillRows<AchieveRewardItem>(*achieve_reward_grid, marks, [&](auto& row, const auto& mark) {
    row.InitialData(mark, score);
    row.point_icon->SetArt(score_icon);
  });
  arrow_obj->Clear();
  arrow_obj->object().arrangement.flow = engine::Flow::kFree;
  empty_label->Show(marks.empty());
  if (marks.empty()) return;

  const auto last = static_cast<float>(marks.back().Points);
  point_progress->Set(last > 0 ? static_cast<float>(score) / last : 1);
  const float width = point_progress->object().size().x;
  for (const AchieveReward& mark : marks) {
    const float share = last > 0 ? std::min(static_cast<float>(mark.Points) / last, 1.f) : 0;
    Object& arrow = arrow_obj->AddRow();
    arrow.SetPosition(Vec{(share - .5f) * width, 0});
    const Field<Label> label = arrow.Child<Label>("arrow_label");
    label->SetText(PelmCmn::GetNumStr(mark.Points));
    label->SetColor(score >= mark.Points ? "green" : "pale");
  }
}

void AchieveRewardItem::InitialData(const AchieveReward& reward_info, uint32_t score) {
  point_label->SetText(std::to_string(reward_info.Points));
  finish_icon->SetArt(score >= reward_info.Points ? "duihao" : "xhao");
  ShowRewardCells(*reward_obj, ReadRewards(reward_info.RewardStr), {.keeps_places = true});
}
