#include "modes/caves/caves_feature.h"

#include "engine/scene/register.h"
#include "march/overview/situation_panel.h"
#include "modes/caves/alliance_cave_defender_win.h"
#include "modes/caves/alliance_cave_npc_win.h"
#include "modes/caves/alliance_crystal_manager.h"
#include "modes/caves/cave_views.h"
#include "net/game_logic.h"

static void ListHeldCave(SituationPanel& list) {
  if (AllianceCrystalManager::instance().occupy_cave_id == 0) return;
  list.AddRow().InitialAllianceCrystalData([] {
    // The map may already be open beneath this list.
    if (engine::Find(AllianceCrystalScene::kPath)) AllianceCrystalScene::OpenWindow();
    AllianceCrystalManager::instance().GetCrystalCave(true);
  });
}

void AddCavesFeature() {
  engine::Register<AllianceCrystalManager>("AllianceCrystalManager");
  engine::Register<AllianceCrystalScene>("AllianceCrystalScene");
  engine::Register<AllianceCrystalWin>("AllianceCrystalWin");
  engine::Register<AllianceCrystalCave>("AllianceCrystalCave");
  engine::Register<AllianceCaveDefenderWin>("AllianceCaveDefenderWin");
  engine::Register<AllianceCaveDefenderItem>("AllianceCaveDefenderItem");
  engine::Register<AllianceCaveNPCWin>("AllianceCaveNPCWin");

  OnReply<&AllianceCrystalManager::GetStatusRst>(GAMECMD_GLOBAL_MINE_GET_STATUS);
  OnReply<&AllianceCrystalManager::GetCrystalCaveRst>(GAMECMD_GLOBAL_MINE_GET_LIST);
  OnReply<&AllianceCrystalManager::GetCaveDefenderListRst>(GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST);
  OnReply<&AllianceCrystalManager::GetDefenderDeployRst>(GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY);
  OnReply<&AllianceCrystalManager::GetCaveNPCRst>(GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC);
  OnReply<&AllianceCrystalManager::EventOverNotify>(GAMECMD_GLOBAL_MINE_ARMY_RECALL_NOTIFY);
  OnReply<&AllianceCrystalManager::StartBattleRst>(GAMECMD_START_COMBAT_GLOBAL_MINE);
  OnReply<&AllianceCrystalManager::ComplexCombatLogRst>(GAMECMD_COMBAT_RESULT_GLOBAL_MINE);
  OnReply<&AllianceCrystalManager::RecallArmyRst>(GAMECMD_RECALL_ARMY_GLOBAL_MINE);
  OnReply<&AllianceCrystalManager::ChangeDefendArmyRst>(GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE);
  OnReply<&AllianceCrystalManager::DefendArmyRst>(GAMECMD_DEFEND_GLOBAL_MINE);
  OnReply<&AllianceCrystalManager::BattleNotify>(GAMECMD_COMBAT_RESULT_NOTIFY_GLOBAL_MINE);

  SituationPanel::sources.push_back(ListHeldCave);
}
