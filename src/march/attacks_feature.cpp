#include "engine/scene/register.h"
#include "march/assist/assist_troop_detail_win.h"
#include "march/assist/assist_warn_win.h"
#include "march/march_feature.h"
#include "march/siege/besieged_warn_win.h"
#include "march/siege/pop_siege_warn_win.h"
#include "march/siege/siege_detail_win.h"
#include "net/game_logic.h"
#include "protocol/assist.h"
#include "protocol/attacks.h"
#include "protocol/siege.h"

void AddAttacksFeature() {
  using engine::Register;
  Register<PopSiegeWarnWin>("PopSiegeWarnWin");
  Register<BesiegedWarnWin>("BesiegedWarnWin");
  Register<AssistCounterSiegeWin>("AssistCounterSiegeWin");
  Register<SiegeDetailWin>("SiegeDetailWin");
  Register<AssistWarnWin>("AssistWarnWin");
  Register<AssistWarnItem>("AssistWarnItem");
  Register<AssistTroopDetailWin>("AssistTroopDetailWin");

  OnReply<&MarchManager::StartPvpMarchRst>(GAMECMD_START_COMBAT_PVP);
  OnReply<&MarchManager::PvpMarchResult>(GAMECMD_COMBAT_RESULT_PVP);
  OnReply<&MarchManager::PvpMarchReturnCity>(GAMECMD_MARCH_BACK_PVP);
  OnReply<&MarchManager::StartResMarchRst>(GAMECMD_START_COMBAT_WORLDRES);
  OnReply<&MarchManager::ResMarchResult>(GAMECMD_COMBAT_RESULT_WORLDRES);
  OnReply<&MarchManager::ResMarchReturnCity>(GAMECMD_MARCH_BACK_WORLDRES);
  OnReply<&MarchManager::StartHolyCityMarchRst>(GAMECMD_START_COMBAT_CUP_WAR);
  OnReply<&MarchManager::HolyCityMarchResult>(GAMECMD_COMBAT_RESULT_CUP_WAR);
  OnReply<&MarchManager::HolyCityMarchReturnCity>(GAMECMD_MARCH_BACK_CUP_WAR);
  OnReply<&MarchManager::StartCrystalMineMarchRst>(GAMECMD_START_COMBAT_DIAMOND_ORE);
  OnReply<&MarchManager::CrystalMineMarchResult>(GAMECMD_COMBAT_RESULT_DIAMOND_ORE);
  OnReply<&MarchManager::CrystalMineMarchReturnCity>(GAMECMD_MARCH_BACK_DIAMOND_ORE);
  OnReply<&MarchManager::StartDragonMarchRst>(GAMECMD_START_COMBAT_WORLD_BOSS);
  OnReply<&MarchManager::StartDragonMarchResult>(GAMECMD_COMBAT_RESULT_WORLD_BOSS);
  OnReply<&MarchManager::DragonMarchReturnCity>(GAMECMD_MARCH_BACK_WORLD_BOSS);
  OnReply<&MarchManager::StartDragonSummonMarchRst>(GAMECMD_START_COMBAT_CALL_BOSS);
  OnReply<&MarchManager::StartDragonSummonMarchResult>(GAMECMD_COMBAT_RESULT_CALL_BOSS);
  OnReply<&MarchManager::DragonSummonMarchReturnCity>(GAMECMD_MARCH_BACK_CALL_BOSS);

  OnReply<&MarchManager::GetBesiegedSitutationRst>(GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS);
  OnReply<&MarchManager::GetSiegeSituationRst>(GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY);
  OnReply<&MarchManager::SiegeArmyAutoBack>(GAMECMD_CITY_OCCUPY_ARMY_AUTO_RECALL);
  OnReply<&MarchManager::RecallSiegeArmyRst>(GAMECMD_CITY_OCCUPY_RECALL_ARMY);
  OnReply<&MarchManager::ReqSiegeArmyInfoRst>(GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY);
  OnReply<&MarchManager::RecallSiegeNotify>(GAMECMD_CITY_OCCUPY_RECALL_ARMY_NOTIFY);
  OnReply<&MarchManager::CounterSiegeRst>(GAMECMD_START_COMBAT_COUNTER);
  OnReply<&MarchManager::CounterSiegeCombatLog>(GAMECMD_COMBAT_RESULT_COUNTER);
  OnReply<&MarchManager::CounterSiegeSuccessNotify>(GAMECMD_COMBAT_NOTIFY_COUNTER_OCCUPIER);
  OnReply<&MarchManager::AssistCounterSiegeBack>(GAMECMD_COMBAT_NOTIFY_COUNTER_ASSIST);
  OnReply<&MarchManager::StartRescueMarchRst>(GAMECMD_START_COMBAT_RESCUE);
  OnReply<&MarchManager::RescueMarchBack>(GAMECMD_MARCH_BACK_RESCUE);
  OnReply<&MarchManager::RescueMarchResult>(GAMECMD_COMBAT_RESULT_RESCUE);
  OnReply<&MarchManager::RescueNotifyCity>(GAMECMD_COMBAT_NOTIFY_RESCUE);
  OnReply<&MarchManager::RescueNotifyBesieger>(GAMECMD_COMBAT_NOTIFY_RESCUE_DEFEND);
  OnReply<&MarchManager::RescueBattleNotifyCity>(GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE);
  OnReply<&MarchManager::RescueSiegeSuccessNotify>(GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE_DEFEND);

  OnReply<&MarchManager::StartAssistMarchRst>(GAMECMD_START_COMBAT_ASSIST_DEFENDER);
  OnReply<&MarchManager::AssistMarchBack>(GAMECMD_MARCH_BACK_ASSIST_DEFENDER);
  OnReply<&MarchManager::AssistMarchResult>(GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER);
  OnReply<&MarchManager::RecallAssistArmyRst>(GAMECMD_RECALL_ARMY_ASSIST_DEFENDER);
  OnReply<&MarchManager::GetSentAssistSituationRst>(GAMECMD_GET_SENT_ASSIST_DEFENDER);
  OnReply<&MarchManager::ReqAssistArmyInfoRst>(GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY);
  OnReply<&MarchManager::GetReceiveAssistSituationRst>(GAMECMD_GET_RECEIVED_ASSIST_DEFENDER);
  OnReply<&MarchManager::ReqReceiveAssistArmyInfoRst>(
      GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY);
  OnReply<&MarchManager::SetAssistTroopsRst>(GAMECMD_ASSIST_DEFENDER_SET_STATUS);
  OnReply<&MarchManager::ReturnAssistTroopsRst>(GAMECMD_RETURN_ARMY_ASSIST_DEFENDER);
  OnReply<&MarchManager::GetReceiveAssistSituation>(GAMECMD_COMBAT_ARRIVE_ASSIST_DEFENDER);
  OnReply<&MarchManager::GetReceiveAssistSituation>(GAMECMD_NOTIFY_ASSIST_DEFENDER);
}
