#include "modes/expedition/expedition_feature.h"

#include "engine/scene/register.h"
#include "march/overview/situation_panel.h"
#include "modes/expedition/bt_army_info_win.h"
#include "modes/expedition/bt_battle_win.h"
#include "modes/expedition/bt_loot_info_win.h"
#include "modes/expedition/bt_room_win.h"
#include "modes/expedition/bt_stage_win.h"
#include "modes/expedition/bt_team_info_win.h"
#include "modes/expedition/bt_team_list_win.h"
#include "net/game_logic.h"

// The army overview lists the troops once chosen, the deployment window once they have set out.
static void ListExpedition(SituationPanel& list) {
  const BTManager& expedition = BTManager::instance();
  if (list.in_overview() ? !expedition.TroopsCommitted() : !expedition.UnderWay()) return;
  list.AddRow().InitialBTData([] { BTManager::instance().OpenBTStageWin(); });
}

void AddExpeditionFeature() {
  engine::Register<BTManager>("BTManager");
  engine::Register<BTStageWin>("BTStageWin");
  engine::Register<BTStageItem>("BTStageItem");
  engine::Register<BTTeamListWin>("BTTeamListWin");
  engine::Register<BTTeamItem>("BTTeamItem");
  engine::Register<BTTeamInfoWin>("BTTeamInfoWin");
  engine::Register<BTTeamInfoItem>("BTTeamInfoItem");
  engine::Register<BTRoomWin>("BTRoomWin");
  engine::Register<BTMemberItem>("BTMemberItem");
  engine::Register<BTArmyInfoWin>("BTArmyInfoWin");
  engine::Register<BTBattleWin>("BTBattleWin");
  engine::Register<BTLevelItem>("BTLevelItem");
  engine::Register<BTBattleMemberItem>("BTBattleMemberItem");
  engine::Register<BTLootInfoWin>("BTLootInfoWin");
  engine::Register<BTResultWin>("BTResultWin");

  OnReply<&BTManager::ReqBTStatusRst>(GAMECMD_GET_BURIED_TREASURE_STATUS);
  OnReply<&BTManager::ResetTryNumRst>(GAMECMD_RESET_BURIED_TREASURE);
  OnReply<&BTManager::ReqTeamListRst>(GAMECMD_GET_BURIED_TREASURE_LIST);
  OnReply<&BTManager::CreateTeamRst>(GAMECMD_CREATE_BURIED_TREASURE);
  OnReply<&BTManager::JoinTeamRst>(GAMECMD_JOIN_BURIED_TREASURE);
  OnReply<&BTManager::ReqTeamInfoRst>(GAMECMD_GET_BURIED_TREASURE_TEAM_DATA);
  OnReply<&BTManager::ReqArmyInfoRst>(GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY);
  OnReply<&BTManager::ReqDeployTroopsRst>(GAMECMD_BURIED_TREASURE_CONFIG_ARMY);
  OnReply<&BTManager::ReqStartBTRst>(GAMECMD_START_BURIED_TREASURE);
  OnReply<&BTManager::QuitBTRst>(GAMECMD_EXIT_BURIED_TREASURE);
  OnReply<&BTManager::FireMemberRst>(GAMECMD_BURIED_TREASURE_KICK_PLAYER);
  OnReply<&BTManager::DestroyBTRst>(GAMECMD_DESTROY_BURIED_TREASURE);
  OnReply<&BTManager::ReqLevelDataRst>(GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS);
  OnReply<&BTManager::CheckLevelTroopsRst>(GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY);
  OnReply<&BTManager::AttackBTRst>(GAMECMD_START_COMBAT_BURIED_TREASURE);
  OnReply<&BTManager::AttackResult>(GAMECMD_COMBAT_RESULT_BURIED_TREASURE);
  OnReply<&BTManager::GetBattleLogRst>(GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE);
  OnReply<&BTManager::BattleCountDownEnd>(GAMECMD_MARCH_BACK_BURIED_TREASURE);

  SituationPanel::sources.push_back(ListExpedition);
}
