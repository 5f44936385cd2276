// Troops that are out: who they are, and calling them home.
#include "config/tips.h"
#include "march/defense/defense_warn_win.h"
#include "march/march_manager.h"
#include "march/overview/march_detail_win.h"
#include "net/codec.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/windows/notices.h"
#include "world/tile_cache.h"

// ---- who they are

void MarchManager::ReqMarchArmyInfo(uint64_t event_id) {
  Ask(CTS_GAMECMD_GET_ARMY_DEPLOY_IN_MARCH_T{.nEventID3 = event_id});
}

void MarchManager::ReqMarchArmyInfoRst(Body body) {
  const auto [head, army] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_ARMY_DEPLOY_IN_MARCH_T, ArmyDeploy>(body);
  if (head.nRst1 != 0) return;
  auto& window = OpenWindow<MarchDetailWin>();
  window.InitialData(army);
  window.now_event_id = head.nEventID2;
}

void MarchManager::ReqCollectArmyInfo(uint32_t x, uint32_t y, uint32_t combat_type) {
  Ask(CTS_GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT_T{
      .nPosX3 = x, .nPosY4 = y, .nCombatType5 = combat_type});
}

void MarchManager::ReqCollectArmyInfoRst(Body body) {
  const auto [head, army] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT_T, ArmyDeploy>(body);
  if (head.nRst1 != 0) return;
  auto& window = OpenWindow<MarchDetailWin>();
  window.InitialData(army);
  window.now_collect_id = GetCollectEvent(head.nPosX2, head.nPosY3);
}

void MarchManager::GetEnemyTroops(uint64_t event_id) {
  Ask(CTS_GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH_T{.nEventID3 = event_id});
}

void MarchManager::GetEnemyTroopsRst(Body body) {
  const auto head = DataConvert::Take<STC_GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH_T>(body);
  if (head.nRst1 != 0) return;
  const auto army = DataConvert::TakeRows<ArmyDeploy>(body, std::max(head.nNum3, 0));  // -1: none
  OpenWindow<EnemyTroopWin>().InitialData(army);
}

// ---- calling them home

void MarchManager::RecallMarchTroops(uint64_t event_id) {
  Request(CTS_GAMECMD_RECALL_ARMY_T{.nEventID3 = event_id});
}

void MarchManager::RecallMarchTroopsRst(Body body) {
  using Reply = STC_GAMECMD_RECALL_ARMY_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  ShowTip(reply.nRst1, {{Reply::RST_DIAMOND_NOT_ENOUGH, MB_TEXT::DIAMOND_NOT_ENOUGH}});
  if (reply.nRst1 != 0) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond4);
  Dismiss<MarchDetailWin>();
  GetAtkWarSituation();
}

void MarchManager::RecallCollectArmy(uint32_t x, uint32_t y) {
  Request(CTS_GAMECMD_RECALL_ARMY_COLLECT_T{.nPosX3 = x, .nPosY4 = y});
}

// A refusal means that the server has no such collection, so the row is removed all the same.
void MarchManager::RecallCollectArmyRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_RECALL_ARMY_COLLECT_T>(body);
  TiledStorgeCacheData::instance().RefreshWorldRes(reply.PosX2, reply.PosY3, 0);
  CollectionEnded(reply.nEventID4);
  if (reply.nRst1 == 0) PromptWithTip(MB_TEXT::MARCH_BEGIN_RETURN);
}

void MarchManager::RecallCrystalCollectArmy(uint32_t x, uint32_t y) {
  Request(CTS_GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE_T{.nPosX3 = x, .nPosY4 = y});
}

void MarchManager::RecallCrystalCollectArmyRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE_T>(body);
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  CollectionEnded(reply.nEventID4);
  if (reply.nRst1 == 0) PromptWithTip(MB_TEXT::MARCH_BEGIN_RETURN);
}
