#include "modes/campaign/campaign_feature.h"

#include "engine/scene/register.h"
#include "modes/campaign/vp_battle_log_win.h"
#include "modes/campaign/vp_launch_win.h"
#include "modes/campaign/vp_manager.h"
#include "modes/campaign/vp_stage_win.h"
#include "net/game_logic.h"

void AddCampaignFeature() {
  engine::Register<StageMap>("StageMap");
  engine::Register<VPManager>("VPManager");
  engine::Register<VPLaunchWin>("VPLaunchWin");
  engine::Register<VPStageWin>("VPStageWin");
  engine::Register<VPLevelTemplate>("VPLevelTemplate");
  engine::Register<VPBattleLogWin>("VPBattleLogWin");
  engine::Register<VPBattleResultWin>("VPBattleResultWin");

  OnReply<&VPManager::GetVPStatusRst>(GAMECMD_GET_VICTOR_PATH_STATUS);
  OnReply<&VPManager::GetVPLevelStarRst>(GAMECMD_GET_VICTOR_PATH_STAR);
  OnReply<&VPManager::ResetTryNumRst>(GAMECMD_RESET_VICTOR_PATH);
  OnReply<&VPManager::GetTotalStarRst>(GAMECMD_GET_VICTOR_PATH_TOTAL_STAR);
  OnReply<&VPManager::StartBattleRst>(GAMECMD_START_COMBAT_VICTORPATH);
  OnReply<&VPManager::ComplexCombatLogRst>(GAMECMD_COMBAT_RESULT_VICTORPATH);
  AwaitAtStart({GAMECMD_GET_VICTOR_PATH_STATUS});
}
