// The window of the player's own guild. It stores nothing: each redraw reads the manager.
#pragma once
#include "guild/windows/guild_item.h"
#include "protocol/guild_hall.h"
#include "shell/windows/window.h"

class GuildInfoWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildInfoWin";
  static void OpenWindow();

  void InitialData();  // draws the chosen tab
  void Refresh() override { InitialData(); }
  void AskAgain() override;
  void ChangePanel();
  void ChangeEventPanel();

  void OpenGuildApplyWin();
  void QuitGuild();
  void DismissGuild();
  void WriteGuilldMail();
  void ModifyIntro();
  void OpenDonateWin();
  void OpenGuildWar();
  void OpenAllianceHelp();
  void OpenCommentWin();
  void OpenWarSituationWin();
  void OpenAllianceGiftWin();

  Field<CheckBox> guild_info_tab, member_tab, event_tab, guild_list_tab;
  Field<Label> guild_name_label, leader_label, member_label, rank_label, force_label, level_label,
      intro_label, medal_label;
  Field<ProgressBar> guild_exp_slider;
  Field<Object> no_intro_label, no_member_label, no_event_label;
  Field<Object> modify_intro_btn, apply_btn, quit_guild_btn, dismiss_guild_btn;
  Field<Object> apply_prompt_icon, comment_prompt_icon, war_prompt_icon, gift_prompt_icon;
  Field<List> tech_grid, member_grid, event_grid;
  Field<Scroll> member_panel, event_panel;
  Field<Tabs> filter_tabs;
  Field<GuildList> guild_list;
  Field<Pager> turn_page_obj;
  BOOST_DESCRIBE_CLASS(GuildInfoWin, (Window),
                       (InitialData, ChangePanel, ChangeEventPanel, OpenGuildApplyWin, QuitGuild,
                        DismissGuild, WriteGuilldMail, ModifyIntro, OpenDonateWin, OpenGuildWar,
                        OpenAllianceHelp, OpenCommentWin, OpenWarSituationWin, OpenAllianceGiftWin,
                        guild_info_tab, member_tab, event_tab, guild_list_tab, guild_name_label,
                        leader_label, member_label, rank_label, force_label, level_label,
                        intro_label, medal_label, guild_exp_slider, no_intro_label, no_member_label,
                        no_event_label, modify_intro_btn, apply_btn, quit_guild_btn,
                        dismiss_guild_btn, apply_prompt_icon, comment_prompt_icon, war_prompt_icon,
                        gift_prompt_icon, tech_grid, member_grid, event_grid, member_panel,
                        event_panel, filter_tabs, guild_list, turn_page_obj),
                       (), ())

 private:
  void ShowHall();
  void ShowMembers();
  void ShowEvents();
  void AskForEvents();
};

// A technology's level at a glance, in the hall.
class GuildTechBar : public Component {
 public:
  void InitialData(const GuildTechUnit& tech);

  Field<Sprite> tech_icon;
  Field<Label> tech_label, tech_level_label;
  Field<ProgressBar> tech_dev_progress;
  BOOST_DESCRIBE_CLASS(GuildTechBar, (),
                       (tech_icon, tech_label, tech_level_label, tech_dev_progress), (), ())
};

class GuildEventItem : public Component {
 public:
  void InitialData(const GuildEvent& event_data);

  Field<Label> content_label, time_label;
  BOOST_DESCRIBE_CLASS(GuildEventItem, (), (content_label, time_label), (), ())
};
