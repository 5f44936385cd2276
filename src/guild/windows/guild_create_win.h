#pragma once
#include "guild/windows/guild_item.h"
#include "shell/windows/window.h"

// For a player without a guild: the list of all guilds, a search by name, and founding a new one.
class GuildCreateWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildCreateWin";
  void InitialData();  // draws the chosen tab
  void Refresh() override;
  void ChangePanel();
  void SearchGuild();
  void CreateGuild();

  Field<CheckBox> guild_list_tab, search_tab, create_tab;
  Field<GuildList> guild_list;
  Field<Pager> pager;
  Field<TextField> search_name_input, guild_name_input;
  Field<List> search_guild_list_grid;
  Field<Object> top_bar_obj, search_hint;
  Field<Label> search_rst_label, need_money_label, own_gold_label, price_label;
  BOOST_DESCRIBE_CLASS(GuildCreateWin, (Window),
                       (InitialData, ChangePanel, SearchGuild, CreateGuild, guild_list_tab,
                        search_tab, create_tab, guild_list, pager, search_name_input,
                        guild_name_input, search_guild_list_grid, top_bar_obj, search_hint,
                        search_rst_label, need_money_label, own_gold_label, price_label),
                       (), ())

 private:
  void ShowSearchResult();
  void ShowFoundingCost();
};
