#include "social/ranks/ranks_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "social/ranks/rank_manager.h"
#include "social/ranks/rank_win.h"

void AddRanksFeature() {
  engine::Register<RankManager>("RankManager");
  engine::Register<RankWin>("RankWin");
  engine::Register<ForceRankItem>("ForceRankItem");
  engine::Register<VpRankItem>("VpRankItem");
  engine::Register<ChampionRankItem>("ChampionRankItem");
  engine::Register<RankItem>("RankItem");

  OnReply<&RankManager::GetTotalForceRankInfoRst>(GAMECMD_GET_RANK_TOTAL_ARMY_FORCE);
  OnReply<&RankManager::GetVPRankInfoRst>(GAMECMD_GET_RANK_VICTOR_PATH_STAR);
  OnReply<&RankManager::GetMaxForceRankInfoRst>(GAMECMD_GET_RANK_ARMY_FORCE);
  OnReply<&RankManager::GetHistoryTroopKillRankRst>(GAMECMD_GET_RANK_KILLED_FORCE_ALL);
  OnReply<&RankManager::GetThisWeekTroopKillRankRst>(GAMECMD_GET_RANK_KILLED_FORCE_THIS_WEEK);
  OnReply<&RankManager::GetLastWeekTroopKillRankRst>(GAMECMD_GET_RANK_KILLED_FORCE_LAST_WEEK);
  OnReply<&RankManager::GetCampaignForRankRst>(GAMECMD_GET_RANK_ALL_CHAMPION);
}
