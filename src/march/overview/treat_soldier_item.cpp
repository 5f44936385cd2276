#include "march/overview/treat_soldier_item.h"

#include "config/tables/army_tables.h"

void TreatSoldierItem::InitialTreatData(const HurtArmyUnit& treat_data) {
  now_unit = treat_data;
  const auto& [type, level, num] = treat_data;
  soldier_icon->Show(type, level);
  soldier_name->SetText(PelmCmn::GetSoldierDescFromMb(type, level).Name);
  hurt_num->SetText(std::to_string(num));
  treat_num->on_change = [this](uint32_t) { object().CallAbove("RefreshTreaGoldAndDiamond"); };
  treat_num->SetRange(0, num);
  treat_num->Set(num);
}
