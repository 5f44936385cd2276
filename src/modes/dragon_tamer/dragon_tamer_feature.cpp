#include "modes/dragon_tamer/dragon_tamer_feature.h"

#include "engine/scene/register.h"
#include "modes/dragon_tamer/dragon_info_win.h"
#include "modes/dragon_tamer/dragon_tamer_manager.h"
#include "modes/dragon_tamer/dragon_tamer_win.h"
#include "modes/dragon_tamer/use_dragon_egg_win.h"
#include "net/game_logic.h"
#include "world/map_taps.h"

void AddDragonTamerFeature() {
  engine::Register<DragonTamerManager>("DragonTamerManager");
  engine::Register<DragonTamerWin>("DragonTamerWin");
  engine::Register<DragonItem>("DragonItem");
  engine::Register<DragonInfoWin>("DragonInfoWin");
  engine::Register<DragonAllianceRankItem>("DragonAllianceRankItem");
  engine::Register<DragonAllianceRecordWin>("DragonAllianceRecordWin");
  engine::Register<DragonAllianceRecordItem>("DragonAllianceRecordItem");
  engine::Register<UseDragonEggWin>("UseDragonEggWin");

  OnReply<&DragonTamerManager::GetStatusRst>(GAMECMD_WORLD_BOSS_GET_STATUS);
  OnReply<&DragonTamerManager::GetCurrentRankRst>(GAMECMD_WORLD_BOSS_GET_RANK_PLAYER);
  OnReply<&DragonTamerManager::GetHistoryRankRst>(GAMECMD_WORLD_BOSS_GET_RANK_PLAYER_LAST);
  OnReply<&DragonTamerManager::GetDragonListRst>(GAMECMD_WORLD_BOSS_GET_CITY_LIST);
  OnReply<&DragonTamerManager::GetDragonInfoRst>(GAMECMD_WORLD_BOSS_GET_CITY);
  OnReply<&DragonTamerManager::GetRankForDragonRst>(GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD);
  OnReply<&DragonTamerManager::GetRankForAllianceMemberRst>(
      GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER);
  OnReply<&DragonTamerManager::HatchDragonEggRst>(GAMECMD_USE_ITEM_ARMY_WITH_COST);

  OnTileTap(ExtTileUnit::type_world_boss, [](const TiledOtherEntry& tile) {
    DragonTamerManager::instance().GetDragonInfo(tile.nPosX, tile.nPosY);
  });
}
