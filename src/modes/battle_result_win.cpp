#include "modes/battle_result_win.h"

#include "config/labels.h"
#include "config/text_format.h"
#include "shell/format/icons.h"

void BattleResultWin::InitialByCombatData(const CombatData& combat_data) {
  const auto loot = combat_data.LootArray.value_or(std::vector<LootUnit>());
  reward_grid->Clear();
  for (int index = 0; const LootUnit& unit : loot) {
    ShowReward(reward_grid->AddRow(FormatText("Reward{0:D2}", index++)), unit);
  }
  no_loot->Show(loot.empty());
}

void BattleResultWin::ShowReward(Object& row, const LootUnit& loot_unit) {
  row.Child<Sprite>("Icon")->SetArt(PelmCmn::GetIconNameFromLootUnit(loot_unit));
  row.Child<Label>("Text")->SetText(PelmCmn::GetNameFromLootUnit(loot_unit));
}
