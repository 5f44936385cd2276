#include "store/purchase_bonus_win.h"

#include "config/count_text.h"
#include "config/number_groups.h"
#include "config/tables/tables.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "player/player_record.h"

void PurchaseBonusWin::ShowBonus(Label& gems_label, int32_t gems, Label& items_title,
                                 std::string_view items) {
  gem_title_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::GEMS_TITLE));
  gems_label.SetText(FormatText("+{0}", gems));
  items_title.SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::ALSO_REWARDS_BELOW));
  reward_root->Clear();
  for (const auto [id, count] : ReadGroups<2>(items)) {
    Object& cell = reward_root->AddRow();
    cell.Child<Sprite>("Icon")->SetArt(PelmCmn::GetItemInfo(id).IconName);
    cell.Child<Label>("Num")->SetText(FormatText("x{0}", PelmCmn::GetNumStr(count)));
  }
}

void FirstBuyWin::InitialData() {
  if (CommonData::player_online_info.TotalDiamond != 0) return DismissPanel();
  const FirstBuyReward& bonus = CommonMB::tables.FirstBuyReward_Info;
  gem_desc_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::FIRST_BUY_TITLE));
  ShowBonus(*reward_gem_label, bonus.Gems, *item_desc_label, bonus.ItemStr);
}

void TotalBuyWin::InitialData() {
  const auto bought = static_cast<int32_t>(
      std::min<uint32_t>(CommonData::player_online_info.TotalDiamond, INT32_MAX));
  const TotalBuyReward& step = PelmCmn::GetTotalBuyInfo(bought);
  if (step.TotalGems < 1) return DismissPanel();
  term_desc_label->SetText(PelmCmn::FormatTip(MB_TEXT::TOTAL_BUY_TITLE, step.TotalGems));
  need_buy_label->SetText(PelmCmn::FormatTip(MB_TEXT::NEED_BUY_TITLE, step.TotalGems - bought));
  term_title_label->SetText(FormatText("{0}/{1}", bought, step.TotalGems));
  term_bar->Set(static_cast<float>(bought) / static_cast<float>(step.TotalGems));
  ShowBonus(*reward_num_label, step.RewardGems, *reward_title_label, step.ItemStr);
}
