#include "social/friends/friend_apply_win.h"

#include "config/common_mb.h"
#include "net/text.h"
#include "shell/parts/rows.h"
#include "social/friends/friend_manager.h"

uint32_t FriendApplyWin::TotalRows() const { return FriendManager::instance().apply_total_num; }

void FriendApplyWin::AskForPage() {
  apply_obj->Hide();
  FriendManager::instance().ReqFriendApplyData(WirePage(), item_num_max);
}

void FriendApplyWin::GetApplyData() {
  LeaveEmptiedPage();
  AskForPage();
}

void FriendApplyWin::InitialData() {
  const FriendManager& friends = FriendManager::instance();
  apply_obj->Show();
  buy_friend_price_label->SetText(std::to_string(CommonMB::tables.FriendQuota_Info.Price));
  RefillRows<FriendApplyItem>(*apply_grid, friends.friend_apply_list, item_num_max);
  ShowPage(*apply_panel);
  no_apply_label->Show(!friends.new_friend_apply);
}

void FriendApplyWin::ExpandFriendList() { FriendManager::AskToBuyFriendQuota(); }

void FriendApplyItem::InitialData(const FriendApplyUnit& apply_data) {
  account_id = apply_data.nAccountID1;
  player->InitialData({.account_id = account_id,
                       .name = DataConvert::BytesToStr(apply_data.szName3),
                       .head = apply_data.nHeadID5,
                       .level = apply_data.nLevel4,
                       .power = apply_data.nTotalArmyForce6});
}

void FriendApplyItem::AgreeApply() { FriendManager::instance().AgreeFriend(account_id); }

void FriendApplyItem::RefuseApply() { FriendManager::instance().RefuseFriend(account_id); }
