// Those who ask to be the player's friends.
#pragma once
#include "player/cards/player_row.h"
#include "protocol/friends.h"
#include "shell/parts/paged_window.h"

class FriendApplyWin : public PagedWindow {
 public:
  static constexpr const char* kPath = "Friend/FriendApplyWin";
  void Start() override { AskForPage(); }
  void InitialData();
  void Refresh() override { InitialData(); }
  void GetApplyData();  // after a request has been answered
  void ExpandFriendList();

  Field<Object> apply_obj, no_apply_label;
  Field<Scroll> apply_panel;
  Field<List> apply_grid;
  Field<Label> buy_friend_price_label;
  BOOST_DESCRIBE_CLASS(FriendApplyWin, (PagedWindow),
                       (GetApplyData, ExpandFriendList, apply_obj, no_apply_label, apply_panel,
                        apply_grid, buy_friend_price_label),
                       (), ())

 private:
  uint32_t TotalRows() const override;
  void AskForPage() override;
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
