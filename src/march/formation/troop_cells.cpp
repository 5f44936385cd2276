#include "march/formation/troop_cells.h"

#include "config/numbers.h"
#include "config/tables/army_tables.h"

void TroopCell::Show(const ArmyUnit& unit) {
  const SoldierMBInfo& soldier = PelmCmn::GetSoldierInfoFromMb(unit.nExcelID1, unit.nLevel2);
  SoldierIcon->Show(soldier.ExcelID, soldier.Level);
  SoldierName->SetText(soldier.Name);
  Num->SetText(std::to_string(unit.nNum3));
  Num->SetColor(unit.nNum3 == 0 ? "red" : "amber");
  SoldierIcon->object().Show();
  vacant_obj->Hide();
}

void TroopCell::ShowVacant() {
  SoldierIcon->object().Hide();
  vacant_obj->Show();
}

void TroopCells::InitialData(const std::vector<ArmyDeploy>& army_array) {
  Show(DeployToFormation(army_array));
}

void TroopCells::Show(const Formation& formation) {
  for (int32_t place = 0; place < SoldierManager::MaxTroopNum; ++place) {
    TroopCell& cell = CellAt<TroopCell>(*this, place);
    formation.contains(place) ? cell.Show(formation.at(place)) : cell.ShowVacant();
  }
}

void GuildInstanceArmyItem::InitialData(uint32_t full_num, const CombatArmyUnit& unit) {
  const SoldierMBInfo& soldier = PelmCmn::GetSoldierInfoFromMb(unit.nExcelID3, unit.nLevel4);
  atk_label->SetText(std::to_string(RoundToEven<int32_t>(unit.fAtk5)));
  def_label->SetText(std::to_string(RoundToEven<int32_t>(unit.fDef6)));
  soldier_name_label->SetText(soldier.Name);
  soldier_num_label->SetText(std::to_string(unit.nNum7) + "/" + std::to_string(full_num));
  soldier_icon->Show(soldier.ExcelID, soldier.Level);
  soldier_icon->object().Show();
  soldier_icon->object().SetAlpha(unit.nNum7 == 0 ? .45f : 1);
  vacant_obj->Hide();
}

void GuildInstanceArmyItem::ShowVacant() {
  soldier_icon->object().Hide();
  vacant_obj->Show();
}

void EnemyCells::InitialData(const std::vector<CombatArmyUnit>& army_array,
                             const std::vector<uint32_t>& full_nums) {
  for (int32_t place = 0; place < SoldierManager::MaxTroopNum; ++place) {
    CellAt<GuildInstanceArmyItem>(*this, place).ShowVacant();
  }
  for (const CombatArmyUnit& unit : army_array) {
    const auto place = PlaceOf(unit.nRow1, unit.nCol2);
    if (!place) continue;
    const uint32_t full = *place < std::ssize(full_nums) ? full_nums[*place] : unit.nNum7;
    CellAt<GuildInstanceArmyItem>(*this, *place).InitialData(full, unit);
  }
}
