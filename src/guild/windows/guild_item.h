#pragma once
#include "protocol/guild.h"
#include "shell/engine_names.h"
#include "shell/parts/pager.h"

// One guild in a list; its button opens the guild's card.
class GuildItem : public Component {
 public:
  void InitialData(const GuildSmpInfo& guild_info);
  void OpenGuildDetailWin();

  Field<Label> rank_label, guild_name_label, num_label, force_label, leader_label, opereate_label;
  Field<Button> operate_btn;
  BOOST_DESCRIBE_CLASS(GuildItem, (),
                       (OpenGuildDetailWin, rank_label, guild_name_label, num_label, force_label,
                        leader_label, opereate_label, operate_btn),
                       (), ())

 private:
  GuildSmpInfo now_guild_info;
};

// The page of the guild directory that the manager holds: <use layout="Guild/GuildList"/>.
class GuildList : public Component {
 public:
  void InitialData(Pager& pager);

  Field<Scroll> guild_list_panel;
  Field<List> guild_list_grid;
  Field<Object> no_guild_label;
  BOOST_DESCRIBE_CLASS(GuildList, (), (guild_list_panel, guild_list_grid, no_guild_label), (), ())
};
