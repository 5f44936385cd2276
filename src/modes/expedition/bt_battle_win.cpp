#include "modes/expedition/bt_battle_win.h"

#include "config/tips.h"
#include "modes/expedition/bt_army_info_win.h"
#include "modes/expedition/bt_loot_info_win.h"
#include "modes/expedition/stage_facts.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/format/players.h"
#include "shell/parts/countdown.h"
#include "shell/windows/notices.h"

// ---- a level

void BTLevelItem::SetLook(Look look) {
  const bool current = look == Look::kReady || look == Look::kInBattle;
  StopCountdown(*this);
  reward_obj->Show(look == Look::kWon);
  level_obj->Show(look != Look::kWon);
  lock_icon->object().Show(look == Look::kAhead);
  current_obj->Show(current);
  force_bar->object().Show(current);
  level_icon->object().Child<Button>("level_icon")->Enable(current);
  fire->Show(look == Look::kInBattle);
  force_icon->SetArt(look == Look::kInBattle ? "i_time" : "i_power");
  force_label->SetColor(look == Look::kInBattle ? "amber" : current ? "cream" : "pale");
  reward_num->SetText("");
}

void BTLevelItem::InitialRewardData(const BuriedTreasureLoot& reward) {
  SetLook(Look::kWon);
  reward_icon->SetArt(PelmCmn::GetIconNameFromLootUnit({reward.nType2, reward.nExtData3}));
  reward_num->SetText(PelmCmn::GetNumStr(reward.nNum4));
}

void BTLevelItem::InitialLevelData(uint32_t index) {
  SetLook(Look::kAhead);
  level_icon->SetArt(FormatText("stage_icon{0}", index + 1));
  const uint32_t stage = BTManager::instance().bt_status.nStage7;
  force_label->SetText(PelmCmn::GetNumStr(ExpeditionLevelForce(stage, index + 1)));
}

void BTLevelItem::InitialReadyData(uint32_t level, uint32_t force) {
  SetLook(Look::kReady);
  ShowEnemyLeft(level, force);
  force_label->SetText(PelmCmn::GetNumStr(force));
}

void BTLevelItem::InitialBattleLevel(int64_t battle_time, uint32_t level) {
  SetLook(Look::kInBattle);
  ShowEnemyLeft(level, BTManager::instance().level_status.nLeftArmyForce5);
  force_label->SetText("");
  StartCountdown(*this, battle_time,
                 [this](int32_t left) { force_label->SetText(PelmCmn::GetTimeStrFromSec(left)); });
}

void BTLevelItem::ShowEnemyLeft(uint32_t level, uint32_t force) {
  const uint32_t full = ExpeditionLevelForce(BTManager::instance().bt_status.nStage7, level);
  force_bar->SetSilently(static_cast<float>(force) /
                         static_cast<float>(std::max({full, force, 1u})));
}

// ---- a member

void BTBattleMemberItem::InitialData(const BuriedTreasureTeam& data) {
  ShowMember(data, data.nLeftArmyForce8);
  attacking = data.nStatus6 == MemberStatus::kAttacking;
  const bool waits = BTManager::instance().bt_status.nInstanceStatus9 == TeamStatus::kAttacking;
  attack_btn->SetArt(attacking ? "attack_bg" : waits ? "bt_attack_btn_black" : "bt_attack_btn");
  battle_anim->object().Show(attacking);
  if (attacking != battle_anim->playing()) attacking ? battle_anim->Play() : battle_anim->Stop();
  captain_icon->object().Show(IsCaptain());
  if (auto* const plate = object().Get<Sprite>()) plate->SetArt(attacking ? "row_on" : "row");

  const bool beaten = data.nLeftArmyForce8 == 0;
  head_icon->object().SetAlpha(beaten ? .4f : 1);
  force_label->SetColor(beaten ? "red" : "cream");
}

void BTBattleMemberItem::EndBattleStatus() {
  now_data.nStatus6 = MemberStatus::kReady;
  InitialData(now_data);
}

void BTBattleMemberItem::AttackLevel() {
  BTManager& expedition = BTManager::instance();
  if (attacking) return expedition.GetBattleLog();
  if (expedition.bt_status.nInstanceStatus9 == TeamStatus::kForming) return;
  if (!expedition.IsLeader()) return WarnWithTip(MB_TEXT::ONLY_CAPTAIN_CAN_ATK);
  if (expedition.level_status.nInstanceStatus3 == TeamStatus::kAttacking) return;
  expedition.AttackBT(now_data.nAccountID1);
}

