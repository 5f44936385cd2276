// The players who are asking to join the guild.
#pragma once
#include "player/cards/player_row.h"
#include "protocol/guild.h"
#include "shell/windows/window.h"

class GuildApplyWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildApplyWin";
  void InitialData();
  void Refresh() override { InitialData(); }

  Field<List> apply_grid;
  Field<Object> no_apply_label;
  BOOST_DESCRIBE_CLASS(GuildApplyWin, (Window), (apply_grid, no_apply_label), (), ())
};

class GuildApplyItem : public Component {
 public:
  void InitialData(const GuildJoinEvent& apply_data);
  void AgreeApply();
  void RefuseApply();

  Field<PlayerRow> player;
  BOOST_DESCRIBE_CLASS(GuildApplyItem, (), (AgreeApply, RefuseApply, player), (), ())

 private:
  uint64_t account_id = 0;
};
