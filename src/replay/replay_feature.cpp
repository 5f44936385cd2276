/*
 * Registers the replay's components with the engine, each under the name of its class. Components
 * that the code adds by type, such as ShotTrail and the troops' animations, have no entry. A new
 * component that is to be found by name needs a line here.
 */
#include "replay/replay_feature.h"

#include "engine/scene/register.h"
#include "replay/battle_log_win.h"
#include "replay/battle_result_lose.h"
#include "replay/battle_scene.h"
#include "replay/fire_bullet.h"
#include "replay/result_animation.h"

void AddReplayFeature() {
  using engine::Register;
  Register<BattleScene>("BattleScene");
  Register<BattleSide>("BattleSide");
  Register<BattleGround>("BattleGround");
  Register<BattleMatrix>("BattleMatrix");
  Register<HurtLabel>("HurtLabel");
  Register<FireBullet>("FireBullet");
  Register<ShipArtilleryAnim>("ShipArtilleryAnim");
  Register<ShipMissileAnim>("ShipMissileAnim");
  Register<Rehearsal>("Rehearsal");
  Register<ResultAnimation>("ResultAnimation");
  Register<BattleAnim>("BattleAnim");
  Register<BattleLogWin>("BattleLogWin");
  Register<BattleLoot>("BattleLoot");
  Register<BattleLosses>("BattleLosses");
  Register<BattleResultLose>("BattleResultLose");
}
