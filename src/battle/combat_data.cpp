/*
 * Converts combat logs from bytes to CombatData and back. A log is a fixed CombatLog head followed
 * by the attacker's units, the defender's units and the loot, with the three row counts in the
 * head. Both directions share the field list in ForEachPair() and differ only in the function they
 * hand to it, so a field added there is both read and written. The order of the lists has to be
 * the same in both functions.
 */
#include "battle/combat_data.h"

#include "net/codec.h"
#include "net/text.h"
#include "protocol/combat_log.h"

namespace {

// Calls pair(log field, record field) for all that both hold; `pair` decides which way to copy.
template <class Log, class Battle, class Pair>
void ForEachPair(Log& log, Battle& battle, Pair pair) {
  // The order of these lines does not affect the bytes, as the layout comes from CombatLog. The
  // row counts are left out because the record has no fields for them; each direction handles them
  // itself.
  pair(log.nRand1, battle.nRand);
  pair(log.bAttackerFirst2, battle.bAttackerFirst);
  pair(log.nCombatType3, battle.nCombatType);
  pair(log.nCombatResult4, battle.nCombatResult);
  pair(log.AttackerAccountID5, battle.AttackerAccountID);
  pair(log.AttackerLevel6, battle.AttackerLevel);
  pair(log.AttackerHeadID7, battle.AttackerHeadID);
  pair(log.AttackerName9, battle.AttackerName);
  pair(log.nAttackerPosX10, battle.nAttackerPosX);
  pair(log.nAttackerPosY11, battle.nAttackerPosY);
  pair(log.AttackerGuildName13, battle.AttackerGuild);
  pair(log.DefenderAccountID14, battle.DefenderAccountID);
  pair(log.DefenderLevel15, battle.DefenderLevel);
  pair(log.DefenderHeadID16, battle.DefenderHeadID);
  pair(log.DefenderName18, battle.DefenderName);
  pair(log.nDefenderPosX19, battle.nDefenderPosX);
  pair(log.nDefenderPosY20, battle.nDefenderPosY);
  pair(log.DefenderGuildName22, battle.DefenderGuild);
  pair(log.szObjName24, battle.szObjName);
  pair(log.szObjGuildName26, battle.szObjGuildName);
  pair(log.fAttackerCrit27, battle.fAttackerCrit);
  pair(log.fAttackerResist28, battle.fAttackerResist);
  pair(log.fAttackerAvoid29, battle.fAttackerAvoid);
  pair(log.fAttackerAccurate30, battle.fAttackerAccurate);
  pair(log.fDefenderCrit31, battle.fDefenderCrit);
  pair(log.fDefenderResist32, battle.fDefenderResist);
  pair(log.fDefenderAvoid33, battle.fDefenderAvoid);
  pair(log.fDefenderAccurate34, battle.fDefenderAccurate);
  pair(log.AttackerFleetMissileAtk36, battle.AttackerFleetMissileAtk);
  pair(log.AttackerFleetMissileRate37, battle.AttackerFleetMissileRate);
  pair(log.AttackerFleetMissileOpen38, battle.AttackerFleetMissileOpen);
  pair(log.AttackerFleetArtilleryAtk40, battle.AttackerFleetArtilleryAtk);
  pair(log.AttackerFleetArtilleryRate41, battle.AttackerFleetArtilleryRate);
  pair(log.AttackerFleetArtilleryOpen42, battle.AttackerFleetArtilleryOpen);
  pair(log.DefenderFleetMissileAtk44, battle.DefenderFleetMissileAtk);
  pair(log.DefenderFleetMissileRate45, battle.DefenderFleetMissileRate);
  pair(log.DefenderFleetMissileOpen46, battle.DefenderFleetMissileOpen);
  pair(log.DefenderFleetArtilleryAtk48, battle.DefenderFleetArtilleryAtk);
  pair(log.DefenderFleetArtilleryRate49, battle.DefenderFleetArtilleryRate);
  pair(log.DefenderFleetArtilleryOpen50, battle.DefenderFleetArtilleryOpen);
}

// Number is deduced from both arguments, so this fits only pairs of the same type. Pairs whose
// types differ need an overload of their own, like the two below.
template <class Number>
void Read(Number sent, Number& field) {
  field = sent;
}
// Only 1 counts as true; a 2 is read as false.
void Read(uint8_t sent, bool& flag) { flag = sent == 1; }
void Read(const Text<32>& sent, std::string& name) { name = DataConvert::BytesToStr(sent); }

// Adds a list's rows to a log and returns their number.
template <class Row>
uint32_t AddRows(Bytes& rows, const std::optional<std::vector<Row>>& list) {
  // An absent list is written like an empty one. The difference is lost on the way: such a log
  // reads back with an empty list, not an absent one.
  if (!list) return 0;
  std::ranges::copy(DataConvert::StructArrayToByte(*list), std::back_inserter(rows));
  return list->size();
}

}  // namespace

CombatData CombatDataConvert(std::span<const uint8_t> bytes) try {
  const auto log = DataConvert::Take<CombatLog>(bytes);
  CombatData battle;
  ForEachPair(log, battle, [](const auto& sent, auto& field) { Read(sent, field); });
  battle.AttackArmyArray = DataConvert::TakeRows<CombatLogArmyUnit>(bytes, log.nAttackerUnitNum51);
  battle.DefenderArmyArray =
      DataConvert::TakeRows<CombatLogArmyUnit>(bytes, log.nDefenderUnitNum52);
  battle.LootArray = DataConvert::TakeRows<LootUnit>(bytes, log.nLootNum53);
  // Bytes left over after the last list mean that the counts do not fit the data, so the fields
  // already filled are given up as well.
  return bytes.empty() ? battle : CombatData();
} catch (const BadMessage&) {
  // The record has no armies, and BattleLogicManager::InitialData() therefore refuses to replay
  // it.
  return {};
}

// The rows are collected in a buffer of their own first, because their counts must be in the head
// before it is turned into bytes.
std::vector<uint8_t> CombatLogBytes(const CombatData& battle) {
  CombatLog log;
  ForEachPair(log, battle, [](auto& sent, const auto& field) { sent = field; });
  Bytes rows;
  log.nAttackerUnitNum51 = AddRows(rows, battle.AttackArmyArray);
  log.nDefenderUnitNum52 = AddRows(rows, battle.DefenderArmyArray);
  log.nLootNum53 = AddRows(rows, battle.LootArray);
  Bytes bytes = DataConvert::StructToByte(log);
  std::ranges::copy(rows, std::back_inserter(bytes));
  return bytes;
}
