// The cities that the player occupies, the occupier of the player's own city, and the two ways to
// free a city.
#include "army/soldier_manager.h"
#include "config/tips.h"
#include "march/deploy/soldier_deploy_win.h"
#include "march/march_manager.h"
#include "march/overview/march_detail_win.h"
#include "march/siege/besieged_warn_win.h"
#include "march/siege/pop_siege_warn_win.h"
#include "march/siege/siege_detail_win.h"
#include "net/codec.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_record.h"
#include "protocol/siege.h"
#include "replay/battle_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "world/tile_cache.h"

// ---- occupying a city

void MarchManager::GetSiegeSituation() { Send(CTS_GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY_T{}); }

void MarchManager::GetSiegeSituationRst(Body body) {
  const auto [head, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY_T, SelfOccupy>(body);
  ForgetOldPlaces();
  if (head.nRst1 == 0) {
    siege_time_unit = head.nProduceTimeUnit2;
    SiegeMap.clear();
    for (const SelfOccupy& row : rows) {
      SiegeMap[row.nCharID1] = {row, EndAfter(row.nLeftTime11)};
      TiledStorgeCacheData::instance().RefreshSiegeCity(row.nPosX4, row.nPosY5, 1);
    }
  }
  RefreshMarchWarn();
}

void MarchManager::EndOccupation(uint64_t char_id) {
  const auto siege = SiegeMap.extract(char_id);
  if (siege.empty()) return;
  TiledStorgeCacheData::instance().RefreshSiegeCity(siege.mapped().nPosX4, siege.mapped().nPosY5,
                                                    0);
}

void MarchManager::OccupiersReturn(uint64_t char_id) {
  EndOccupation(char_id);
  GetAtkWarSituation();
  GetDefWarSituation();
  PromptWithTip(MB_TEXT::MARCH_BEGIN_RETURN);
}

void MarchManager::RecallSiegeArmy(uint64_t char_id) {
  Request(CTS_GAMECMD_CITY_OCCUPY_RECALL_ARMY_T{.nObjID3 = char_id});
}

void MarchManager::RecallSiegeArmyRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CITY_OCCUPY_RECALL_ARMY_T>(body);
  if (reply.nRst1 == 0) OccupiersReturn(reply.nObjID2);
}

void MarchManager::SiegeArmyAutoBack(Body body) {
  OccupiersReturn(
      DataConvert::ByteToStruct<STC_GAMECMD_CITY_OCCUPY_ARMY_AUTO_RECALL_T>(body).nObjID1);
}

void MarchManager::ReqSiegeArmyInfo(uint64_t char_id, bool self) {
  Ask(CTS_GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY_T{.nObjID3 = char_id});
  self_siege_deploy = self;
}

void MarchManager::ReqSiegeArmyInfoRst(Body body) {
  const auto [head, army] =
      DataConvert::DecodeRows<STC_GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY_T, ArmyDeploy>(body);
  if (head.nRst1 != 0) return;
  if (self_siege_deploy) return OpenWindow<SiegeDetailWin>().InitialData(army);
  MarchDetailWin::combat_type = combat_type_occupy;
  MarchDetailWin::march_type = 0;
  OpenWindow<MarchDetailWin>().InitialData(army);
}

// ---- being occupied

void MarchManager::MarkOwnCity(bool burning) {
  const auto& player = CommonData::player_online_info;
  TiledStorgeCacheData::instance().RefreshSiegeCity(player.PosX, player.PosY, burning);
}

void MarchManager::GetBesiegedSitutation() {
  Send(CTS_GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS_T{});
}

