#include "quests/quest_reward.h"

#include "config/count_text.h"
#include "config/number_groups.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "quests/quest_manager.h"

namespace {

std::string RewardEntry(const std::string& name, uint32_t num) {
  return std::string(name).append("*").append(PelmCmn::GetNumStr(num)).append(", ");
}

std::string ItemEntries(const std::vector<ItemUnit>& items) {
  std::string entries;
  for (const ItemUnit& item : items) {
    entries += RewardEntry(PelmCmn::GetItemInfo(item.nExcelID1).Name, item.nNum2);
  }
  return entries;
}

std::string RewardLine(std::string entries) {
  if (entries.ends_with(", ")) entries.resize(entries.size() - 2);
  return std::string(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::REWARD_TITLE))
      .append(" ")
      .append(entries);
}

}  // namespace

std::string QuestManager::GetRewardStr(const QuestReward& reward) {
  std::string entries;
  const auto add = [&](int32_t tip, int32_t num) {
    if (num != 0) entries += RewardEntry(PelmCmn::GetWarnErrTipFromMB(tip), num);
  };
  add(MB_TEXT::EXP, reward.CharExp);
  add(MB_TEXT::DIAMOND, reward.Diamond);
  add(MB_TEXT::IRON, reward.Iron);
  add(MB_TEXT::OIL, reward.Oil);
  add(MB_TEXT::SILICON, reward.Silicon);
  add(MB_TEXT::GOLD, reward.Gold);
  for (const auto [item, num] : ReadGroups<2>(reward.ItemStr)) {
    entries += RewardEntry(PelmCmn::GetItemInfo(item).Name, num);
  }
  for (const auto [type, level, num] : ReadGroups<3>(reward.ArmyStr)) {
    entries += RewardEntry(PelmCmn::GetSoldierDescFromMb(type, level).Name, num);
  }
  for (const auto [piece, num] : ReadGroups<2>(reward.EquipStr)) {
    entries += RewardEntry(PelmCmn::GetEquipDesc(piece).Name, num);
  }
  return RewardLine(entries);
}

std::string QuestManager::GetRewardStr(const std::vector<ItemUnit>& items) {
  return RewardLine(ItemEntries(items));
}

std::string QuestManager::GetRewardDiamondStr(const std::vector<ItemUnit>& items,
                                              uint32_t diamond) {
  std::string entries = RewardEntry(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::DIAMOND), diamond);
  if (!items.empty()) entries.pop_back();  // no space after the diamonds' comma
  return RewardLine(entries + ItemEntries(items));
}

void QuestManager::ShowRewardWin(const std::string& str, bool auto_close) {
  reward_prompt_win->ShowRewardWin(str, auto_close);
}

void QuestManager::CloseRewardWin() { reward_prompt_win->SlideOut(); }

bool QuestManager::ShowsReward(const std::string& str) const {
  return reward_prompt_win->position_tween->forward() && reward_prompt_win->pop_text->text() == str;
}
