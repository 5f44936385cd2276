#include "quests/quest_win.h"

#include <algorithm>

#include "config/count_text.h"
#include "config/number_groups.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "config/tips.h"
#include "quests/guide/newbie_quest_manager.h"
#include "quests/quest_manager.h"
#include "shell/format/icons.h"
#include "shell/parts/rewards.h"
#include "shell/parts/spend.h"
#include "shell/windows/question.h"

namespace {

const DailyQuestDescInfo& DailyRules() { return CommonMB::tables.DailyQuestDesc_Info; }

QuestWin& TheQuestWin() {
  QuestWin* window = engine::FindFirst<QuestWin>();
  return window ? *window : engine::Blank<QuestWin>();
}

bool IsFinished(const AnyQuest& quest) {
  if (const auto* building = std::get_if<BuildingQuest>(&quest)) return building->bFinished3 == 1;
  if (const auto* daily = std::get_if<DailyQuest>(&quest)) return daily->bFinished4 == 1;
  return std::get<CharQuest>(quest).bFinished4 == 1;
}

void DescribeQuest(const AnyQuest& any, Label& text, Sprite& icon) {
  std::visit(
      [&](const auto& quest) {
        text.SetText(InfoOf(quest).Desc);
        icon.SetArt(InfoOf(quest).IconName);
      },
      any);
}

void ClaimAnyQuest(const AnyQuest& quest) {
  QuestManager& quests = QuestManager::instance();
  if (const auto* building = std::get_if<BuildingQuest>(&quest))
    return quests.ClaimBuildQuest(*building);
  if (const auto* daily = std::get_if<DailyQuest>(&quest)) return quests.ClaimDailyQuest(*daily);
  quests.ClaimCharQuest(std::get<CharQuest>(quest), true);
}

void AskToResetDaily(int32_t tip) {
  const int32_t price = std::max(DailyRules().ResetDailyQuestCost, 0);
  AskAndSpend(PelmCmn::FormatTip(tip, price), price,
              [] { QuestManager::instance().ResetDailyQuest(); });
}

}  // namespace

QuestWin& QuestWin::OpenWindow() {
  QuestWin& window = ::OpenWindow<QuestWin>();
  window.refresh = true;
  window.RefreshWarnUI();
  NewbieQuestManager::HideUIPromptArrow();
  return window;
}

void QuestWin::Update() {
  if (!std::exchange(refresh, false)) return;
  QuestManager::instance().ReqAllQuest();
  if (ShowBuildingQuestPanel) build_tab->SetSilently(true);
  if (ShowBuildingCharPanel) char_tab->SetSilently(true);
}

void QuestWin::InitialData() {
  if (!ShowQuestDeatialPanel) FillList();
  RevealGuideQuest();
  RefreshWarnUI();
}

void QuestWin::FillList() {
  const QuestManager& quests = QuestManager::instance();
  quest_grid->Clear();
  int rows = 0;
  const auto add = [&](const AnyQuest& quest) {
    quest_grid->Row<QuestItem>(FormatText("item{0:D2}", rows++)).InitialData(quest);
  };
  if (char_tab->on())
    std::for_each(quests.CharQuestList.rbegin(), quests.CharQuestList.rend(), add);
  if (build_tab->on())
    std::for_each(quests.BuildQuestList.rbegin(), quests.BuildQuestList.rend(), add);
  if (daily_tab->on()) std::ranges::for_each(quests.DailyQuestList, add);
  empty_label->Show(rows == 0);

  daily_obj->Show(daily_tab->on());
  today_daily_num->SetText(PelmCmn::FormatTip(MB_TEXT::DAILY_QUEST_NUM_FOR_TODAY,
                                              quests.DailyUsedNumToday,
                                              DailyRules().DailyQuestNumPerDay));
  const bool used_up = quests.DailyUsedNumToday == DailyRules().DailyQuestNumPerDay;
  giveup_daily_btn->Show(quests.IsAcceptDailyQuest);
  reset_daily_btn->Show(!quests.IsAcceptDailyQuest && used_up);
  refresh_daily_btn->Show(!quests.IsAcceptDailyQuest && !used_up);
  refresh_price->SetText(std::to_string(DailyRules().RereshDailyQuestCost));
  reset_price->SetText(std::to_string(DailyRules().ResetDailyQuestCost));
}

void QuestWin::RevealGuideQuest() {
  const QuestManager& quests = QuestManager::instance();
  if (char_tab->on() && std::exchange(ShowBuildingCharPanel, false)) {
    const auto quest =
        quests.GetCharQuest(quest_info.SubType, quest_info.Target, quest_info.AppendTarget);
    if (quest.nType1 != 0) quest_detail_panel->RevealPanel(quest);
  } else if (build_tab->on() && std::exchange(ShowBuildingQuestPanel, false)) {
    const auto quest = quests.GetBuildingQuest(quest_info.SubType, quest_info.Target);
    if (quest.nBuildingID1 != 0) quest_detail_panel->RevealPanel(quest);
  }
}

void QuestWin::RefreshWarnUI() {
  const QuestManager& quests = QuestManager::instance();
  char_finish_icon->Show(quests.CharFinishNum > 0);
  build_finish_icon->Show(quests.BuildFinishNum > 0);
  daily_finish_icon->Show(quests.DailyFinishNum > 0);
}

