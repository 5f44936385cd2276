#include "army/troop_price.h"

#include <algorithm>
#include <cmath>

#include "army/barrack_win.h"
#include "city/building_manager.h"
#include "config/numbers.h"
#include "config/tables/army_tables.h"
#include "config/tables/city_tables.h"
#include "config/tables/event_tables.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/enums.h"

namespace {

const SoldierMBInfo& Soldier(uint32_t type, uint32_t level) {
  return PelmCmn::GetSoldierInfoFromMb(type, level);
}

uint32_t Unsigned(int32_t cost) { return static_cast<uint32_t>(std::max(cost, 0)); }

uint32_t More(int32_t from, int32_t to) {
  return Unsigned(to) - std::min(Unsigned(to), Unsigned(from));
}

float SecondsInBarracks(uint32_t seconds) {
  const float boost = KingdomStatusManager::instance().Rate(STATUS_DETAIL_TYPE::TRAIN_ACC);
  return static_cast<float>(seconds) /
         ((1 + PelmCmn::GetBarrackInfo(BarrackWin::Level()).TrainAcc) * (1 + boost));
}

float SecondsInMechPlant(uint32_t seconds) {
  return static_cast<float>(seconds) /
         (1 + PelmCmn::GetMechPlantInfo(BuildingManager::MechPlantLevel).TrainAcc);
}

}  // namespace

TroopPrice SoldierPrice(uint32_t type, uint32_t level) {
  const SoldierMBInfo& soldier = Soldier(type, level);
  return {.iron = Unsigned(soldier.Iron),
          .oil = Unsigned(soldier.Oil),
          .silicon = Unsigned(soldier.Silicon),
          .gold = Unsigned(soldier.Gold),
          .seconds = SecondsInBarracks(Unsigned(soldier.TrainTime)),
          .diamonds = soldier.InstantTrainDiamond,
          .event_type = VEVURUZOVIVI_EVENT_TYPE::TRAINTROOPS,
          .develop_points = soldier.DevelopPoint};
}

// How much more the higher level costs than the lower one.
TroopPrice SoldierUpgradePrice(uint32_t type, uint32_t from_level, uint32_t to_level) {
  const SoldierMBInfo &from = Soldier(type, from_level), &to = Soldier(type, to_level);
  const float diamonds = to.InstantTrainDiamond - from.InstantTrainDiamond;
  return {.iron = More(from.Iron, to.Iron),
          .oil = More(from.Oil, to.Oil),
          .silicon = More(from.Silicon, to.Silicon),
          .gold = More(from.Gold, to.Gold),
          .seconds = SecondsInBarracks(More(from.TrainTime, to.TrainTime)),
          .diamonds = to.InstantTrainDiamond > 0 ? diamonds : 0,
          .event_type = VEVURUZOVIVI_EVENT_TYPE::TRAINTROOPS,
          .develop_points = to.DevelopPoint - from.DevelopPoint};
}

TroopPrice MechPrice(uint32_t type, uint32_t level) {
  const MechMBInfo& mech = PelmCmn::GetMechInfo(type, level);
  return {
      .iron = Unsigned(mech.Iron),
      .oil = Unsigned(mech.Oil),
      .silicon = Unsigned(mech.Silicon),
      .gold = Unsigned(mech.Gold),
      .items = {{ItemExcelID::MEDAL, Unsigned(mech.Medal)}, {mech.CubeID, Unsigned(mech.CubeNum)}},
      .seconds = SecondsInMechPlant(Unsigned(mech.TrainTime)),
      .event_type = VEVURUZOVIVI_EVENT_TYPE::MECH_TROOPS,
      .develop_points = Soldier(type, level).DevelopPoint};
}

TroopPrice MechUpgradePrice(uint32_t type, uint32_t from_level, uint32_t to_level) {
  const UpgradeMechInfo& upgrade = PelmCmn::GetUpgradeMechInfo(type, to_level);
  return {.iron = upgrade.Iron,
          .oil = upgrade.Oil,
          .silicon = upgrade.Silicon,
          .gold = upgrade.Gold,
          .items = {{ItemExcelID::MEDAL, upgrade.Medal}, {upgrade.CubeID, upgrade.CubeNum}},
          .seconds = SecondsInMechPlant(upgrade.UpgradeTime),
          .event_type = VEVURUZOVIVI_EVENT_TYPE::TRAINTROOPS,
          .develop_points =
              Soldier(type, to_level).DevelopPoint - Soldier(type, from_level).DevelopPoint};
}

uint32_t TroopPrice::InstantPrice(uint32_t count) const {
  return ToInteger<uint32_t>(std::ceil(static_cast<float>(count) * diamonds));
}
