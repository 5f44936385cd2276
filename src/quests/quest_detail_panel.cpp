#include "quests/quest_detail_panel.h"

#include "config/count_text.h"
#include "config/number_groups.h"
#include "config/tables/tables.h"
#include "quests/quest_manager.h"
#include "quests/quest_win.h"
#include "shell/format/icons.h"
#include "shell/parts/rewards.h"
#include "shell/parts/rows.h"

QuestWin& QuestDetailPanel::quest_win() const {
  QuestWin* const window = object().Above<QuestWin>();
  return window ? *window : engine::Blank<QuestWin>();
}

template <class Quest>
void QuestDetailPanel::Reveal(const Quest& quest, bool finished, Object& list) {
  quest_win().ShowQuestDeatialPanel = true;
  list.Hide();
  object().Show();
  fade->PlayForward();
  quest_title_label->SetText(InfoOf(quest).Desc);
  quest_icon->SetArt(InfoOf(quest).IconName);
  InitialCharQuestAwardUI(QuestRewardOf(quest));
  claim_btn->Show(finished);
  done_label->Show(finished);
  open_label->object().Show(!finished);
  open_label->SetText("Not done yet.");
}

void QuestDetailPanel::RevealPanel(CharQuest quest) {
  quest_type = QUEST_TYPE::CHAR;
  now_char_quest = quest;
  Reveal(quest, quest.bFinished4 == 1, *quest_win().char_quest_obj);
}

void QuestDetailPanel::RevealPanel(BuildingQuest quest) {
  quest_type = QUEST_TYPE::BUILD;
  now_building_quest = quest;
  Reveal(quest, quest.bFinished3 == 1, *quest_win().build_quest_obj);
}

void QuestDetailPanel::RevealPanel(DailyQuest quest) {
  quest_type = QUEST_TYPE::DAILY;
  now_daily_quest = quest;
  Reveal(quest, quest.bFinished4 == 1, *quest_win().daily_quest_obj);
  if (quest.bAccepted5 != 1) open_label->SetText("You can only do one daily quest at a time.");
}

void QuestDetailPanel::Refresh() {
  const QuestManager& quests = QuestManager::instance();
  const CharQuest& of_char = now_char_quest;
  const BuildingQuest& of_building = now_building_quest;
  if (quest_type == QUEST_TYPE::CHAR) {
    const auto quest = quests.GetCharQuest(of_char.nType1, of_char.nVal2, of_char.nExtVal3);
    quest.nType1 != 0 ? RevealPanel(quest) : ClosePanel();
  } else if (quest_type == QUEST_TYPE::BUILD) {
    const auto quest = quests.GetBuildingQuest(of_building.nBuildingID1, of_building.nVal2);
    quest.nBuildingID1 != 0 ? RevealPanel(quest) : ClosePanel();
  } else {
    const auto quest = std::ranges::find_if(quests.DailyQuestList, [this](const DailyQuest& each) {
      return each.nType1 == now_daily_quest.nType1 && each.nStar2 == now_daily_quest.nStar2;
    });
    quest != quests.DailyQuestList.end() ? RevealPanel(*quest) : ClosePanel();
  }
}

void QuestDetailPanel::InitialCharQuestAwardUI(const QuestReward& reward) {
  std::vector<Reward> cells;
  for (const Reward& amount : {Reward{PelmCmn::GetExpIconName(), reward.CharExp},
                               Reward{PelmCmn::GetIronIconName(), reward.Iron},
                               Reward{PelmCmn::GetOilIconName(), reward.Oil},
                               Reward{PelmCmn::GetSiliconIconName(), reward.Silicon},
                               Reward{PelmCmn::GetGoldIconName(), reward.Gold},
                               Reward{PelmCmn::GetDiamondIconName(), reward.Diamond}}) {
    if (amount.num != 0) cells.push_back(amount);
  }
  for (const auto [item, num] : ReadGroups<2>(reward.ItemStr))
    cells.push_back({PelmCmn::GetItemInfo(item).IconName, num});
  for (const auto [type, level, num] : ReadGroups<3>(reward.ArmyStr))
    cells.push_back({PelmCmn::GetIconFromSoldierID(type, level), num});
  for (const auto [piece, num] : ReadGroups<2>(reward.EquipStr))
    cells.push_back({PelmCmn::GetEquipDesc(piece).IconName, num});

  FillRows<RewardItem>(*reward_obj, cells, [](RewardItem& cell, const Reward& shown) {
    cell.Icon->SetArt(shown.icon);
    cell.Num->SetText(FormatText("+{0}", PelmCmn::GetNumStr(static_cast<uint32_t>(shown.num))));
  });
}

void QuestDetailPanel::ClaimQuest() {
  QuestManager& quests = QuestManager::instance();
  if (quest_type == QUEST_TYPE::CHAR) quests.ClaimCharQuest(now_char_quest, true);
  if (quest_type == QUEST_TYPE::BUILD) quests.ClaimBuildQuest(now_building_quest);
  if (quest_type == QUEST_TYPE::DAILY) quests.ClaimDailyQuest(now_daily_quest);
  ClosePanel();
}

void QuestDetailPanel::ClosePanel() {
  quest_win().ShowQuestDeatialPanel = false;
  fade->Reset();
  object().Hide();
  quest_win().InitialData();
}
