#include "shell/parts/rewards.h"

#include "config/count_text.h"
#include "shell/format/icons.h"
#include "shell/parts/rows.h"

Reward RewardOf(uint32_t award_type, uint32_t excel_id, int64_t num) {
  return {PelmCmn::GetIconNameByTypeID(award_type, excel_id), num};
}

void ShowRewards(List& list, const std::vector<Reward>& rewards) {
  FillRows<RewardItem>(list, rewards);
}

void RewardItem::InitialData(const Reward& reward) {
  Icon->SetArt(reward.icon);
  Num->SetText(PelmCmn::GetNumStr(static_cast<uint64_t>(std::max<int64_t>(reward.num, 0))));
}
