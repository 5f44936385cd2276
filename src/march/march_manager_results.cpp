// The outcome of attacks, for the attacker and for the attacked, and the troops' return.
#include "army/soldier_manager.h"
#include "config/tips.h"
#include "march/defense/defense_manager.h"
#include "march/march_manager.h"
#include "net/codec.h"
#include "player/player_record.h"
#include "protocol/attacks.h"
#include "protocol/siege.h"
#include "shell/windows/notices.h"
#include "world/tile_cache.h"

namespace {

int32_t ResultTip(uint32_t result, int32_t if_won) {
  if (result == combat_result_win) return if_won;
  return result == combat_result_none ? MB_TEXT::TROOPS_BACK_CITY : MB_TEXT::MARCH_LOSE_RETURN_CITY;
}

bool CameToOccupy(uint32_t type) {
  return type == combat_type_occupy || type == combat_type_occupy_assist_defender ||
         type == combat_type_occupy_occupier;
}
bool MetReinforcement(uint32_t type) {
  return type == combat_type_pvp_assist_defender || type == combat_type_occupy_assist_defender ||
         type == combat_type_counter_assist_defender;
}
bool MetOccupier(uint32_t type) {
  return type == combat_type_pvp_occupier || type == combat_type_occupy_occupier;
}

}  // namespace

void MarchManager::ForgetMarch(uint64_t event_id) {
  MarchMap.erase(event_id);
  RefreshMarchWarn();
}

// The march may already be on its way home, for which a late tap in the speed-up window would pay.
void MarchManager::Arrived(uint64_t event_id) {
  if (speed_up_.window && speed_up_.event == event_id) speed_up_.window->DismissPanel();
  MovedOn(MarchMap, event_id);
}

void MarchManager::ForgetOldPlaces() {
  for (const auto& forget : std::exchange(moved_on_, {})) forget();
}

void MarchManager::PvpMarchResult(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_COMBAT_RESULT_PVP_T>(body);
  const uint64_t player = CommonData::player_online_info.AccountID;
  const uint32_t type = push.nCombatType7;
  const bool won = push.nCombatResult2 == combat_result_win;
  if (push.nAttackerID4 == player) {
    if (won && CameToOccupy(type)) GetSiegeSituation();
    PromptWithTip(ResultTip(push.nCombatResult2, CameToOccupy(type) ? MB_TEXT::BESIEGED_OK_LOOT
                                                                    : MB_TEXT::WON_BATTLE_RETURN));
  } else if (push.nObjID6 == player) {
    if (won) {
      if (MetReinforcement(type) || CameToOccupy(type)) show_siege_ainim = true;
      if (MetReinforcement(type)) GetReceiveAssistSituation();
      if (MetOccupier(type) || type == combat_type_occupy) GetBesiegedSitutation();
      if (type == combat_type_occupy) MarkOwnCity(true);
    }
    DefenseManager::instance().GetDefenseData(false);
  } else if (push.nDefenderID5 == player && won) {
    if (MetReinforcement(type)) GetSentAssistSituation();
    if (MetOccupier(type)) GetSiegeSituation();
  }
  Arrived(push.nEventID1);
  GetAtkWarSituation();
  GetDefWarSituation();
  SoldierManager::instance().UploadArmyShadow();
}

void MarchManager::BesiegeMarchResult(Body body) {
  DataConvert::Take<STC_GAMECMD_COMBAT_RESULT_COUNTER_T>(body);
  GetDefWarSituation();
  SoldierManager::instance().UploadArmyShadow();
}

void MarchManager::ResMarchResult(Body body) { SiteResult(body, false); }
void MarchManager::CrystalMineMarchResult(Body body) { SiteResult(body, true); }

// Both messages have the same fields. If the player isn't the attacker, the player held the place.
void MarchManager::SiteResult(Body body, bool mine) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_COMBAT_RESULT_WORLDRES_T>(body);
  const bool won = push.nCombatResult2 == combat_result_win;
  Arrived(push.nEventID1);
  won ? GetCollectSituation() : GetAtkWarSituation();
  if (push.nAttackerID4 == CommonData::player_online_info.AccountID) {
    PromptWithTip(ResultTip(push.nCombatResult2,
                            mine ? MB_TEXT::START_COLLECT_CRYSTAL : MB_TEXT::MARCH_BEGIN_COLLECT));
  } else if (won && mine) {
    TiledStorgeCacheData::instance().RefreshOtherTileOccupy(push.nPosX5, push.nPosY6, 0);
  } else if (won) {
    TiledStorgeCacheData::instance().RefreshWorldRes(push.nPosX5, push.nPosY6, 0);
  }
  GetDefWarSituation();
  SoldierManager::instance().UploadArmyShadow();
}

// The dragons' results have the same shape and the same consequences.
void MarchManager::HolyCityMarchResult(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_COMBAT_RESULT_CUP_WAR_T>(body);
  PromptWithTip(ResultTip(push.nCombatResult2, MB_TEXT::WON_BATTLE_RETURN));
  Arrived(push.nEventID1);
  if (push.nCombatResult2 == combat_result_win)
    TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  GetAtkWarSituation();
  SoldierManager::instance().UploadArmyShadow();
}

// Except for returns from a city, the message holds only the event.
void MarchManager::MarchReturned(Body body) {
  ForgetMarch(DataConvert::ByteToStruct<STC_GAMECMD_MARCH_BACK_WORLDRES_T>(body).nEventID1);
  PromptWithTip(MB_TEXT::MARCH_RETURN_CITY);
}

void MarchManager::PvpMarchReturnCity(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_MARCH_BACK_PVP_T>(body);
  ForgetMarch(push.nEventID1);
  if (push.nAttackerID2 == CommonData::player_online_info.AccountID)
    PromptWithTip(MB_TEXT::MARCH_RETURN_CITY);
}
