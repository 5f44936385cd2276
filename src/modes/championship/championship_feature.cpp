#include "modes/championship/championship_feature.h"

#include "engine/scene/register.h"
#include "modes/championship/champion_win.h"
#include "modes/championship/holy_city_win.h"
#include "modes/championship/holy_grail_war_manager.h"
#include "modes/championship/holy_grail_war_win.h"
#include "net/game_logic.h"
#include "world/map_taps.h"

void AddChampionshipFeature() {
  engine::Register<ChampionManager>("ChampionManager");
  engine::Register<ChampionWin>("ChampionWin");
  engine::Register<HolyGrailWarManager>("HolyGrailWarManager");
  engine::Register<HolyGrailWarWin>("HolyGrailWarWin");
  engine::Register<HolyCityItem>("HolyCityItem");
  engine::Register<HolyCityWin>("HolyCityWin");

  OnReply<&ChampionManager::GetStatusRst>(GAMECMD_CHAMPIONSHIP_GET_STATUS);
  OnReply<&ChampionManager::GetCurrentPersonalRankRst>(GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER);
  OnReply<&ChampionManager::GetHistoryPersonalRankRst>(GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER_LAST);
  OnReply<&ChampionManager::GetCurrentAllianceRankRst>(GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD);
  OnReply<&ChampionManager::GetHistoryAllianceRankRst>(GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD_LAST);

  OnReply<&HolyGrailWarManager::GetStatusRst>(GAMECMD_CUP_WAR_GET_STATUS);
  OnReply<&HolyGrailWarManager::GetCurrentPersonalRankRst>(GAMECMD_CUP_WAR_GET_RANK_PLAYER);
  OnReply<&HolyGrailWarManager::GetHistoryPersonalRankRst>(GAMECMD_CUP_WAR_GET_RANK_PLAYER_LAST);
  OnReply<&HolyGrailWarManager::GetCurrentAllianceRankRst>(GAMECMD_CUP_WAR_GET_RANK_GUILD);
  OnReply<&HolyGrailWarManager::GetHistoryAllianceRankRst>(GAMECMD_CUP_WAR_GET_RANK_GUILD_LAST);
  OnReply<&HolyGrailWarManager::GetGrailListRst>(GAMECMD_CUP_WAR_GET_CITY_LIST);
  OnReply<&HolyGrailWarManager::GetHolyCityDetailInfoRst>(GAMECMD_CUP_WAR_GET_CITY);

  OnTileTap(ExtTileUnit::type_cup_war_city, [](const TiledOtherEntry& tile) {
    HolyGrailWarManager::instance().GetHolyCityDetailInfo(tile.nPosX, tile.nPosY);
  });
}