void QuestWin::ShowDetail(bool on) {
  ShowQuestDeatialPanel = on;
  list_obj->Show(!on);
  Object& panel = quest_detail_panel->object();
  panel.Show(on);
  if (auto* tween = panel.Get<Tween>()) on ? tween->PlayForward() : tween->Reset();
}

void QuestWin::ChangePanel() {
  ShowDetail(false);
  InitialData();
  quest_panel->ToStart();
}

void QuestWin::GiveUpDailyQuest() {
  PopConfirmWin::instance().ShowPopWin(
      PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_GIVEUP_THIS_QUEST),
      [] { QuestManager::instance().GiveUpDailyQuest(); });
}

void QuestWin::RefreshDailyQuest() {
  const int32_t price = std::max(DailyRules().RereshDailyQuestCost, 0);
  AskAndSpend(PelmCmn::FormatTip(MB_TEXT::SPEND_DIAMOND_REFRESH_QUEST, price), price,
              [] { QuestManager::instance().RefreshDailyQuest(); });
}

void QuestWin::ResetDailyQuest() { AskToResetDaily(MB_TEXT::SPEND_DIAMOND_RESET_DAILY); }

void QuestItem::InitialData(const AnyQuest& shown) {
  quest = shown;
  DescribeQuest(quest, *desc_label, *quest_icon);
  const auto* daily = std::get_if<DailyQuest>(&quest);
  if (!daily) return claim_btn->Show(IsFinished(quest));

  const QuestManager& quests = QuestManager::instance();
  const int32_t target = InfoOf(*daily).Target;
  const bool accepted = daily->bAccepted5 == 1, reached = int64_t{daily->nCurVal3} >= target;
  star_obj->Show(true);
  star_label->SetText(std::to_string(daily->nStar2));
  progress_label->SetText(accepted ? FormatText("{0}/{1}", daily->nCurVal3, target) : "");
  accept_btn->Show(!accepted && !quests.IsAcceptDailyQuest);
  claim_btn->Show(accepted && reached);
  instant_finish_btn->Show(accepted && !reached);
  finish_price->SetText(std::to_string(quests.FinishPrice()));
}

void QuestItem::OpenQuestDetailPanel() { TheQuestWin().quest_detail_panel->RevealPanel(quest); }

void QuestItem::ClaimReward() { ClaimAnyQuest(quest); }

void QuestItem::AcceptQuest() {
  QuestManager& quests = QuestManager::instance();
  if (quests.DailyUsedNumToday >= DailyRules().DailyQuestNumPerDay) {
    AskToResetDaily(MB_TEXT::DAILY_QUEST_USEDUP_SPEND_RESET);
  } else if (const auto* daily = std::get_if<DailyQuest>(&quest)) {
    quests.AcceptDailyQuest(*daily);
  }
}

void QuestItem::InstantFinish() {
  if (const auto* daily = std::get_if<DailyQuest>(&quest))
    QuestManager::instance().OfferInstantFinish(*daily);
}

void QuestDetailPanel::RevealPanel(const AnyQuest& quest) {
  now_quest = quest;
  TheQuestWin().ShowDetail(true);
  DescribeQuest(quest, *quest_title_label, *quest_icon);
  InitialCharQuestAwardUI(std::visit([](const auto& one) { return QuestRewardOf(one); }, quest));
  claim_btn->Show(IsFinished(quest));
}

void QuestDetailPanel::InitialCharQuestAwardUI(const QuestReward& reward) {
  reward_obj->Clear();
  int cells = 0;
  const auto add = [&](const std::string& icon, uint32_t num) {
    if (num == 0) return;
    auto& cell = reward_obj->Row<RewardItem>(FormatText("reward{0}", cells++));
    cell.Icon->SetArt(icon);
    cell.Num->SetText(FormatText("+{0}", PelmCmn::GetNumStr(num)));
  };
  add(PelmCmn::GetExpIconName(), reward.CharExp);
  add(PelmCmn::GetIronIconName(), reward.Iron);
  add(PelmCmn::GetOilIconName(), reward.Oil);
  add(PelmCmn::GetSiliconIconName(), reward.Silicon);
  add(PelmCmn::GetGoldIconName(), reward.Gold);
  add(PelmCmn::GetDiamondIconName(), reward.Diamond);
  for (const auto [item, num] : ReadGroups<2>(reward.ItemStr)) {
    add(PelmCmn::GetItemInfo(item).IconName, num);
  }
  for (const auto [type, level, num] : ReadGroups<3>(reward.ArmyStr)) {
    add(PelmCmn::GetIconFromSoldierID(type, level), num);
  }
  for (const auto [piece, num] : ReadGroups<2>(reward.EquipStr)) {
    add(PelmCmn::GetEquipDesc(piece).IconName, num);
  }
}

void QuestDetailPanel::ClaimQuest() {
  ClaimAnyQuest(now_quest);
  ClosePanel();
}

void QuestDetailPanel::ClosePanel() {
  TheQuestWin().ShowDetail(false);
  TheQuestWin().InitialData();
}
