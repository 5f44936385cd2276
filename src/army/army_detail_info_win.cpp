#include "army/army_detail_info_win.h"

#include "army/soldier_manager.h"
#include "config/combat_rules.h"
#include "config/count_text.h"
#include "config/numbers.h"
#include "config/tips.h"

void ArmyDetailInfoWin::InitialData(const ArmyUnit& soldier_unit) {
  now_unit_ = soldier_unit;
  on_wall_ = std::exchange(show_defense_troop, false);
  Refresh();
}

void ArmyDetailInfoWin::Refresh() {
  const uint32_t type = now_unit_.nExcelID1, level = now_unit_.nLevel2;
  const SoldierMBInfo& soldier = PelmCmn::GetSoldierInfoFromMb(type, level);
  troop_card->InitialData(soldier);
  if (on_wall_) {
    const ArmyUnit guards = SoldierManager::instance().GetMyDefenseSoldierInfo(type, level);
    troop_card->have_soldier_label->SetText(PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER, guards.nNum3));
  }
  soldier_desc->SetText(PelmCmn::GetSoldierDescFromMb(type, level).Desc);

  const auto with_bonus = [type](int32_t base, uint32_t property) {
    const float bonus = PelmCmn::CalSoldierTotalAdd(type, property) * static_cast<float>(base);
    return std::to_string(base) + "[00FF00]+" + PelmCmn::GetFloatStr(bonus, 2);
  };
  atk_label->SetText(with_bonus(soldier.ATK, PropertyType::ATK));
  def_label->SetText(with_bonus(soldier.DEF, PropertyType::DEF));

  const auto chance = [type](uint32_t property) {
    return std::to_string(RoundToEven<int32_t>(PelmCmn::CalSoldierTotalAdd(type, property) * 100)) +
           "%";
  };
  crit_label->SetText(chance(PropertyType::CRIT));
  resist_label->SetText(chance(PropertyType::RESIST));
  accurate_label->SetText(chance(PropertyType::ACCURATE));
  avoid_label->SetText(chance(PropertyType::AVOID));
}
