#pragma once

#include <array>
#include <cstdint>

enum SoldierType : int32_t {
  SWORDSMAN = 1,
  ARCHER = 2,
  CAVALRY = 3,
  CATAPULT = 4,
  FLEET_MISSILE = 16,
  FLEET_ARTILLERY = 17,
};

// The damage that soldiers of one type do to another is multiplied by this rate. A row of the table
// "army_strongvs", too.
struct SoldierCounterData {
  int32_t SoldierID1 = 0;
  int32_t CounterSoldierID2 = 0;
  float CounterRate3 = 0;
};

inline namespace GAMECMD {

// A decided battle as it travels inside results and mails: this head, then the attacker's units,
// the defender's units and the loot. The heads in this file are packed, so that their bytes are
// what travels and the battle's logic needs no codec.
struct [[gnu::packed]] CombatLog {
  uint32_t nRand1 = 0;
  uint8_t bAttackerFirst2 = 0;
  uint32_t nCombatType3 = 0;
  uint32_t nCombatResult4 = 0;  // 1: the attacker won
  uint64_t AttackerAccountID5 = 0;
  uint32_t AttackerLevel6 = 0;
  uint32_t AttackerHeadID7 = 0;
  std::array<char, 32> AttackerName9{};
  uint32_t nAttackerPosX10 = 0;
  uint32_t nAttackerPosY11 = 0;
  std::array<char, 32> AttackerGuildName13{};
  uint64_t DefenderAccountID14 = 0;
  uint32_t DefenderLevel15 = 0;
  uint32_t DefenderHeadID16 = 0;
  std::array<char, 32> DefenderName18{};
  uint32_t nDefenderPosX19 = 0;
  uint32_t nDefenderPosY20 = 0;
  std::array<char, 32> DefenderGuildName22{};
  std::array<char, 32> szObjName24{};
  std::array<char, 32> szObjGuildName26{};
  float fAttackerCrit27 = 0;  // these and the rates below are fractions: 1 is 100 %
  float fAttackerResist28 = 0;
  float fAttackerAvoid29 = 0;
  float fAttackerAccurate30 = 0;
  float fDefenderCrit31 = 0;
  float fDefenderResist32 = 0;
  float fDefenderAvoid33 = 0;
  float fDefenderAccurate34 = 0;
  uint32_t AttackerFleetMissleID35 = 0;
  float AttackerFleetMissileAtk36 = 0;
  float AttackerFleetMissileRate37 = 0;
  uint8_t AttackerFleetMissileOpen38 = 0;
  uint32_t AttackerFleetArtilleryID39 = 0;
  float AttackerFleetArtilleryAtk40 = 0;
  float AttackerFleetArtilleryRate41 = 0;
  uint8_t AttackerFleetArtilleryOpen42 = 0;
  uint32_t DefenderFleetMissileID43 = 0;
  float DefenderFleetMissileAtk44 = 0;
  float DefenderFleetMissileRate45 = 0;
  uint8_t DefenderFleetMissileOpen46 = 0;
  uint32_t DefenderFleetArtilleryID47 = 0;
  float DefenderFleetArtilleryAtk48 = 0;
  float DefenderFleetArtilleryRate49 = 0;
  uint8_t DefenderFleetArtilleryOpen50 = 0;
  uint32_t nAttackerUnitNum51 = 0;
  uint32_t nDefenderUnitNum52 = 0;
  uint32_t nLootNum53 = 0;
};
static_assert(sizeof(CombatLog) == 349);

struct CombatLogArmyUnit {
  uint32_t nRow1 = 0;
  uint32_t nCol2 = 0;
  uint32_t nExcelID3 = 0;  // a SoldierType
  uint32_t nLevel4 = 0;
  float fAtk5 = 0;
  float fDef6 = 0;
  uint32_t nNum7 = 0;
  uint32_t nHurtNum8 = 0;
  uint32_t nDeadNum9 = 0;
};
static_assert(sizeof(CombatLogArmyUnit) == 36);

struct LootUnit {
  uint32_t nType1 = 0;
  uint32_t nExtData2 = 0;  // which item or piece of equipment
  int32_t nNum3 = 0;
};
static_assert(sizeof(LootUnit) == 12);

}  // namespace GAMECMD

// A battle handed to BattleLogicManager::InitialServerData: these parameters, then the attacker's
// and the defender's troops.
struct [[gnu::packed]] ServerBattleParam {
  int32_t RandomSeed1 = 0;
  uint8_t AttackFirst2 = 0;
  float AttackCrit3 = 0;
  float AttackResistance4 = 0;
  float AttackAvoid5 = 0;
  float AttackAccurate6 = 0;
  float DefenseCrit7 = 0;
  float DefenseResistance8 = 0;
  float DefenseAvoid9 = 0;
  float DefenseAccurate10 = 0;
  uint32_t AttckerFleetMissileID11 = 0;
  float AttackerFleetMissileAtk12 = 0;
  float AttackerFleetMissileRate13 = 0;
  uint8_t AttackerFleetMissileOpen14 = 0;
  uint32_t AttckerFleetArtilleryID15 = 0;
  float AttackerFleetArtilleryAtk16 = 0;
  float AttackerFleetArtilleryRate17 = 0;
  uint8_t AttackerFleetArtilleryOpen18 = 0;
  uint32_t DefenderFleetMissileID19 = 0;
  float DefenderFleetMissileAtk20 = 0;
  float DefenderFleetMissileRate21 = 0;
  uint8_t DefenderFleetMissileOpen22 = 0;
  uint32_t DefenderFleetArtilleryID23 = 0;
  float DefenderFleetArtilleryAtk24 = 0;
  float DefenderFleetArtilleryRate25 = 0;
  uint8_t DefenderFleetArtilleryOpen26 = 0;
  int32_t AttackNum27 = 0;
  int32_t DefenseNum28 = 0;
};
static_assert(sizeof(ServerBattleParam) == 97);

struct ServerBattleMatrixData {
  int32_t PosX1 = 0;
  int32_t PosY2 = 0;
  int32_t SoldierID3 = 0;
  int32_t SoldierLevel4 = 0;
  float Atk5 = 0;
  float Def6 = 0;
  int32_t Num7 = 0;
};
static_assert(sizeof(ServerBattleMatrixData) == 28);

// The outcome: this verdict, then the losses of the attacker's and the defender's troops.
struct [[gnu::packed]] ServerBattleRst {
  uint8_t BattleResult1 = 0;
  int32_t AttackResultNum2 = 0;
  int32_t DefenseResultNum3 = 0;
};
static_assert(sizeof(ServerBattleRst) == 9);

struct ServerBattleResultData {
  int32_t PosX1 = 0;
  int32_t PosY2 = 0;
  int32_t DeadNum3 = 0;
};
static_assert(sizeof(ServerBattleResultData) == 12);
