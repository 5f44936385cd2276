#include "modes/guild_instance/guild_instance_stage_win.h"

#include "config/number_groups.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "march/deploy/soldier_deploy_win.h"
#include "modes/guild_instance/guild_instance_manager.h"
#include "modes/guild_instance/guild_instance_scene.h"
#include "protocol/enums.h"
#include "shell/parts/buttons.h"
#include "shell/parts/spend.h"

void GuildInstanceStageWin::InitialArmy(uint32_t stage,
                                        const std::vector<CombatArmyUnit>& army_array) {
  now_stage = stage;
  const GuildInstanceInfo& info = PelmCmn::GetGuildInstanceInfo(stage);
  SetTitle(PelmCmn::FormatTip(MB_TEXT::STAGE_TITLE, stage));
  stage_icon->SetArt(StrongholdOf(stage));

  std::string reward = PelmCmn::FormatTip(MB_TEXT::ADD_GUILD_DEV, info.Dev) + "      ";
  if (const auto chest = GuildInstanceManager::ChestOf(stage)) {
    reward += FormatText("{0}+{1}", PelmCmn::GetItemInfo(chest->nExcelID1).Name, chest->nNum2);
  }
  reward_label->SetText(reward);
  price_label->SetText(std::to_string(CommonMB::tables.AddGuildInstancePrice));
  RefreshTryNum();

  std::vector<uint32_t> at_first;
  for (const auto& [level, num] : ReadGroups<2>(info.ArmyLevelStr)) at_first.push_back(num);
  troops_obj->InitialData(army_array, at_first);
}

void GuildInstanceStageWin::RefreshTryNum() {
  const uint32_t left = GuildInstanceManager::instance().left_num;
  EnableButton(*attack_btn, left != 0);
  attack_icon->SetArt(left != 0 ? "attack_btn" : "attack_btn_black");
  try_num_label->SetText(PelmCmn::FormatTip(MB_TEXT::WC_TRY_NUM, left));
}

void GuildInstanceStageWin::AttackTarget() {
  const auto AttackTargetRst = [stage = now_stage](const std::vector<ArmyDeploy>& army) {
    GuildInstanceManager::instance().StartCombat(stage, army);
    Dismiss<GuildInstanceStageWin>();
  };
  SoldierDeployWin::OpenWindow(
      {.combat_type = combat_type_elite_challenge, .start = AttackTargetRst});
}

void GuildInstanceStageWin::ResetTryNum() {
  const uint32_t price = CommonMB::tables.AddGuildInstancePrice;
  AskAndSpend(PelmCmn::FormatTip(MB_TEXT::SURE_ADD_GUILD_CHALLENGE, price), price, SureResetTryNum);
}

void GuildInstanceStageWin::SureResetTryNum() {
  GuildInstanceManager::instance().AddChallengeTry();
}