void MarchManager::GetBesiegedSitutationRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS_T>(body);
  if (reply.nRst1 == 0) {
    // Somebody else has freed the city: the buttons of these windows would no longer do anything.
    if (Besieged_Info.EnemyID != 0 && reply.nOccupierID2 == 0) {
      Dismiss<AssistCounterSiegeWin, BesiegedWarnWin, PopSiegeWarnWin>();
      SoldierDeployWin::CallOff(combat_type_counter);
    }
    Besieged_Info = {.EnemyID = reply.nOccupierID2,
                     .EnemyName = DataConvert::BytesToStr(reply.szName4),
                     .PosX = reply.nPosX5,
                     .PosY = reply.nPosY6,
                     .ArmyForce = reply.nArmyForce7,
                     .GuildName = DataConvert::BytesToStr(reply.szGuildName9),
                     .LeaveTime = EndAfter(reply.LeftTime10)};
    MarkOwnCity(reply.nOccupierID2 != 0);
  }
  RefreshDefenseWarn();
}

void MarchManager::RecallSiegeNotify(Body) {
  GetBesiegedSitutation();
  MarkOwnCity(false);
}

void MarchManager::OpenBesiegedWarnWin() {
  StopThrobbing(*siege_anim, show_siege_ainim);
  BesiegedWarnWin::OpenWindow();
}

// ---- striking back. There is no march: the waiting ends with the battle.

void MarchManager::CounterSiege(uint32_t assist_id, uint64_t assist_char_id,
                                const Troops& army_array) {
  now_march_soldier = army_array;
  const Bytes rows = DataConvert::StructArrayToByte(army_array);
  Send(CTS_GAMECMD_START_COMBAT_COUNTER_T{.nID3 = assist_id,
                                          .nAssistID4 = assist_char_id,
                                          .nSize5 = static_cast<int32_t>(rows.size()),
                                          .ArmyData6 = rows});
  LoadingManager::instance().AwaitResult();
}

void MarchManager::CounterSiegeRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_START_COMBAT_COUNTER_T>(body).nRst1 == 0) return;
  LoadingManager::instance().HideLoading();
  SayNoTroopsSent();
}

void MarchManager::CounterSiegeCombatLog(Body body) {
  const auto head = DataConvert::Take<STC_GAMECMD_COMBAT_RESULT_COUNTER_T>(body);
  LoadingManager::instance().HideLoading();
  if (head.nNoCombatReason1 == head.reason_none) {
    BattleManager::LaunchCounterSiegeBattleWin(CombatDataConvert(body));
    if (head.nAssistID2 != 0) GetReceiveAssistSituation();
  }
  SoldierManager::instance().UploadArmyShadow();
}

void MarchManager::CounterSiegeSuccessNotify(Body body) {
  EndOccupation(
      DataConvert::ByteToStruct<STC_GAMECMD_COMBAT_NOTIFY_COUNTER_OCCUPIER_T>(body).nObjID1);
  GetDefWarSituation();
  SoldierManager::instance().UploadArmyShadow();
}

void MarchManager::AssistCounterSiegeBack(Body) {
  GetSentAssistSituation();
  SoldierManager::instance().UploadArmyShadow();
}

// ---- rescues

void MarchManager::RescueMarchResult(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_COMBAT_RESULT_RESCUE_T>(body);
  Arrived(push.nEventID1);
  if (push.nCombatResult2 == combat_result_win) {
    PromptWithTip(MB_TEXT::WON_BATTLE_RETURN);
    TiledStorgeCacheData::instance().GPSRefreshAllUnit();  // the city no longer burns
  } else if (push.nCombatResult2 != combat_result_none) {
    PromptWithTip(MB_TEXT::MARCH_LOSE_RETURN_CITY);
  }
  GetAtkWarSituation();
  SoldierManager::instance().UploadArmyShadow();
}

void MarchManager::RescueNotifyCity(Body) { GetReceiveAssistSituation(); }
void MarchManager::RescueNotifyBesieger(Body) { GetDefWarSituation(); }

void MarchManager::RescueBattleNotifyCity(Body) {
  MarkOwnCity(false);
  GetBesiegedSitutation();
  GetReceiveAssistSituation();
}

void MarchManager::RescueSiegeSuccessNotify(Body) {
  GetSiegeSituation();
  GetDefWarSituation();
  PromptWithTip(MB_TEXT::MARCH_LOSE_RETURN_CITY);
}
