// The friend requests that the player has received.
#pragma once
#include "player/cards/player_row.h"
#include "protocol/friends.h"
#include "shell/parts/pager.h"
#include "shell/windows/window.h"

class FriendApplyWin : public Window {
 public:
  static constexpr const char* kPath = "Friend/FriendApplyWin";
  void Start() override;
  void InitialData();
  void Refresh() override { InitialData(); }
  void AskAgain() override { GetApplyData(); }
  void GetApplyData();
  void ExpandFriendList();

  Field<Object> apply_obj, no_apply_label;
  Field<Scroll> apply_panel;
  Field<List> apply_grid;
  Field<Label> buy_friend_price_label;
  Field<Pager> pager;
  BOOST_DESCRIBE_CLASS(FriendApplyWin, (Window),
                       (ExpandFriendList, apply_obj, no_apply_label, apply_panel, apply_grid,
                        buy_friend_price_label, pager),
                       (), ())
};

class FriendApplyItem : public Component {
 public:
  void InitialData(const FriendApplyUnit& apply_data);
  void AgreeApply();
  void RefuseApply();
  void OpenPlayerInfo() { player->OpenPlayerInfoWin(); }

  Field<PlayerRow> player;
  BOOST_DESCRIBE_CLASS(FriendApplyItem, (), (AgreeApply, RefuseApply, OpenPlayerInfo, player), (),
                       ())

 private:
  uint64_t account_id = 0;
};
