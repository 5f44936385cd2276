// What follows each kind of battle.
#include "config/tables/guild_tables.h"
#include "config/tips.h"
#include "march/march_manager.h"
#include "march/siege/besieged_warn_win.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/arena_result_win.h"
#include "modes/campaign/vp_battle_log_win.h"
#include "modes/campaign/vp_manager.h"
#include "modes/caves/alliance_cave_npc_win.h"
#include "modes/caves/alliance_crystal_manager.h"
#include "modes/guild_instance/gi_battle_log_win.h"
#include "modes/guild_instance/guild_instance_manager.h"
#include "player/player_record.h"
#include "replay/battle_log_win.h"
#include "replay/battle_manager.h"
#include "replay/battle_result_lose.h"
#include "shell/windows/banners.h"

namespace BattleManager {
namespace {

void ShowVPResult(const CombatData& battle, uint32_t star) {
  if (!CheckBattleRst(battle)) {
    BattleResultLose::OpenWindow().ShowLosses(battle);
    return;
  }
  VPBattleLogWin::OpenWindow().InitialByCombatData(battle, star);
  VPManager::instance().RefreshVpStageData();
}

void ShowGIResult(const CombatData& battle, uint32_t stage) {
  if (CheckBattleRst(battle)) {
    OpenWindow<GIBattleLogWin>().InitialData(PelmCmn::GetGuildInstanceInfo(stage).Dev);
  } else {
    BattleResultLose::OpenWindow().ShowLosses(battle);
  }
  GuildInstanceManager::instance().GetInstanceInfo(false);
}

void ShowArenaResult(const CombatData& battle) {
  if (CheckBattleRst(battle)) {
    OpenWindow<ArenaWonWin>().InitialByCombatData(battle);
    ArenaManager::instance().GetChallengeData();
  } else {
    OpenWindow<ArenaLoseWin>().InitialByCombatData(battle);
  }
}

void ShowAllianceCrystalResult(const CombatData& battle) {
  const bool won = CheckBattleRst(battle);
  if (won) AllianceCrystalManager::instance().GetCrystalCave(false);
  Dismiss<AllianceCaveNPCWin>();
  PelmCmn::OpenBattleResult(battle, "");
  PelmCmn::ShowBattleResultWin(won);
}

void ShowCounterSiegeResult(const CombatData& battle) {
  const bool won = CheckAttakerBattleRst(battle);
  if (won) MarchManager::instance().GetBesiegedSitutation();
  const auto title = won ? MB_TEXT::COUNTER_BESIEGER_WON : MB_TEXT::COUNTER_BESIEGER_LOST;
  PelmCmn::OpenBattleResult(battle,
                            PelmCmn::FormatTip(title, engine::EscapeMarkup(battle.DefenderName)));
  PelmCmn::ShowBattleResultWin(won);
  if (!won) return;
  Dismiss<AssistCounterSiegeWin, BesiegedWarnWin>();
}

void ShowBTResult(const CombatData& battle) {
  PelmCmn::ShowBattleResultWin(CheckAttakerBattleRst(battle));
}

void NewBieBattleResult(const CombatData&) {
  PelmCmn::SendMessage("NewbieGuideWin", "OnBattleEnd");
}

// Every kind of troops, a machine and both ships: all that a new player can look forward to.
CombatData NewBieBattle() {
  CombatData battle;
  battle.nRand = 1;
  battle.bAttackerFirst = 1;
  battle.AttackerLevel = battle.DefenderLevel = 1;
  battle.AttackerHeadID = CommonData::player_online_info.nHeadID;
  battle.AttackerName = CommonData::player_online_info.CharName;
  battle.DefenderHeadID = 3;
  battle.DefenderName = "Savage";
  battle.AttackerFleetMissileAtk = battle.DefenderFleetArtilleryAtk = 100;
  battle.AttackerFleetMissileRate = battle.DefenderFleetArtilleryRate = 1;
  battle.AttackerFleetMissileOpen = battle.DefenderFleetArtilleryOpen = true;
  battle.fAttackerCrit = battle.fDefenderCrit = .5f;
  auto& own = battle.AttackArmyArray.emplace();
  auto& enemy = battle.DefenderArmyArray.emplace();
  for (uint32_t i = 0; i < 6; ++i) {
    own.push_back({.nRow1 = i / 3,
                   .nCol2 = i % 3,
                   .nExcelID3 = i % 4 + 1,
                   .nLevel4 = 4,
                   .fAtk5 = 5,
                   .fDef6 = 10,
                   .nNum7 = 50});
    enemy.push_back({.nRow1 = i / 3,
                     .nCol2 = i % 3,
                     .nExcelID3 = (i + 1) % 4 + 1,
                     .nLevel4 = 2,
                     .fAtk5 = 2,
                     .fDef6 = 10,
                     .nNum7 = 100});
  }
  own[4] = {.nRow1 = 1,
            .nCol2 = 1,
            .nExcelID3 = CATAPULT,
            .nLevel4 = 110,  // a machine
            .fAtk5 = 20,
            .fDef6 = 50,
            .nNum7 = 50};
  return battle;
}

}  // namespace

void LaunchNormalBattleWin(const CombatData& combat_data) {
  LaunchReportedBattleWin(combat_data, CheckBattleRst(combat_data));
}

void LaunchReportedBattleWin(const CombatData& combat_data, bool won) {
  Launch(combat_data, [won](const CombatData&) {
    if (!won) BattleResultLose::OpenWindow();
  });
}

void LaunchChatlBattleWin(const CombatData& combat_data) { Launch(combat_data, {}); }

void LaunchVPBattleWin(const CombatData& combat_data, uint32_t star) {
  if (Launch(combat_data, [star](const CombatData& battle) { ShowVPResult(battle, star); })) return;
  VPManager::instance().RefreshVpStageData();  // the battle was fought all the same
}

void LaunchGIBattleWin(const CombatData& combat_data, uint32_t stage) {
  if (Launch(combat_data, [stage](const CombatData& battle) { ShowGIResult(battle, stage); }))
    return;
  GuildInstanceManager::instance().GetInstanceInfo(false);  // the battle was fought all the same
}

void LaunchArenaBattleWin(const CombatData& combat_data) { Launch(combat_data, ShowArenaResult); }

bool LaunchAllianceCrystalBattleWin(const CombatData& combat_data) {
  return Launch(combat_data, ShowAllianceCrystalResult);
}

void LaunchCounterSiegeBattleWin(const CombatData& combat_data) {
  Launch(combat_data, ShowCounterSiegeResult);
}

void LaunchBTBattleWin(const CombatData& combat_data) { Launch(combat_data, ShowBTResult); }

void LaunchNewBieBattle() { Launch(NewBieBattle(), NewBieBattleResult); }

}  // namespace BattleManager
