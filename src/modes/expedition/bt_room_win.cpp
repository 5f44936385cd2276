#include "modes/expedition/bt_room_win.h"

#include "config/tips.h"
#include "march/deploy/soldier_deploy_win.h"
#include "modes/expedition/bt_battle_win.h"
#include "modes/expedition/bt_loot_info_win.h"
#include "modes/expedition/stage_facts.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"
#include "shell/windows/question.h"

void BTMemberItem::InitialData(size_t index, const BuriedTreasureTeam& data) {
  ShowMember(data, data.nArmyForce7);
  const bool own = BTManager::IsOwnAccount(data.nAccountID1);
  if (auto* const plate = object().Get<Sprite>()) plate->SetArt(own ? "row_on" : "row");
  rank_icon->SetArt(FormatText("font_{0}", index + 1));
  info_btn->SetArt(own ? "me_icon" : IsCaptain() ? "captain_icon" : "player_info_btn");
  const float size = own || IsCaptain() ? 20 : 18;
  info_btn->object().SetSize({size, size});

  switch (data.nStatus6) {
    case MemberStatus::kNoTroops:
      return own ? ShowReadiness("deploy_btn", "Choose troops", "amber")
                 : ShowReadiness("transparent", "Not ready", "pale");
    case MemberStatus::kDeployed:
      return ShowReadiness(own ? "deploy_btn" : "ready_btn", "Ready", "green");
    case MemberStatus::kReady:
      return ShowReadiness("ready_btn", "Ready", "green");
  }
}

void BTMemberItem::ShowReadiness(const char* art, const char* word, const char* color) {
  operate_btn->SetArt(art);
  state_label->SetText(word);
  state_label->SetColor(color);
}

void BTRoomWin::Initial() {
  InitialItem();
  InitialData();
}

void BTRoomWin::InitialItem() {
  const uint32_t stage = BTManager::instance().bt_status.nStage7;
  SetTitle(ExpeditionTitle(stage));
  target_force_label->SetText(ExpeditionForceText(stage));
}

void BTRoomWin::InitialData() {
  const BTManager& expedition = BTManager::instance();
  const auto& members = expedition.member_list;
  RefillRows<BTMemberItem>(*member_grid, members, BTManager::item_num_max,
                           [&](BTMemberItem& row, size_t i) { row.InitialData(i, members[i]); });
  vacancy_obj->Show(members.size() < BTManager::item_num_max);
  start_btn->Show(expedition.IsLeader());
  hint_label->SetText(expedition.IsLeader() ? "Start when all are ready."
                                            : "The leader starts when all are ready.");
  StartCountdown(*this, expedition.team_left_time, [this](int32_t left) {
    countdown_label->SetText(PelmCmn::GetTimeStrFromSec(left));
  });
}

void BTRoomWin::Refresh() {
  const BTManager& expedition = BTManager::instance();
  if (expedition.UnderWay()) return StartBTRst();
  expedition.bt_status.nInstanceID2 == 0 ? DismissPanel() : InitialData();
}

void BTRoomWin::StartBTRst() {
  DismissPanel();
  SoldierDeployWin::CallOff(combat_type_bt_deploy);
  OpenWindow<BTBattleWin>();
}

void BTRoomWin::LeaveTeam() {
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_QUIT_TEAM),
                                       SureQuitBT);
}

void BTRoomWin::OpenLootWin() {
  OpenWindow<BTLootInfoWin>().InitialData(BTManager::instance().now_stage);
}
