#include "replay/battle_manager.h"

#include "player/player_record.h"
#include "protocol/enums.h"
#include "replay/battle_scene.h"
#include "shell/windows/notices.h"

namespace BattleManager {

bool Launch(const CombatData& combat_data, EndBattleDelegate at_end) {
  if (!combat_data.AttackArmyArray || !combat_data.DefenderArmyArray) {
    PelmCmn::ShowWarnWindow("This battle cannot be shown.");
    return false;
  }
  BattleScene* scene = BattleScene::LaunchBattleScene();
  if (!scene) return false;
  scene->StartBattleWithLog(combat_data);
  scene->EndBattleCallback = std::move(at_end);
  return true;
}

bool CheckMeAttack(const CombatData& combat_data) {
  return combat_data.AttackerAccountID == CommonData::player_online_info.AccountID;
}

bool CheckBattleRst(const CombatData& combat_data) {
  const bool rescued = combat_data.nCombatType == combat_type_rescue &&
                       combat_data.szObjName == CommonData::player_online_info.CharName;
  return CheckAttakerBattleRst(combat_data) == (rescued || CheckMeAttack(combat_data));
}

}  // namespace BattleManager
