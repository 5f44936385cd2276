#include "battle/combat_data.h"

#include "battle/packed.h"

namespace {

constexpr size_t kHeadBytes = 349;
constexpr size_t kUnitBytes = 36;
constexpr size_t kLootBytes = 12;

struct Counts {
  uint32_t attackers = 0;
  uint32_t defenders = 0;
  uint32_t loot = 0;
};

// The chances of both sides and what their ships can do.
template <class Wire, class Battle>
void Bonuses(Wire& wire, Battle& battle) {
  uint32_t ship_id = 0;  // needed by nobody
  wire(battle.fAttackerCrit, battle.fAttackerResist, battle.fAttackerAvoid,
       battle.fAttackerAccurate);
  wire(battle.fDefenderCrit, battle.fDefenderResist, battle.fDefenderAvoid,
       battle.fDefenderAccurate);
  wire(ship_id, battle.AttackerFleetMissileAtk, battle.AttackerFleetMissileRate,
       battle.AttackerFleetMissileOpen);
  wire(ship_id, battle.AttackerFleetArtilleryAtk, battle.AttackerFleetArtilleryRate,
       battle.AttackerFleetArtilleryOpen);
  wire(ship_id, battle.DefenderFleetMissileAtk, battle.DefenderFleetMissileRate,
       battle.DefenderFleetMissileOpen);
  wire(ship_id, battle.DefenderFleetArtilleryAtk, battle.DefenderFleetArtilleryRate,
       battle.DefenderFleetArtilleryOpen);
}

template <class Wire, class Battle>
void Head(Wire& wire, Battle& battle, Counts& counts) {
  wire(battle.nRand, battle.bAttackerFirst, battle.nCombatType, battle.nCombatResult);
  wire(battle.AttackerAccountID, battle.AttackerLevel, battle.AttackerHeadID, battle.AttackerName,
       battle.nAttackerPosX, battle.nAttackerPosY, battle.AttackerGuild);
  wire(battle.DefenderAccountID, battle.DefenderLevel, battle.DefenderHeadID, battle.DefenderName,
       battle.nDefenderPosX, battle.nDefenderPosY, battle.DefenderGuild);
  wire(battle.szObjName, battle.szObjGuildName);
  Bonuses(wire, battle);
  wire(counts.attackers, counts.defenders, counts.loot);
}

template <class Wire, class Army>
void Units(Wire& wire, Army& army) {
  if (!army) return;
  for (auto& unit : *army) {
    wire(unit.nRow1, unit.nCol2, unit.nExcelID3, unit.nLevel4, unit.fAtk5, unit.fDef6, unit.nNum7,
         unit.nHurtNum8, unit.nDeadNum9);
  }
}

template <class Wire, class List>
void Loot(Wire& wire, List& list) {
  if (!list) return;
  for (auto& loot : *list) wire(loot.nType1, loot.nExtData2, loot.nNum3);
}

}  // namespace

CombatData CombatDataConvert(std::span<const uint8_t> bytes) {
  if (bytes.size() < kHeadBytes) return {};
  CombatData battle;
  Counts counts;
  PackedReader reader(bytes);
  Head(reader, battle, counts);
  const uint64_t units = uint64_t{counts.attackers} + counts.defenders;
  if (reader.left() != units * kUnitBytes + counts.loot * kLootBytes) return {};
  battle.AttackArmyArray.emplace(counts.attackers);
  battle.DefenderArmyArray.emplace(counts.defenders);
  battle.LootArray.emplace(counts.loot);
  Units(reader, battle.AttackArmyArray);
  Units(reader, battle.DefenderArmyArray);
  Loot(reader, battle.LootArray);
  return battle;
}

std::vector<uint8_t> CombatLogBytes(const CombatData& battle) {
  const auto count = [](const auto& list) {
    return static_cast<uint32_t>(list ? list->size() : 0);
  };
  Counts counts{count(battle.AttackArmyArray), count(battle.DefenderArmyArray),
                count(battle.LootArray)};
  PackedWriter writer;
  Head(writer, battle, counts);
  Units(writer, battle.AttackArmyArray);
  Units(writer, battle.DefenderArmyArray);
  Loot(writer, battle.LootArray);
  return writer.bytes;
}

CombatData ServerDataConvert(std::span<const uint8_t> soldier_data) {
  constexpr int64_t kTroopBytes = 28;
  CombatData battle;
  int32_t attackers = 0;
  int32_t defenders = 0;
  PackedReader reader(soldier_data);
  reader(battle.nRand, battle.bAttackerFirst);
  Bonuses(reader, battle);
  reader(attackers, defenders);
  if ((int64_t{attackers} + defenders) * kTroopBytes != static_cast<int64_t>(reader.left())) {
    return {};
  }
  if (attackers < 0 || defenders < 0) throw std::length_error("a negative number of troops");
  battle.AttackArmyArray.emplace(attackers);
  battle.DefenderArmyArray.emplace(defenders);
  for (auto* army : {&*battle.AttackArmyArray, &*battle.DefenderArmyArray}) {
    for (CombatLogArmyUnit& unit : *army) {
      reader(unit.nRow1, unit.nCol2, unit.nExcelID3, unit.nLevel4, unit.fAtk5, unit.fDef6,
             unit.nNum7);
    }
  }
  return battle;
}
