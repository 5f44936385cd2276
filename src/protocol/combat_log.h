#pragma once

#include "net/bytes.h"
#include "protocol/battle.h"

// The binary form of whole battles. Chances are fractions; a flag is set if it is 1.
inline namespace GAMECMD {

// A battle that the server has decided. It is followed by the attacker's CombatLogArmyUnit rows,
// the defender's, and the LootUnit rows. The last three fields count them.
struct CombatLog {  // 349 bytes
  uint32_t nRand1 = 0;
  uint8_t bAttackerFirst2 = 0;
  uint32_t nCombatType3 = 0;
  uint32_t nCombatResult4 = 0;
  uint64_t AttackerAccountID5 = 0;
  uint32_t AttackerLevel6 = 0;
  uint32_t AttackerHeadID7 = 0;
  Text<32> AttackerName9{};
  uint32_t nAttackerPosX10 = 0;
  uint32_t nAttackerPosY11 = 0;
  Text<32> AttackerGuildName13{};
  uint64_t DefenderAccountID14 = 0;
  uint32_t DefenderLevel15 = 0;
  uint32_t DefenderHeadID16 = 0;
  Text<32> DefenderName18{};
  uint32_t nDefenderPosX19 = 0;
  uint32_t nDefenderPosY20 = 0;
  Text<32> DefenderGuildName22{};
  Text<32> szObjName24{};
  Text<32> szObjGuildName26{};
  float fAttackerCrit27 = 0;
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

}  // namespace GAMECMD

// A battle that is still to be fought. It is followed by the attacker's ServerBattleMatrixData rows
// and the defender's. The last two fields count them.
struct ServerBattleParam {  // 97 bytes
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

struct ServerBattleMatrixData {  // 28 bytes
  int32_t PosX1 = 0;
  int32_t PosY2 = 0;
  int32_t SoldierID3 = 0;
  int32_t SoldierLevel4 = 0;
  float Atk5 = 0;
  float Def6 = 0;
  int32_t Num7 = 0;
};

// How a battle ended. It is followed by ServerBattleResultData rows, the attacker's first. The last
// two fields count them.
struct ServerBattleRst {  // 9 bytes
  uint8_t BattleResult1 = 0;
  int32_t AttackResultNum2 = 0;
  int32_t DefenseResultNum3 = 0;
};

struct ServerBattleResultData {  // 12 bytes
  int32_t PosX1 = 0;
  int32_t PosY2 = 0;
  int32_t DeadNum3 = 0;
};