// ---- the window

void BTBattleWin::InitialUI() {
  const auto make = [](List& list, auto& rows) {
    for (size_t i = 0; i < rows.size(); ++i) {
      rows[i].Bind(list.AddRow(FormatText("item{0:D2}", i)));
      rows[i]->object().Hide();
    }
  };
  make(*level_grid, level_array);
  make(*battle_member_grid, member_array);
  level_obj->Hide();
  battle_member_obj->Hide();
}

void BTBattleWin::AskAgain() {
  BTManager& expedition = BTManager::instance();
  if (!expedition.UnderWay()) return;  // the window only shows how the last one ended
  SetTitle(ExpeditionTitle(expedition.bt_status.nStage7));
  expedition.ReqTeamInfo(false, expedition.bt_status.nInstanceID2, false);
  expedition.ReqLevelData();
}

void BTBattleWin::Refresh() {
  if (BTManager::instance().UnderWay()) {
    InitialTeamData();
    InitialLevelData();
  } else {
    for (const auto& row : member_array) row->EndBattleStatus();
    InitialRewardData();
  }
}

void BTBattleWin::InitialLevelData() {
  for (uint32_t i = 0; i < level_num_max; ++i) {
    level_array[i]->object().Show();
    level_array[i]->InitialLevelData(i);
  }
  InitialRewardData();
  const auto& status = BTManager::instance().level_status;
  if (status.nLevel4 < 1 || status.nLevel4 > level_num_max) return;
  BTLevelItem& current = *level_array[status.nLevel4 - 1];
  if (status.nInstanceStatus3 == TeamStatus::kReady) {
    current.InitialReadyData(status.nLevel4, status.nLeftArmyForce5);
  } else if (status.nInstanceStatus3 == TeamStatus::kAttacking) {
    current.InitialBattleLevel(status.end, status.nLevel4);
  }
}

void BTBattleWin::InitialRewardData() {
  level_obj->Show();
  const auto& loot = BTManager::instance().loot_list;
  for (size_t i = 0; i < std::min(loot.size(), level_num_max); ++i) {
    level_array[i]->object().Show();
    level_array[i]->InitialRewardData(loot[i]);
  }
  ShowState();
}

void BTBattleWin::InitialTeamData() {
  battle_member_obj->Show();
  const auto& members = BTManager::instance().member_list;
  for (size_t i = 0; i < item_num_max; ++i) {
    member_array[i]->object().Show(i < members.size());
    member_array[i]->InitialData(i < members.size() ? members[i] : BuriedTreasureTeam());
  }
  ShowState();
}

void BTBattleWin::ShowState() {
  const bool under_way = BTManager::instance().UnderWay();
  state_label->SetText(level_obj->shown() ? StateInWords() : "");
  quit_btn->Show(under_way);
  done_btn->Show(!under_way);
  for (const auto& row : member_array) {
    row->object().Child<Object>("orders_obj")->SetAlpha(under_way ? 1 : .3f);
  }
}

std::string BTBattleWin::StateInWords() const {
  const BTManager& expedition = BTManager::instance();
  if (!expedition.UnderWay()) {
    return expedition.loot_list.size() >= level_num_max ? "All levels won. The treasure is yours."
                                                        : "The expedition is over.";
  }
  const auto name_of = [](const BuriedTreasureTeam& member) { return Written(member.szName3); };
  const auto& status = expedition.level_status;
  for (const BuriedTreasureTeam& member : expedition.member_list) {
    if (member.nStatus6 != MemberStatus::kAttacking) continue;
    return FormatText("{0} is fighting at level {1}. Tap the flame to watch.", name_of(member),
                      status.nLevel4);
  }
  if (expedition.IsLeader()) return FormatText("Choose who attacks level {0}.", status.nLevel4);
  return FormatText("The leader chooses who attacks level {0}.", status.nLevel4);
}

void BTBattleWin::OpenLootWin() {
  OpenWindow<BTLootInfoWin>().InitialData(BTManager::instance().now_stage);
}

void BTBattleWin::QuitBT() { AskToQuitExpedition(); }
