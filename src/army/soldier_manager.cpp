#include "army/soldier_manager.h"

#include "army/city_troop_item.h"
#include "army/mech_manager.h"
#include "config/find.h"
#include "config/labels.h"
#include "config/tips.h"
#include "march/defense/defense_manager.h"
#include "march/march_manager.h"
#include "net/codec.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

namespace {

void Take(std::map<std::string, ArmyUnit>& stock, uint32_t type, uint32_t level, uint32_t num) {
  const auto stack = stock.find(PairKey(type, level));
  if (stack != stock.end()) stack->second.nNum3 -= std::min(stack->second.nNum3, num);
}

}  // namespace

void SoldierManager::Created() {
  troop_root = engine::Root().Child<Object>("troop_root");
  defense_troop_root = engine::Root().Child<Object>("defense_troop_root");
}

void SoldierManager::Start() {
  GetSoldierInfo();
  GetTrainSoldierTE();
  MechManager::instance().GetTrainMechTE();
  DefenseManager::instance().GetDefenseData(false);
}

// ---- the stock

void SoldierManager::GetSoldierInfo() { Send(CTS_GAMECMD_GET_ARMY_T{}); }

void SoldierManager::GetSoldierInfoRst(Body body) {
  const auto head = DataConvert::Take<STC_GAMECMD_GET_ARMY_T>(body);
  if (head.nRst1 != 0) return;
  const auto owned = DataConvert::TakeRows<ArmyUnit>(body, head.nNum2);
  const auto hurt = DataConvert::TakeRows<HurtArmyUnit>(body, head.nHurtNum3);
  if (!body.empty()) throw BadMessage("army holds more than it says");

  SoldierMap.clear();
  for (const ArmyUnit& unit : owned) SoldierMap[PairKey(unit.nExcelID1, unit.nLevel2)] = unit;
  HurtSoldierMap.clear();
  for (const HurtArmyUnit& unit : hurt) {
    HurtSoldierMap[PairKey(unit.nExcelID1, unit.nLevel2)] = unit;
  }
  MarchManager::instance().RefreshMarchWarn();
  RefreshTroopObj();
  RefreshDefenseTroopObj();
}

ArmyUnit SoldierManager::GetMySoldierInfo(uint32_t type, uint32_t level) const {
  return Find(SoldierMap, PairKey(type, level));
}

ArmyUnit SoldierManager::GetMyDefenseSoldierInfo(uint32_t type, uint32_t level) const {
  ArmyUnit guards{type, level, 0};
  for (const auto& [place, unit] : DefenseManager::instance().defense_soldier_map) {
    if (unit.nExcelID1 == type && unit.nLevel2 == level) guards.nNum3 += unit.nNum3;
  }
  return guards;
}

int32_t SoldierManager::GetSoldierNum() const {
  uint32_t sum = 0;
  for (const auto& [key, unit] : SoldierMap) sum += unit.nNum3;
  return static_cast<int32_t>(sum);
}

void SoldierManager::AddSoldier(uint32_t type, uint32_t level, uint32_t num) {
  ArmyUnit& unit = SoldierMap[PairKey(type, level)];
  unit = {type, level, unit.nNum3 + num};
  RefreshTroopObj();
}

void SoldierManager::SubSoldier(uint32_t type, uint32_t level, uint32_t num) {
  Take(SoldierMap, type, level, num);
  RefreshTroopObj();
}

void SoldierManager::SubSoldier(const std::vector<ArmyDeploy>& army) {
  for (const ArmyDeploy& row : army) Take(SoldierMap, row.nExcelID3, row.nLevel4, row.nNum5);
  RefreshTroopObj();
}

// ---- figures in the city and on its wall

void SoldierManager::RefreshTroopObj() {
  for (const auto& figure : troop_root->children()) figure->Hide();
  for (const auto& [key, unit] : SoldierMap) ShowTroopsAnim(key);
}

void SoldierManager::ShowTroopsAnim(const std::string& key) {
  const auto figure = troop_root->Child<Object>("Troop" + key);
  const ArmyUnit unit = Find(SoldierMap, key);
  figure->Show(unit.nNum3 != 0);
  if (auto* sign = figure->Get<CityTroopItem>()) sign->InitialData(unit);
}

void SoldierManager::RefreshDefenseTroopObj() {
  const Formation& wall = DefenseManager::instance().defense_soldier_map;
  for (int32_t place = 0; place < MaxTroopNum; ++place) {
    const auto name = "Troop" + PairKey(place / 3 + 1, place % 3 + 1);
    const auto figure = defense_troop_root->Child<CityTroopItem>(name);
    const auto unit = wall.find(place);
    figure->object().Show(unit != wall.end());
    if (unit != wall.end()) figure->InitialDefenseData(unit->second);
  }
}

// ---- the wounded

void SoldierManager::TreatSoldier(uint32_t type, uint32_t level, uint32_t num, bool use_diamond) {
  Request(CTS_GAMECMD_HEAL_ARMY_T{
      .nExcelID3 = type, .nLevel4 = level, .nNum5 = num, .bUseDiamond6 = use_diamond});
}

void SoldierManager::TreatSoldierRst(Body body) {
  using Reply = STC_GAMECMD_HEAL_ARMY_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  ShowTip(reply.nRst1, {{Reply::RST_GOLD, MB_TEXT::GOLD_NOT_ENOUGH}});
  if (reply.nRst1 == Reply::RST_DIAMOND) PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != 0) return;

  const auto hurt = HurtSoldierMap.find(PairKey(reply.nExcelID2, reply.nLevel3));
  if (hurt != HurtSoldierMap.end()) {
    if (reply.nNum4 < hurt->second.nNum3) {
      hurt->second.nNum3 -= reply.nNum4;
    } else {
      HurtSoldierMap.erase(hurt);
    }
    PlayerInfoManager::instance().SubDiamonds(reply.nDiamond5);
    PlayerInfoManager::instance().SubRes(RESOURCE_TYPE::GOLD, reply.nGold6);
    MarchManager::instance().RefreshMarchWarn();
  }
  AddSoldier(reply.nExcelID2, reply.nLevel3, reply.nNum4);
  PromptWithTip(MB_TEXT::TREAT_SOLDIER_OK);
  UploadArmyShadow();
}
