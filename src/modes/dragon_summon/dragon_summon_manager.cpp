#include "modes/dragon_summon/dragon_summon_manager.h"

#include "config/tips.h"
#include "modes/dragon_summon/dragon_donation_record_win.h"
#include "modes/dragon_summon/dragon_info_summon_win.h"
#include "modes/dragon_summon/dragon_summon_donate_win.h"
#include "net/request.h"
#include "shell/windows/again.h"
#include "shell/windows/notices.h"
#include "world/tile_cache.h"

DragonSummonManager::DragonSummonManager() : RankedEventManager(kDragonSummonMessages) {
  takes_short_pages_ = true;
  unranked_shows_score_ = false;
}

void DragonSummonManager::GetEventAndDragonStatus() {
  GetStatus();
  GetDragonStatus();
}

void DragonSummonManager::GetDragonStatus() { Ask(CTS_GAMECMD_CALL_BOSS_GET_GUILD_STATUS_T{}); }

void DragonSummonManager::GetDragonStatusRst(Body body) {
  const uint8_t stood = status.bIsBossGen9;
  status = DataConvert::ByteToStruct<STC_GAMECMD_CALL_BOSS_GET_GUILD_STATUS_T>(body);
  // No push tells the map that the dragon has come or gone.
  if (status.bIsBossGen9 != stood) TiledStorgeCacheData::instance().GPSRefreshAllUnit();
}

void DragonSummonManager::DonateResource(uint32_t res_type, uint32_t num) {
  Request(CTS_GAMECMD_CALL_BOSS_DONATE_T{.nResType3 = res_type, .nResNum4 = num});
}

// The server reports the remaining stock of the resource in another message.
void DragonSummonManager::DonateResourceRst(Body body) {
  using Reply = STC_GAMECMD_CALL_BOSS_DONATE_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::BOSS_NOT_DEAD || reply.nRst1 == Reply::DONATION_FULL) {
    WarnWithTip(MB_TEXT::DRAGON_BEEN_SUMMONED);
    return GetDragonStatus();
  }
  if (reply.nRst1 != Reply::RST_OK) return GetEventAndDragonStatus();

  Dismiss<DragonSummonDonateWin>();
  score = reply.nScore3;
  if (reply.bIsBossGen2 == 1) return GetDragonStatus();
  status.nMaxResNum7 = reply.nMaxResNum5;
  status.nCurResNum8 = reply.nCurResNum4;
}

void DragonSummonManager::GetDragonDonationRecord() {
  Ask(CTS_GAMECMD_CALL_BOSS_GET_DONATION_RANK_T{});
}

void DragonSummonManager::GetDragonDonationRecordRst(Body body) {
  using Reply = STC_GAMECMD_CALL_BOSS_GET_DONATION_RANK_T;
  auto [reply, rows] = DataConvert::DecodeRows<Reply, CallBossDonationRank>(body);
  if (reply.nRst1 != 0) return;
  DragonDonationList = std::move(rows);
  OpenWindow<DragonDonationRecordWin>().InitialData();
}

void DragonSummonManager::GetDragonInfo(uint32_t posx, uint32_t posy) {
  Ask(CTS_GAMECMD_CALL_BOSS_GET_CITY_T{.nPosX3 = posx, .nPosY4 = posy});
}

void DragonSummonManager::GetDragonInfoRst(Body body) {
  const auto reply = DataConvert::Take<STC_GAMECMD_CALL_BOSS_GET_CITY_T>(body);
  if (reply.nRst1 != 0) {  // the dragon is gone
    Dismiss<DragonInfoSummonWin>();
    return TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  }
  const auto info = DataConvert::Take<CallBossCityDetail>(body);
  OpenInPlace<DragonInfoSummonWin>().InitialData(info);
  GetRankForDragon(info.nPosX3, info.nPosY4, 0, item_num_max);
}

void DragonSummonManager::GetRankForDragon(uint32_t posx, uint32_t posy, uint32_t page,
                                           uint32_t page_size) {
  Ask(CTS_GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER_T{.nPosX3 = posx,
                                                   .nPosY4 = posy,
                                                   .nPage5 = dragon_record_page.Ask(page),
                                                   .nPageSize6 = page_size});
}

void DragonSummonManager::GetRankForDragonRst(Body body) {
  using Reply = STC_GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER_T;
  auto [reply, rows] = DataConvert::DecodeRows<Reply, CallBossCityRankPlayer>(body);
  if (reply.nRst1 != 0) return;
  DragonRankList = std::move(rows);
  dragon_record_total_num = reply.nTotalNum2;
  dragon_record_page.Confirm(dragon_record_total_num);
  if (auto* window = engine::FindFirst<DragonInfoSummonWin>()) window->InitialRankData();
}
