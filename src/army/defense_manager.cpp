#include "army/defense_manager.h"

#include "net/codec.h"
#include "net/request.h"

void DefenseManager::GetDefenseData() { Request(CTS_GAMECMD_GET_WALL_T{}); }

void DefenseManager::GetDefenseDataRst(Body body) {
  const auto [head, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_WALL_T, ArmyDeploy>(body);
  if (head.nRst1 != 0) return;
  auto_accept_assist = head.bAutoUseAssist3 == 1;
  defense_soldier_map.clear();
  for (const ArmyDeploy& row : rows) {
    const auto place = static_cast<int32_t>(row.nRow1 * 3 + row.nCol2);
    defense_soldier_map[place] = {row.nExcelID3, row.nLevel4, row.nNum5};
  }
  SoldierManager::instance().RefreshDefenseTroopObj();
}
