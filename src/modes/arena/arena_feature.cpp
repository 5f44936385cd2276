#include "modes/arena/arena_feature.h"

#include "city/speed_up/accelerate_manager.h"
#include "engine/scene/register.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/arena_result_win.h"
#include "modes/arena/arena_rows.h"
#include "modes/arena/arena_win.h"
#include "modes/arena/challenge_log_win.h"
#include "net/game_logic.h"

void AddArenaFeature() {
  engine::Register<ArenaManager>("ArenaManager");
  engine::Register<ArenaWin>("ArenaWin");
  engine::Register<ChallengeItem>("ChallengeItem");
  engine::Register<ArenaRankItem>("ArenaRankItem");
  engine::Register<ChallengeLogWin>("ChallengeLogWin");
  engine::Register<ChallengeLogItem>("ChallengeLogItem");
  engine::Register<ArenaWonWin>("ArenaWonWin");
  engine::Register<ArenaLoseWin>("ArenaLoseWin");

  OnReply<&ArenaManager::UploadMirrorDataRst>(GAMECMD_UPLOAD_ARENA);
  OnReply<&ArenaManager::BuyChallengeTimeRst>(GAMECMD_BUY_ARENA_FIGHT);
  OnReply<&ArenaManager::GetChallengeDataRst>(GAMECMD_GET_ARENA_INFO);
  OnReply<&ArenaManager::GetMirrorDataRst>(GAMECMD_GET_ARENA_ARMY_DEPLOY);
  OnReply<&ArenaManager::GetRankDataRst>(GAMECMD_GET_ARENA_LIST);
  OnReply<&ArenaManager::GetChallengeLogRst>(GAMECMD_GET_ARENA_COMBAT_LOG_ALL);
  OnReply<&ArenaManager::ChallengeTargetRst>(GAMECMD_START_COMBAT_ARENA);
  OnReply<&ArenaManager::ComplexCombatLogRst>(GAMECMD_COMBAT_RESULT_ARENA);

  AccelerateManager::instance().owners[te_type_arena] = {
      .sped_up = [](uint64_t, uint32_t seconds) { ArenaManager::instance().AccCDRst(seconds); },
      .end = [](uint64_t) { return ArenaManager::instance().challenge_cd_end; },
      .ended = [] { ArenaManager::instance().InstanceAcc(); }};
}
