#include "march/deploy/bt_level_troop_win.h"

#include "config/tables/army_tables.h"
#include "config/tips.h"

void BTLevelTroopWin::InitialBTArmy(uint32_t stage, uint32_t level,
                                    const std::vector<CombatArmyUnit>& army_array) {
  SetTitle(PelmCmn::FormatTip(MB_TEXT::STAGE_TITLE, level));
  troops_obj->InitialData(army_array, PelmCmn::GetBTLevelInfoFromMb(stage, level).ArmyNumList);
}

void BTLevelTroopWin::InitialVPArmy(const VictorPathInfo& vp_info,
                                    const std::vector<CombatArmyUnit>& army_array) {
  SetTitle(FormatText("{0}(Lv{1})", vp_info.Name, vp_info.Level));
  troops_obj->InitialData(army_array);
}

void OpenVPTroopsDetailWin(uint32_t stage, uint32_t level) {
  const VictorPathInfo& info = PelmCmn::GetVPInfoByID(stage, level);
  const size_t places =
      std::min({info.ArmyList.size(), info.ArmyLevelList.size(), info.ArmyNumList.size()});
  std::vector<CombatArmyUnit> army;
  for (uint32_t place = 0; place < places; ++place) {
    const uint32_t type = info.ArmyList[place], troop_level = info.ArmyLevelList[place];
    const SoldierMBInfo& soldier = PelmCmn::GetSoldierInfoFromMb(type, troop_level);
    army.push_back({.nRow1 = place / 3,
                    .nCol2 = place % 3,
                    .nExcelID3 = type,
                    .nLevel4 = troop_level,
                    .fAtk5 = (info.AtkAdd + 1) * static_cast<float>(soldier.ATK),
                    .fDef6 = (info.DefAdd + 1) * static_cast<float>(soldier.DEF),
                    .nNum7 = info.ArmyNumList[place]});
  }
  OpenWindow<BTLevelTroopWin>().InitialVPArmy(info, army);
}
