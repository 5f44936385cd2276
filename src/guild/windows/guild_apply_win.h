// Those who ask to join the player's guild.
#pragma once
#include "guild/windows/guild_window.h"
#include "player/cards/player_row.h"
#include "protocol/guild.h"

class GuildApplyWin : public GuildWindow {
 public:
  static constexpr const char* kPath = "Guild/GuildApplyWin";
  void InitialData();
  void Refresh() override { InitialData(); }

  Field<List> apply_grid;
  Field<Object> no_apply_label;
  BOOST_DESCRIBE_CLASS(GuildApplyWin, (GuildWindow), (apply_grid, no_apply_label), (), ())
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
