// The player's friends and black list, and what the player can do about one friend.
#pragma once
#include "protocol/friends.h"
#include "shell/parts/pager.h"
#include "shell/windows/window.h"

class FriendWin : public Window {
 public:
  static constexpr const char* kPath = "Friend/FriendWin";
  static FriendWin& OpenWindow();

  void Created() override;
  void ChangePanel();
  void GetFriendData();
  void InitialData();
  void Refresh() override { InitialData(); }
  void AskAgain() override { GetFriendData(); }
  void OpenFriendApplyWin();
  void ExpandFriendList();

  Field<Tab> friend_tab, black_list_tab;
  Field<Object> friend_obj, black_list_obj, no_friend_label, no_black_label;
  Field<Object> tab_apply_prompt, apply_prompt;
  Field<Scroll> friend_panel, black_list_panel;
  Field<List> friend_grid, black_list_grid;
  Field<Label> member_num_label, price_label;
  Field<Pager> pager;
  BOOST_DESCRIBE_CLASS(FriendWin, (Window),
                       (ChangePanel, OpenFriendApplyWin, ExpandFriendList, friend_tab,
                        black_list_tab, friend_obj, black_list_obj, no_friend_label, no_black_label,
                        tab_apply_prompt, apply_prompt, friend_panel, black_list_panel, friend_grid,
                        black_list_grid, member_num_label, price_label, pager),
                       (), ())

 private:
  void ShowFriends();
  void ShowBlackList();
};

// What the rows of both lists show.
class AcquaintanceItem : public Component {
 public:
  Field<Label> level_label, name_label, guild_label, force_label;
  BOOST_DESCRIBE_CLASS(AcquaintanceItem, (), (level_label, name_label, guild_label, force_label),
                       (), ())

 protected:
  void ShowPlayer(Body name, Body guild, uint32_t level, uint32_t force);
};

class FriendItem : public AcquaintanceItem {
 public:
  void InitialData(const FriendUnit& unit);
  void OpenInfoWin();

  Field<Label> login_label;
  BOOST_DESCRIBE_CLASS(FriendItem, (AcquaintanceItem), (OpenInfoWin, login_label), (), ())

 private:
  FriendUnit now_unit;
};

class BlackListItem : public AcquaintanceItem {
 public:
  void InitialData(const BlackListUnit& unit);
  void DeleteBlackList();
  BOOST_DESCRIBE_CLASS(BlackListItem, (AcquaintanceItem), (DeleteBlackList), (), ())

 private:
  BlackListUnit now_unit;
};

class FriendMemberWin : public Window {
 public:
  static constexpr const char* kPath = "Friend/FriendMemberWin";
  void InitialData(const FriendUnit& unit);
  void Refresh() override;
  void WriteEmail();
  void WhisperFriend();
  void DeleteFriend();

  Field<Label> name_label, force_label, guild_name_label;
  Field<Object> guild_row;
  BOOST_DESCRIBE_CLASS(FriendMemberWin, (Window),
                       (WriteEmail, WhisperFriend, DeleteFriend, name_label, force_label,
                        guild_name_label, guild_row),
                       (), ())

 private:
  FriendUnit now_unit;
};
