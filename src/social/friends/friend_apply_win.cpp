#include "social/friends/friend_apply_win.h"

#include <algorithm>

#include "config/common_mb.h"
#include "config/tables/tables.h"
#include "net/text.h"
#include "shell/parts/rows.h"
#include "social/friends/friend_manager.h"

void FriendApplyWin::Start() {
  pager->on_turn = [this](int32_t) { GetApplyData(); };
  GetApplyData();
}

void FriendApplyWin::GetApplyData() {
  FriendManager& friends = FriendManager::instance();
  const int32_t last = PagesOf(friends.apply_total_num) - 1;
  apply_obj->Hide();
  friends.ReqFriendApplyData(std::min(pager->page(), last), friends.item_max);
}

void FriendApplyWin::InitialData() {
  const FriendManager& friends = FriendManager::instance();
  apply_obj->Show();
  buy_friend_price_label->SetText(std::to_string(CommonMB::tables.FriendQuota_Info.Price));
  RefillRows<FriendApplyItem>(*apply_grid, friends.friend_apply_list, friends.item_max);
  if (pager->Show(friends.apply_page, PagesOf(friends.apply_total_num))) apply_panel->ToStart();
  no_apply_label->Show(friends.apply_total_num == 0);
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
