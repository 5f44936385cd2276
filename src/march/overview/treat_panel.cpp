#include "march/overview/treat_panel.h"

#include <cmath>
#include <ranges>

#include "army/soldier_manager.h"
#include "config/numbers.h"
#include "config/tables/army_tables.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/parts/buttons.h"
#include "shell/parts/rows.h"

void TreatPanel::InitialData() {
  const auto& hurt = SoldierManager::instance().HurtSoldierMap;
  // Unrelated news must not reset the counts to "all" just as the player is about to pay.
  if (std::exchange(listed_, hurt) != hurt) {
    FillRows<TreatSoldierItem>(
        *treat_grid, hurt | std::views::values | std::views::reverse,
        [](TreatSoldierItem& row, const HurtArmyUnit& stack) { row.InitialTreatData(stack); });
  }
  no_wounded_obj->Show(hurt.empty());
  gold_label->SetText(PelmCmn::GetNumStr(CommonData::player_online_info.Gold));
  RefreshTreaGoldAndDiamond();
}

std::vector<HurtArmyUnit> TreatPanel::Chosen() const {
  std::vector<HurtArmyUnit> chosen;
  for (const auto& child : treat_grid->object().children()) {
    const auto* const row = child->Get<TreatSoldierItem>();
    if (row && row->count() != 0) {
      chosen.push_back({row->unit().nExcelID1, row->unit().nLevel2, row->count()});
    }
  }
  return chosen;
}

// Each stack is an order of its own, so each price is rounded up separately.
void TreatPanel::RefreshTreaGoldAndDiamond() {
  const std::vector<HurtArmyUnit> chosen = Chosen();
  uint64_t gold = 0, diamonds = 0;
  for (const auto& [type, level, num] : chosen) {
    const SoldierMBInfo& soldier = PelmCmn::GetSoldierInfoFromMb(type, level);
    gold += uint64_t{num} * static_cast<uint32_t>(std::max(soldier.TreatGold, 0));
    diamonds += ToInteger<uint32_t>(std::ceil(static_cast<float>(num) * soldier.TreatDiamond));
  }
  gold_treat_label->SetText(PelmCmn::GetNumStr(gold));
  diamond_treat_label->SetText(std::to_string(diamonds));
  EnableButton(*gold_btn, !chosen.empty());
  EnableButton(*diamond_btn, !chosen.empty(), "button2");
  gold_treat_label->SetColor(chosen.empty() ? "off" : "dark");
  diamond_treat_label->SetColor(chosen.empty() ? "off" : "cyan");
}

void TreatPanel::Treat(bool use_diamond) {
  for (const auto& [type, level, num] : Chosen()) {
    SoldierManager::instance().TreatSoldier(type, level, num, use_diamond);
  }
}
