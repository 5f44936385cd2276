#include "modes/dragon_summon/dragon_summon_feature.h"

#include "engine/scene/register.h"
#include "modes/dragon_summon/dragon_donation_record_win.h"
#include "modes/dragon_summon/dragon_info_summon_win.h"
#include "modes/dragon_summon/dragon_summon_donate_win.h"
#include "modes/dragon_summon/dragon_summon_manager.h"
#include "modes/dragon_summon/dragon_summon_win.h"
#include "net/game_logic.h"
#include "world/map_taps.h"

void AddDragonSummonFeature() {
  engine::Register<DragonSummonManager>("DragonSummonManager");
  engine::Register<DragonSummonWin>("DragonSummonWin");
  engine::Register<DragonSummonDonateWin>("DragonSummonDonateWin");
  engine::Register<DragonDonationRecordWin>("DragonDonationRecordWin");
  engine::Register<DragonDonationRecordItem>("DragonDonationRecordItem");
  engine::Register<DragonInfoSummonWin>("DragonInfoSummonWin");
  engine::Register<DragonRecordRankItem>("DragonRecordRankItem");

  OnReply<&DragonSummonManager::GetStatusRst>(GAMECMD_CALL_BOSS_GET_STATUS);
  OnReply<&DragonSummonManager::GetCurrentPersonalRankRst>(GAMECMD_CALL_BOSS_GET_RANK_PLAYER);
  OnReply<&DragonSummonManager::GetHistoryPersonalRankRst>(GAMECMD_CALL_BOSS_GET_RANK_PLAYER_LAST);
  OnReply<&DragonSummonManager::GetCurrentAllianceRankRst>(GAMECMD_CALL_BOSS_GET_RANK_GUILD);
  OnReply<&DragonSummonManager::GetHistoryAllianceRankRst>(GAMECMD_CALL_BOSS_GET_RANK_GUILD_LAST);
  OnReply<&DragonSummonManager::GetDragonStatusRst>(GAMECMD_CALL_BOSS_GET_GUILD_STATUS);
  OnReply<&DragonSummonManager::DonateResourceRst>(GAMECMD_CALL_BOSS_DONATE);
  OnReply<&DragonSummonManager::GetDragonDonationRecordRst>(GAMECMD_CALL_BOSS_GET_DONATION_RANK);
  OnReply<&DragonSummonManager::GetDragonInfoRst>(GAMECMD_CALL_BOSS_GET_CITY);
  OnReply<&DragonSummonManager::GetRankForDragonRst>(GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER);

  OnTileTap(ExtTileUnit::type_world_summon_dragon, [](const TiledOtherEntry& tile) {
    DragonSummonManager::instance().GetDragonInfo(tile.nPosX, tile.nPosY);
  });
}
