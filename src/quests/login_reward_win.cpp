#include "quests/login_reward_win.h"

#include "config/number_groups.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "config/tips.h"
#include "items/item_info_win.h"
#include "quests/quest_manager.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"

// The window has a fixed depth in front of the stacked windows, and is not part of their stack.
LoginRewardWin& LoginRewardWin::OpenWindow() {
  Object* const opened = PelmCmn::GetObjFromPrefab(kPath);
  LoginRewardWin* const window = opened ? opened->Get<LoginRewardWin>() : nullptr;
  return window ? *window : engine::Blank<LoginRewardWin>();
}

void LoginRewardWin::DismissPanel() { object().Destroy(); }

// Scrolls to where both today's and tomorrow's lines are visible.
void LoginRewardWin::Start() {
  const auto& lines = RewardGrid->object().children();
  if (lines.empty()) return;
  const size_t today = QuestManager::instance().LoginQuestStatus.nVal2;
  days_panel->Reveal(*lines[std::min(today, lines.size() - 1)]);
}

LoginRewardWin::Claim LoginRewardWin::CheckClaim(int32_t day) {
  const QuestManager& quests = QuestManager::instance();
  for (const OnlineQuestRecord& waiting : quests.LoginQuestRewardList) {
    if (int64_t{waiting.nVal2} == day) return kWaiting;
  }
  return int64_t{quests.LoginQuestStatus.nVal2} < day ? kAhead : kClaimed;
}

void LoginRewardWin::InitialReward() {
  RewardGrid->Clear();
  int32_t day = 0;
  for (const ContinuesLoginReward& row : CommonMB::tables.ContinuesLoginReward_List) {
    auto& line = RewardGrid->Row<LoginRewardLine>(FormatText("reward{0}", day++));
    line.InitialData(row.VipPoint, day, CheckClaim(day));
    int cell = 0;
    for (const auto [item, num] : ReadGroups<2>(row.ItemStr)) {
      line.Reward->Row<LoginRewardItem>(FormatText("item{0}", cell++)).InitialData({item, num});
    }
    if (row.GemReward != 0) line.Reward->Row<LoginRewardItem>("gem").InitialGemData(row.GemReward);
  }
}

void LoginRewardLine::InitialData(uint32_t vip, uint32_t day, LoginRewardWin::Claim claim) {
  reward_index = day;
  vip_label->SetText(PelmCmn::FormatTip(MB_TEXT::ADD_VIP_POINT, vip));
  day_label->SetText(FormatText("{0}days", day));
  claim_btn->object().Show(claim != LoginRewardWin::kClaimed);
  EnableButton(*claim_btn, claim == LoginRewardWin::kWaiting, "button_second");
  claimed_obj->Show(claim == LoginRewardWin::kClaimed);
  if (auto* plate = object().Get<Sprite>())
    plate->SetArt(claim == LoginRewardWin::kWaiting ? "row_on" : "row");
}

void LoginRewardLine::ClaimReward() {
  QuestManager::instance().ClaimContinuesLoginReward(reward_index);
}

void LoginRewardItem::InitialData(const LoginReward& data) {
  now_item_data = data;
  item_icon->SetArt(PelmCmn::GetItemInfo(data.ExcelId).IconName);
  item_num->SetText(FormatText("x{0}", data.Num));
}

void LoginRewardItem::InitialGemData(uint32_t gem) {
  now_item_data = {};
  item_icon->SetArt(PelmCmn::GetDiamondIconName());
  item_num->SetText(FormatText("x{0}", gem));
}

void LoginRewardItem::OpenItenInfoWin() {
  if (now_item_data.ExcelId != 0) ItemInfoWin::OpenWindow().InitialData(now_item_data.ExcelId);
}
