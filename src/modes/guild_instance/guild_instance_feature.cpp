#include "modes/guild_instance/guild_instance_feature.h"

#include "engine/scene/register.h"
#include "modes/guild_instance/gi_battle_log_win.h"
#include "modes/guild_instance/guild_instance_manager.h"
#include "modes/guild_instance/guild_instance_scene.h"
#include "modes/guild_instance/guild_instance_stage_win.h"
#include "net/game_logic.h"

void AddGuildInstanceFeature() {
  engine::Register<GuildInstanceManager>("GuildInstanceManager");
  engine::Register<GuildInstanceScene>("GuildInstanceScene");
  engine::Register<GuildInstanceStageItem>("GuildInstanceStageItem");
  engine::Register<GuildInstanceStageWin>("GuildInstanceStageWin");
  engine::Register<GIBattleLogWin>("GIBattleLogWin");

  OnReply<&GuildInstanceManager::GetInstanceInfoRst>(GAMECMD_GET_ELITE_CHALLENGE_STATUS);
  OnReply<&GuildInstanceManager::GetRewardRst>(GAMECMD_FETCH_ELITE_CHALLENGE_AWARD);
  OnReply<&GuildInstanceManager::GetInstanceDetailInfoRst>(GAMECMD_GET_ELITE_CHALLENGE_STAGE_INFO);
  OnReply<&GuildInstanceManager::AddChallengeTryRst>(GAMECMD_RESET_ELITE_CHALLENGE);
  OnReply<&GuildInstanceManager::StartBattleRst>(GAMECMD_START_COMBAT_ELITECHALLENGE);
  OnReply<&GuildInstanceManager::ComplexCombatLogRst>(GAMECMD_COMBAT_RESULT_ELITECHALLENGE);
}
