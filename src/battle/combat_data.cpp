#include "battle/combat_data.h"

#include <cstring>

#include "battle/packed_rows.h"

namespace {

std::string Text(const std::array<char, 32>& field) {
  return {field.data(), strnlen(field.data(), field.size())};
}

}  // namespace

CombatData CombatDataConvert(std::span<const uint8_t> bytes) {
  if (bytes.size() < sizeof(CombatLog)) return {};
  auto rest = bytes;
  const CombatLog log = TakeRows<CombatLog>(rest, 1).front();
  const uint64_t units = uint64_t{log.nAttackerUnitNum51} + log.nDefenderUnitNum52;
  if (rest.size() != units * sizeof(CombatLogArmyUnit) + log.nLootNum53 * sizeof(LootUnit)) {
    return {};
  }

  CombatData data;
  data.nRand = log.nRand1;
  data.bAttackerFirst = log.bAttackerFirst2;
  data.nCombatType = log.nCombatType3;
  data.nCombatResult = log.nCombatResult4;
  data.AttackerAccountID = log.AttackerAccountID5;
  data.AttackerLevel = log.AttackerLevel6;
  data.AttackerHeadID = log.AttackerHeadID7;
  data.AttackerName = Text(log.AttackerName9);
  data.AttackerGuild = Text(log.AttackerGuildName13);
  data.nAttackerPosX = log.nAttackerPosX10;
  data.nAttackerPosY = log.nAttackerPosY11;
  data.AttackerFleetMissileAtk = log.AttackerFleetMissileAtk36;
  data.AttackerFleetMissileRate = log.AttackerFleetMissileRate37;
  data.AttackerFleetMissileOpen = log.AttackerFleetMissileOpen38 == 1;
  data.AttackerFleetArtilleryAtk = log.AttackerFleetArtilleryAtk40;
  data.AttackerFleetArtilleryRate = log.AttackerFleetArtilleryRate41;
  data.AttackerFleetArtilleryOpen = log.AttackerFleetArtilleryOpen42 == 1;
  data.DefenderAccountID = log.DefenderAccountID14;
  data.DefenderLevel = log.DefenderLevel15;
  data.DefenderHeadID = log.DefenderHeadID16;
  data.DefenderName = Text(log.DefenderName18);
  data.DefenderGuild = Text(log.DefenderGuildName22);
  data.nDefenderPosX = log.nDefenderPosX19;
  data.nDefenderPosY = log.nDefenderPosY20;
  data.DefenderFleetMissileAtk = log.DefenderFleetMissileAtk44;
  data.DefenderFleetMissileRate = log.DefenderFleetMissileRate45;
  data.DefenderFleetMissileOpen = log.DefenderFleetMissileOpen46 == 1;
  data.DefenderFleetArtilleryAtk = log.DefenderFleetArtilleryAtk48;
  data.DefenderFleetArtilleryRate = log.DefenderFleetArtilleryRate49;
  data.DefenderFleetArtilleryOpen = log.DefenderFleetArtilleryOpen50 == 1;
  data.szObjName = Text(log.szObjName24);
  data.szObjGuildName = Text(log.szObjGuildName26);
  data.fAttackerCrit = log.fAttackerCrit27;
  data.fAttackerResist = log.fAttackerResist28;
  data.fAttackerAvoid = log.fAttackerAvoid29;
  data.fAttackerAccurate = log.fAttackerAccurate30;
  data.fDefenderCrit = log.fDefenderCrit31;
  data.fDefenderResist = log.fDefenderResist32;
  data.fDefenderAvoid = log.fDefenderAvoid33;
  data.fDefenderAccurate = log.fDefenderAccurate34;
  data.AttackArmyArray = TakeRows<CombatLogArmyUnit>(rest, log.nAttackerUnitNum51);
  data.DefenderArmyArray = TakeRows<CombatLogArmyUnit>(rest, log.nDefenderUnitNum52);
  data.LootArray = TakeRows<LootUnit>(rest, log.nLootNum53);
  return data;
}

std::vector<uint8_t> CombatLogBytes(CombatLog log, std::span<const CombatLogArmyUnit> attackers,
                                    std::span<const CombatLogArmyUnit> defenders,
                                    std::span<const LootUnit> loot) {
  log.nAttackerUnitNum51 = static_cast<uint32_t>(attackers.size());
  log.nDefenderUnitNum52 = static_cast<uint32_t>(defenders.size());
  log.nLootNum53 = static_cast<uint32_t>(loot.size());
  std::vector<uint8_t> bytes;
  AppendRows(bytes, std::span<const CombatLog>(&log, 1));
  AppendRows(bytes, attackers);
  AppendRows(bytes, defenders);
  AppendRows(bytes, loot);
  return bytes;
}
