// Shows a battle that the server has decided, and what follows it.
//
//   BattleManager::Launch(CombatDataConvert(log), [stage](const CombatData& battle) { ... });
#pragma once
#include <functional>

#include "battle/combat_data.h"

using EndBattleDelegate = std::function<void(const CombatData&)>;

namespace BattleManager {

// `at_end` is called once, when the replay ends or is skipped, but never if another launch takes
// its place. Returns false for a log that could not be read: the player is told so, and nothing
// else happens.
bool Launch(const CombatData& combat_data, EndBattleDelegate at_end);

// ---- verdicts
bool CheckBattleRst(const CombatData& combat_data);  // whether the player won
bool CheckMeAttack(const CombatData& combat_data);
inline bool CheckAttakerBattleRst(const CombatData& combat_data) {
  return combat_data.nCombatResult == 1;
}

// ---- one launch for each kind of battle, and what follows it
// Both replay the player's battle and give advice after a defeat; `won` is the report's verdict.
void LaunchNormalBattleWin(const CombatData& combat_data);
void LaunchReportedBattleWin(const CombatData& combat_data, bool won);
void LaunchChatlBattleWin(const CombatData& combat_data);  // another player's: nothing follows
void LaunchVPBattleWin(const CombatData& combat_data, uint32_t star);
void LaunchGIBattleWin(const CombatData& combat_data, uint32_t stage);
void LaunchArenaBattleWin(const CombatData& combat_data);
bool LaunchAllianceCrystalBattleWin(const CombatData& combat_data);  // returns false like Launch()
void LaunchCounterSiegeBattleWin(const CombatData& combat_data);
void LaunchBTBattleWin(const CombatData& combat_data);
void LaunchNewBieBattle();  // the battle of the guide, always the same

}  // namespace BattleManager
