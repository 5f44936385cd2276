#include "march/march_manager.h"

#include <algorithm>

#include "city/speed_up/accelerate_win.h"
#include "config/find.h"
#include "engine/platform/clock.h"
#include "items/use_item_win.h"
#include "march/deploy/soldier_deploy_win.h"
#include "net/codec.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_record.h"
#include "shell/windows/loading_manager.h"
#include "world/tile_cache.h"

void MarchManager::Start() {
  GetAtkWarSituation();
  GetDefWarSituation();
  GetCollectSituation();
  GetSentAssistSituation();
  GetReceiveAssistSituation();
  GetSiegeSituation();
  GetBesiegedSitutation();
  show_siege_ainim = show_defense_ainim = show_assist_ainim = true;
}

void MarchManager::AddEnergyWin() { OpenWindow<UseItemWin>().InitialEnergyData(); }

// ---- the player's marches

void MarchManager::GetAtkWarSituation() { Send(CTS_GAMECMD_GET_ATTACK_MARCH_STATUS_T{}); }

void MarchManager::GetAtkWarSituationRst(Body body) {
  const auto [head, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_ATTACK_MARCH_STATUS_T, AttackMarchStatus>(body);
  ForgetOldPlaces();
  if (head.nRst1 == 0) {
    MarchMap.clear();
    for (const AttackMarchStatus& row : rows) {
      MarchMap[row.nEventID1] = {row, EndAfter(row.nMarchTime4)};
    }
    // A march keeps its id when it turns back, so a late tap in the speed-up window would pay for
    // the whole way home.
    if (speed_up_.window && Find(MarchMap, speed_up_.event).nMarchType3 != speed_up_.leg) {
      speed_up_.window->DismissPanel();
    }
  }
  if (std::exchange(refresh_march_ui, false)) {
    Dismiss<SoldierDeployWin>();
    LoadingManager::instance().HideLoading();
  }
  RefreshMarchWarn();
}

void MarchManager::SpeedUp(const Running<AttackMarchStatus>& march) {
  auto& window = OpenWindow<AccelerateWin>();
  speed_up_ = {window, march.nEventID1, march.nMarchType3};
  window.InitialData(march.end, march.nTotalTime5, march.nEventID1, te_type_combat);
}

void MarchManager::MarchAccRst(uint64_t event_id, uint32_t seconds) {
  if (MarchMap.contains(event_id)) MarchMap[event_id].end -= seconds;
}

void MarchManager::AutoRecallNotify(Body) { GetAtkWarSituation(); }

uint32_t MarchManager::CountMarches(uint32_t combat_type) const {
  return static_cast<uint32_t>(std::ranges::count_if(
      MarchMap, [=](const auto& each) { return each.second.nCombatType2 == combat_type; }));
}

// ---- marches on the player

void MarchManager::GetDefWarSituation() { Send(CTS_GAMECMD_GET_DEFEND_MARCH_STATUS_T{}); }

void MarchManager::GetDefWarSituationRst(Body body) {
  const auto [head, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_DEFEND_MARCH_STATUS_T, DefendMarchStatus>(body);
  if (head.nRst1 == 0) {
    const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
    DefList.clear();
    for (const DefendMarchStatus& row : rows) {
      const bool ally = player.AllianceID != 0 && row.nGuildID14 == player.AllianceID;
      if (ally || DataConvert::BytesToStr(row.szName11) == player.CharName) continue;
      DefList.push_back({row, EndAfter(row.nMarchTime4)});
    }
  }
  RefreshDefenseWarn();
}

void MarchManager::PVPAttackNotify(Body) {
  GetDefWarSituation();
  show_defense_ainim = true;
}

void MarchManager::RecallArmyNotify(Body body) {
  const auto recalled = DataConvert::ByteToStruct<STC_GAMECMD_RECALL_ARMY_NOTIFY_T>(body);
  if (recalled.nCombatType2 != combat_type_assist_defender) return GetDefWarSituation();
  GetReceiveAssistSituation();
}

// ---- collections

void MarchManager::GetCollectSituation() { Send(CTS_GAMECMD_GET_COLLECT_MARCH_STATUS_T{}); }

void MarchManager::GetCollectSituationRst(Body body) {
  const auto [head, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_COLLECT_MARCH_STATUS_T, CollectMarchStatus>(body);
  ForgetOldPlaces();
  if (head.nRst1 != 0) return;
  const int64_t now = engine::UnixNow();
  CollectMap.clear();
  for (const CollectMarchStatus& row : rows) {
    const uint32_t passed = row.nTotalTime7 - std::min(row.nTotalTime7, row.nLeftTime6);
    CollectMap[row.nEventID1] = {{row, now + row.nLeftTime6}, now - passed % 60};
    if (row.nCombatType11 == combat_type_worldres) {
      TiledStorgeCacheData::instance().RefreshWorldRes(row.nPosX4, row.nPosY5, 1);
    } else if (row.nCombatType11 == combat_type_diamond_ore) {
      TiledStorgeCacheData::instance().RefreshOtherTileOccupy(row.nPosX4, row.nPosY5, 1);
    }
  }
  RefreshMarchWarn();
}

// The troops are a march again, and anyone who was marching on them has lost the target.
void MarchManager::CollectionEnded(uint64_t event_id) {
  MovedOn(CollectMap, event_id);
  GetAtkWarSituation();
  GetDefWarSituation();
}

void MarchManager::CrystalFinishCollectReturn(Body body) {
  using Push = STC_GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE_AUTO_RECALL_T;
  const auto push = DataConvert::ByteToStruct<Push>(body);
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  CollectionEnded(push.nEventID1);
}

uint64_t MarchManager::GetCollectEvent(uint32_t x, uint32_t y) const {
  for (const auto& [event, collection] : CollectMap) {
    if (collection.nPosX4 == x && collection.nPosY5 == y) return event;
  }
  return 0;
}
