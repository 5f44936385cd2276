#include "march/march_feature.h"

#include "city/speed_up/accelerate_manager.h"
#include "city/view/running_work.h"
#include "config/find.h"
#include "engine/scene/register.h"
#include "march/defense/city_wall_win.h"
#include "march/defense/defense_manager.h"
#include "march/defense/defense_warn_win.h"
#include "march/deploy/bt_level_troop_win.h"
#include "march/deploy/soldier_deploy_win.h"
#include "march/formation/army_formation_win.h"
#include "march/formation/select_soldier_win.h"
#include "march/overview/army_info_win.h"
#include "march/overview/march_detail_win.h"
#include "net/game_logic.h"

static void AddMarches(std::vector<RunningWork::Work>& work) {
  for (const auto& [event, march] : MarchManager::instance().MarchMap) {
    work.push_back({MarchIcon(march), MarchTarget(march), march.end, march.nTotalTime5,
                    [] { OpenWindow<ArmyInfoWin>().situation_tab->Set(true); }});
  }
}

void AddMarchFeature() {
  using engine::Register;
  Register<MarchManager>("MarchManager");
  Register<TroopCell>("TroopCell");
  Register<TroopCells>("TroopCells");
  Register<GuildInstanceArmyItem>("GuildInstanceArmyItem");
  Register<EnemyCells>("EnemyCells");
  Register<FormationEditor>("FormationEditor");
  Register<SoldierPositionItem>("SoldierPositionItem");
  Register<SelectSoldierWin>("SelectSoldierWin");
  Register<SelectSoldierItem>("SelectSoldierItem");
  Register<ArmyFormationWin>("ArmyFormationWin");
  Register<CommandPanel>("CommandPanel");
  Register<SituationPanel>("SituationPanel");
  Register<MarchSituationItem>("MarchSituationItem");
  Register<TreatPanel>("TreatPanel");
  Register<TreatSoldierItem>("TreatSoldierItem");
  Register<SoldierDeployWin>("SoldierDeployWin");
  Register<SoldierDeployPanel>("SoldierDeployPanel");
  Register<FactRow>("FactRow");
  Register<BTLevelTroopWin>("BTLevelTroopWin");
  Register<ArmyInfoWin>("ArmyInfoWin");
  Register<ArmyInfoItem>("ArmyInfoItem");
  Register<CityDefensePanel>("CityDefensePanel");
  Register<CityWallWin>("CityWallWin");
  Register<MarchDetailWin>("MarchDetailWin");
  Register<DefenseWarnWin>("DefenseWarnWin");
  Register<DefenseWarnItem>("DefenseWarnItem");
  Register<EnemyTroopWin>("EnemyTroopWin");

  OnReply<&MarchManager::GetAtkWarSituationRst>(GAMECMD_GET_ATTACK_MARCH_STATUS);
  OnReply<&MarchManager::GetDefWarSituationRst>(GAMECMD_GET_DEFEND_MARCH_STATUS);
  OnReply<&MarchManager::GetCollectSituationRst>(GAMECMD_GET_COLLECT_MARCH_STATUS);
  OnReply<&MarchManager::ReqMarchArmyInfoRst>(GAMECMD_GET_ARMY_DEPLOY_IN_MARCH);
  OnReply<&MarchManager::ReqCollectArmyInfoRst>(GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT);
  OnReply<&MarchManager::GetEnemyTroopsRst>(GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH);
  OnReply<&MarchManager::RecallMarchTroopsRst>(GAMECMD_RECALL_ARMY);
  OnReply<&MarchManager::RecallCollectArmyRst>(GAMECMD_RECALL_ARMY_COLLECT);
  OnReply<&MarchManager::RecallCrystalCollectArmyRst>(GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE);
  OnReply<&MarchManager::RecallArmyNotify>(GAMECMD_RECALL_ARMY_NOTIFY);
  OnReply<&MarchManager::AutoRecallNotify>(GAMECMD_AUTO_RECALL_ARMY_NOTIFY);
  OnReply<&MarchManager::PVPAttackNotify>(GAMECMD_COMBAT_NOTIFY_PVP);
  OnReply<&MarchManager::WorldResAttackNotify>(GAMECMD_COMBAT_NOTIFY_WORLDRES);
  OnReply<&MarchManager::CrystalMineAttackNotify>(GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE);
  OnReply<&MarchManager::CrystalFinishCollectReturn>(GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE_AUTO_RECALL);
  OnReply<&DefenseManager::GetDefenseDataRst>(GAMECMD_GET_WALL);
  OnReply<&DefenseManager::SaveDefenseRst>(GAMECMD_CONFIG_WALL);
  OnReply<&DefenseManager::SetAutoAcceptAssistRst>(GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST);
  AwaitAtStart({GAMECMD_GET_ATTACK_MARCH_STATUS, GAMECMD_GET_DEFEND_MARCH_STATUS,
                GAMECMD_GET_COLLECT_MARCH_STATUS, GAMECMD_GET_WALL});

  RunningWork::sources.emplace_back(AddMarches);
  AccelerateManager::instance().owners[te_type_combat] = {
      .sped_up = [](uint64_t event,
                    uint32_t seconds) { MarchManager::instance().MarchAccRst(event, seconds); },
      .end = [](uint64_t event) { return Find(MarchManager::instance().MarchMap, event).end; }};
}
