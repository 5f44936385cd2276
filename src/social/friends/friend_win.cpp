#include "social/friends/friend_win.h"

#include <algorithm>

#include "config/common_mb.h"
#include "config/count_text.h"
#include "config/tables/tables.h"
#include "net/text.h"
#include "shell/format/players.h"
#include "shell/parts/rows.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/shortcuts.h"
#include "social/chat/chat_manager.h"
#include "social/friends/friend_apply_win.h"
#include "social/friends/friend_manager.h"

FriendWin& FriendWin::OpenWindow() {
  FriendWin& window = ::OpenWindow<FriendWin>();
  window.GetFriendData();
  return window;
}

void FriendWin::Created() {
  pager->on_turn = [this](int32_t) { GetFriendData(); };
}

void FriendWin::ChangePanel() {
  pager->ToStart();
  for (auto* panel : {&friend_panel, &black_list_panel}) (*panel)->ToStart();
  friend_tab->on() ? GetFriendData() : InitialData();
}

void FriendWin::GetFriendData() {
  FriendManager& friends = FriendManager::instance();
  const int32_t last = PagesOf(friends.friend_total_num) - 1;
  friend_obj->Hide();
  friends.ReqFriendData(std::min(pager->page(), last), friends.item_max);
}

void FriendWin::InitialData() {
  for (auto* badge : {&tab_apply_prompt, &apply_prompt})
    (*badge)->Show(FriendManager::instance().new_friend_apply);
  if (friend_tab->on()) return ShowFriends();
  if (black_list_tab->on()) ShowBlackList();
}

void FriendWin::ShowFriends() {
  const FriendManager& friends = FriendManager::instance();
  friend_obj->Show();
  RefillRows<FriendItem>(*friend_grid, friends.friend_list, friends.item_max);
  no_friend_label->Show(friends.friend_list.empty());
  if (pager->Show(friends.friend_page, PagesOf(friends.friend_total_num))) friend_panel->ToStart();
  member_num_label->SetText(
      FormatText("({0}/{1})", friends.friend_total_num, FriendManager::FriendLimit()));
  price_label->SetText(std::to_string(CommonMB::tables.FriendQuota_Info.Price));
}

void FriendWin::ShowBlackList() {
  const auto& blocked = FriendManager::instance().black_list;
  black_list_obj->Show();
  FillRows<BlackListItem>(*black_list_grid, blocked);
  no_black_label->Show(blocked.empty());
}

void FriendWin::OpenFriendApplyWin() { ::OpenWindow<FriendApplyWin>(); }

void FriendWin::ExpandFriendList() { FriendManager::AskToBuyFriendQuota(); }

// ---- the rows

void AcquaintanceItem::ShowPlayer(Body name, Body guild, uint32_t level, uint32_t force) {
  level_label->SetText(std::to_string(level));
  name_label->SetText(Written(name));
  guild_label->SetText(Written(guild));
  force_label->SetText(PelmCmn::GetNumStr(force));
  object().Child<Object>("guild_icon")->Show(!guild_label->text().empty());
}

void FriendItem::InitialData(const FriendUnit& unit) {
  now_unit = unit;
  ShowPlayer(unit.szName3, unit.szGuildName10, unit.nLevel4, unit.nTotalArmyForce8);
  ShowLastSeen(*login_label, unit.nLastLoginTime7);
}

void FriendItem::OpenInfoWin() { OpenWindow<FriendMemberWin>().InitialData(now_unit); }

void BlackListItem::InitialData(const BlackListUnit& unit) {
  now_unit = unit;
  ShowPlayer(unit.szName3, unit.szGuildName9, unit.nLevel4, unit.nTotalArmyForce7);
}

void BlackListItem::DeleteBlackList() {
  FriendManager::instance().DeleteBlackList(now_unit.nAccountID1);
}

// ---- one friend

void FriendMemberWin::InitialData(const FriendUnit& unit) {
  now_unit = unit;
  name_label->SetText(FormatText("{0} (Lv{1})", Written(unit.szName3), unit.nLevel4));
  force_label->SetText(PelmCmn::GetNumStr(unit.nTotalArmyForce8));
  guild_name_label->SetText(Written(unit.szGuildName10));
  guild_row->Show(!guild_name_label->text().empty());
}

void FriendMemberWin::Refresh() {
  // The friend has been removed, but the reply was lost with the connection.
  const auto& friends = FriendManager::instance().friend_list;
  if (std::ranges::count(friends, now_unit.nAccountID1, &FriendUnit::nAccountID1) == 0)
    DismissPanel();
}

void FriendMemberWin::WriteEmail() {
  PelmCmn::WritePrivateMail(DataConvert::BytesToStr(now_unit.szName3));
}

void FriendMemberWin::WhisperFriend() {
  SoundManager::PlayClickSound();
  DismissPanel();
  Dismiss<FriendWin>();
  ChatManager::instance().WhisperTo(now_unit.nAccountID1,
                                    DataConvert::BytesToStr(now_unit.szName3));
}

void FriendMemberWin::DeleteFriend() {
  FriendManager::instance().DeleteFriend(now_unit.nAccountID1);
}
