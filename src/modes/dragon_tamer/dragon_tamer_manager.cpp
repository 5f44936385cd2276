#include "modes/dragon_tamer/dragon_tamer_manager.h"

#include "config/tips.h"
#include "items/items_manager.h"
#include "modes/dragon_tamer/dragon_info_win.h"
#include "modes/dragon_tamer/use_dragon_egg_win.h"
#include "net/request.h"
#include "shell/windows/again.h"
#include "shell/windows/notices.h"
#include "world/tile_cache.h"

void DragonTamerManager::GetDragonList(uint32_t page, uint32_t pagesize) {
  Ask(CTS_GAMECMD_WORLD_BOSS_GET_CITY_LIST_T{.nPage3 = dragon_page.Ask(page),
                                             .nPageSize4 = pagesize});
}

void DragonTamerManager::GetDragonListRst(Body body) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_WORLD_BOSS_GET_CITY_LIST_T, WorldBossCityListUnit>(body);
  if (reply.nRst1 != 0) return;
  DragonList = std::move(rows);
  dragon_total_num = reply.nTotalNum2;
  dragon_page.Confirm(dragon_total_num);
}

void DragonTamerManager::GetDragonInfo(uint32_t posx, uint32_t posy) {
  Ask(CTS_GAMECMD_WORLD_BOSS_GET_CITY_T{.nPosX3 = posx, .nPosY4 = posy});
}

void DragonTamerManager::GetDragonInfoRst(Body body) {
  const auto reply = DataConvert::Take<STC_GAMECMD_WORLD_BOSS_GET_CITY_T>(body);
  if (reply.nRst1 != 0) {  // the dragon is gone
    Dismiss<DragonInfoWin>();
    return TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  }
  const auto info = DataConvert::Take<WorldBossCityDetail>(body);
  OpenInPlace<DragonInfoWin>().InitialData(info);
  GetRankForDragon(info.nPosX3, info.nPosY4);
}

void DragonTamerManager::GetRankForDragon(uint32_t posx, uint32_t posy) {
  Ask(CTS_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_T{.nPosX3 = posx, .nPosY4 = posy, .nNum5 = 3});
}

void DragonTamerManager::GetRankForDragonRst(Body body) {
  using Reply = STC_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_T;
  auto [reply, rows] = DataConvert::DecodeRows<Reply, WorldBossCityRankGuild>(body);
  if (reply.nRst1 != 0) return;
  DragonRankList = std::move(rows);
  if (auto* window = engine::FindFirst<DragonInfoWin>()) window->InitialRankData();
}

void DragonTamerManager::GetRankForAllianceMember(uint32_t posx, uint32_t posy) {
  Ask(CTS_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER_T{.nPosX3 = posx, .nPosY4 = posy});
}

void DragonTamerManager::GetRankForAllianceMemberRst(Body body) {
  using Reply = STC_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER_T;
  auto [reply, rows] = DataConvert::DecodeRows<Reply, WorldBossCityRankGuildMember>(body);
  if (reply.nRst1 != 0) return;
  AllianceMemberRankList = std::move(rows);
  if (auto* window = engine::FindFirst<DragonAllianceRecordWin>()) window->InitialData();
}

void DragonTamerManager::HatchDragonEgg(uint32_t excel_id, uint32_t num) {
  Request(CTS_GAMECMD_USE_ITEM_ARMY_WITH_COST_T{.nExcelID3 = excel_id, .nNum4 = num});
}

void DragonTamerManager::HatchDragonEggRst(Body body) {
  const auto [reply, cost] =
      DataConvert::DecodeRows<STC_GAMECMD_USE_ITEM_ARMY_WITH_COST_T, ItemUnit>(body);
  if (reply.nRst1 != 0) return;
  ItemsManager::instance().SubItem(reply.nExcelID2, reply.nNum3);
  ItemsManager::instance().SubItemArray(cost);
  Dismiss<UseDragonEggWin>();
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();  // no push reports the new dragon
  PelmCmn::ShowPromptWindow(false, PelmCmn::GetWarnErrTipFromMB(MB_TEXT::HATCH_SUCCESS));
}
