// The army's strength, and the choice of the strongest troops to send.
#include "army/soldier_manager.h"
#include "city/building_manager.h"
#include "config/combat_rules.h"
#include "config/find.h"
#include "march/defense/defense_manager.h"
#include "march/overview/army_info_win.h"
#include "net/codec.h"
#include "net/request.h"
#include "shell/windows/window.h"

namespace {

constexpr uint32_t kColumns = 3;

// The strongest troops that one place can hold; all zeros if there are none.
ArmyUnit GetMaxUnit(const std::map<std::string, ArmyUnit>& available) {
  const uint32_t room = PelmCmn::GetComOfChar() + PelmCmn::GetAddCom();
  ArmyUnit best;
  uint32_t best_force = 0;
  for (const auto& [key, unit] : available) {
    const uint32_t num = std::min(unit.nNum3, room);
    const uint32_t force = PelmCmn::CalcBaseForce(unit.nExcelID1, unit.nLevel2, num);
    if (force <= best_force) continue;
    best = {unit.nExcelID1, unit.nLevel2, num};
    best_force = force;
  }
  return best;
}

}  // namespace

void SoldierManager::UploadArmyShadow() { Send(CTS_GAMECMD_UPLOAD_SHADOW_T{}); }

void SoldierManager::UploadArmyShadowRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_UPLOAD_SHADOW_T>(body);
  if (reply.nRst1 != 0) return;
  total_force = reply.nNewTotalForce3;
  max_force = reply.nNewForce2;
  BuildingManager::instance().RefreshMaxForce(max_force);
}

std::vector<ArmyDeploy> SoldierManager::ArmyUnitToDeploy(const Formation& formation) {
  std::vector<ArmyDeploy> rows;
  for (const auto& [place, unit] : formation) {
    if (unit.nNum3 == 0) continue;
    const auto at = static_cast<uint32_t>(place);
    rows.push_back({.nRow1 = at / kColumns,
                    .nCol2 = at % kColumns,
                    .nExcelID3 = unit.nExcelID1,
                    .nLevel4 = unit.nLevel2,
                    .nNum5 = unit.nNum3});
  }
  return rows;
}

std::map<std::string, ArmyUnit> SoldierManager::StockWith(
    const std::vector<ArmyDeploy>& standing) const {
  std::map<std::string, ArmyUnit> available = SoldierMap;
  for (const ArmyDeploy& row : standing) {
    ArmyUnit& unit = available[PairKey(row.nExcelID3, row.nLevel4)];
    unit = {row.nExcelID3, row.nLevel4, unit.nNum3 + row.nNum5};
  }
  return available;
}

Formation SoldierManager::MaxForceWith(const std::vector<ArmyDeploy>& standing) const {
  std::map<std::string, ArmyUnit> available = StockWith(standing);
  Formation picked;
  for (int32_t place = 0; place < MaxTroopNum; ++place) {
    const ArmyUnit best = GetMaxUnit(available);
    if (best.nExcelID1 == 0) break;
    available[PairKey(best.nExcelID1, best.nLevel2)].nNum3 -= best.nNum3;
    picked[place] = best;
  }
  return picked;
}

Formation SoldierManager::MaxForceForDefense() const {
  return MaxForceWith(ArmyUnitToDeploy(DefenseManager::instance().defense_soldier_map));
}

bool SoldierCompare(const ArmyUnit& a, const ArmyUnit& b) {
  return std::pair(a.nLevel2, a.nExcelID1) > std::pair(b.nLevel2, b.nExcelID1);
}

void SoldierManager::OpenArmyWin() { PelmCmn::OpenWindow(ArmyInfoWin::kPath); }
