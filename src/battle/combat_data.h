#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "protocol/battle.h"

// A battle that the server has decided, as screens pass it on. Rates are fractions.
struct CombatData {
  uint32_t nRand = 0;
  uint8_t bAttackerFirst = 0;
  uint32_t nCombatType = 0;
  uint32_t nCombatResult = 0;  // 1: the attacker won
  uint64_t AttackerAccountID = 0;
  uint32_t AttackerLevel = 0;
  uint32_t AttackerHeadID = 0;
  std::string AttackerName;
  std::string AttackerGuild;
  uint32_t nAttackerPosX = 0;
  uint32_t nAttackerPosY = 0;
  float AttackerFleetMissileAtk = 0;
  float AttackerFleetMissileRate = 0;
  bool AttackerFleetMissileOpen = false;
  float AttackerFleetArtilleryAtk = 0;
  float AttackerFleetArtilleryRate = 0;
  bool AttackerFleetArtilleryOpen = false;
  uint64_t DefenderAccountID = 0;  // 0: the defender is no player
  uint32_t DefenderLevel = 0;
  uint32_t DefenderHeadID = 0;
  std::string DefenderName;
  std::string DefenderGuild;
  uint32_t nDefenderPosX = 0;
  uint32_t nDefenderPosY = 0;
  float DefenderFleetMissileAtk = 0;
  float DefenderFleetMissileRate = 0;
  bool DefenderFleetMissileOpen = false;
  float DefenderFleetArtilleryAtk = 0;
  float DefenderFleetArtilleryRate = 0;
  bool DefenderFleetArtilleryOpen = false;
  std::string szObjName;  // the player whom the battle was about, if not the defender
  std::string szObjGuildName;
  float fAttackerCrit = 0;
  float fAttackerResist = 0;
  float fAttackerAvoid = 0;
  float fAttackerAccurate = 0;
  float fDefenderCrit = 0;
  float fDefenderResist = 0;
  float fDefenderAvoid = 0;
  float fDefenderAccurate = 0;
  // Absent in the record of a log that could not be read.
  std::optional<std::vector<CombatLogArmyUnit>> AttackArmyArray;
  std::optional<std::vector<CombatLogArmyUnit>> DefenderArmyArray;
  std::optional<std::vector<LootUnit>> LootArray;
};

// Reads a combat log. When its counts and its bytes do not add up, the record is all zero and has
// no lists.
CombatData CombatDataConvert(std::span<const uint8_t> bytes);

// The reverse: makes the combat log that is read as this record.
std::vector<uint8_t> CombatLogBytes(const CombatData& battle);
