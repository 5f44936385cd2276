#include "modes/guild_instance/guild_instance_manager.h"

#include "config/number_groups.h"
#include "config/tables/item_tables.h"
#include "config/tips.h"
#include "guild/guild_manager.h"
#include "modes/guild_instance/guild_instance_scene.h"
#include "modes/guild_instance/guild_instance_stage_win.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "replay/battle_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

std::optional<ItemUnit> GuildInstanceManager::ChestOf(uint32_t stage) {
  const std::string& text = PelmCmn::GetGuildInstanceInfo(stage).ItemStr;
  const auto items = ReadGroups<2>(text);
  if (std::ranges::count(text, '*') != 1 || items.empty()) return {};
  return ItemUnit{items[0][0], items[0][1]};
}

void GuildInstanceManager::OpenInstanceScene() {
  OpenWindow<GuildInstanceScene>();
  GetInstanceInfo(true);
}

void GuildInstanceManager::GetInstanceInfo(bool show_loading) {
  const CTS_GAMECMD_GET_ELITE_CHALLENGE_STATUS_T request;
  show_loading ? Ask(request) : Send(request);
}

void GuildInstanceManager::GetInstanceInfoRst(Body body) {
  using Reply = STC_GAMECMD_GET_ELITE_CHALLENGE_STATUS_T;
  const auto [reply, stages] = DataConvert::DecodeRows<Reply, EliteChallengeStageStatus>(body);
  if (reply.nRst1 != 0) return;
  left_num = reply.nLeftNum2;
  if (auto* const map = engine::FindFirst<GuildInstanceScene>()) map->InitialData(stages);
}

void GuildInstanceManager::GetInstanceDetailInfo(uint32_t stage) {
  Ask(CTS_GAMECMD_GET_ELITE_CHALLENGE_STAGE_INFO_T{.nStage3 = stage});
}

void GuildInstanceManager::GetInstanceDetailInfoRst(Body body) {
  const auto [reply, army] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_ELITE_CHALLENGE_STAGE_INFO_T, CombatArmyUnit>(body);
  if (reply.nRst1 != 0) return;
  OpenWindow<GuildInstanceStageWin>().InitialArmy(reply.nStage2, army);
}

void GuildInstanceManager::GetReward(uint32_t stage) {
  Request(CTS_GAMECMD_FETCH_ELITE_CHALLENGE_AWARD_T{.nStage3 = stage});
}

// The items themselves arrive in a push.
void GuildInstanceManager::GetRewardRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_FETCH_ELITE_CHALLENGE_AWARD_T>(body);
  if (reply.nRst1 != 0) return;
  if (auto* map = engine::FindFirst<GuildInstanceScene>()) map->SetStageGotReard(reply.nStage2);
  const auto chest = ChestOf(reply.nStage2);
  if (!chest) return;
  const std::string won =
      FormatText("{0}*{1}", PelmCmn::GetItemInfo(chest->nExcelID1).Name, chest->nNum2);
  PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::DRAW_RESULT, won));
}

void GuildInstanceManager::AddChallengeTry() { Request(CTS_GAMECMD_RESET_ELITE_CHALLENGE_T{}); }

void GuildInstanceManager::AddChallengeTryRst(Body body) {
  using Reply = STC_GAMECMD_RESET_ELITE_CHALLENGE_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::DIAMOND_NOT_ENOUGH) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != Reply::RST_OK) {
    return ShowTip(reply.nRst1, {{Reply::NO_RESET_NUM_LEFT, MB_TEXT::CANNOT_BUY_GUILD_CHALLENGE}});
  }
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond2);
  if (left_num < UINT32_MAX) ++left_num;
}

void GuildInstanceManager::StartCombat(uint32_t stage, const std::vector<ArmyDeploy>& army_array) {
  now_stage = stage;
  CTS_GAMECMD_START_COMBAT_ELITECHALLENGE_T request{.nStage3 = stage};
  DataConvert::SetArray(request.nSize4, request.nArmyData5,
                        DataConvert::StructArrayToByte(army_array));
  Send(request);
  LoadingManager::instance().AwaitResult();  // the result comes after the reply
}

void GuildInstanceManager::StartBattleRst(Body body) {
  using Reply = STC_GAMECMD_START_COMBAT_ELITECHALLENGE_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_OK) return;
  LoadingManager::instance().HideLoading();
  if (reply.nRst1 == Reply::RST_NO_LEFT_NUM) return WarnWithTip(MB_TEXT::WC_TRY_NUM_FULL);
  GetInstanceInfo(false);  // another member may have finished the stage meanwhile
}

void GuildInstanceManager::ComplexCombatLogRst(Body body) {
  DataConvert::Take<STC_GAMECMD_COMBAT_RESULT_ELITECHALLENGE_T>(body);
  BattleManager::LaunchGIBattleWin(CombatDataConvert(body), now_stage);
  LoadingManager::instance().HideLoading();
  GuildManager::instance().ReqMyGuildData();  // winning a stage develops the guild
}
