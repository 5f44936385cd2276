// The members who are under attack, and by whom.
#pragma once
#include "protocol/guild_hall.h"
#include "shell/windows/window.h"

class GuildWarSituationWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildWarSituationWin";
  void InitialData();
  void AskAgain() override;

  Field<Scroll> situation_panel;
  Field<List> situation_grid;
  Field<Object> help_label, no_situation_label;
  BOOST_DESCRIBE_CLASS(GuildWarSituationWin, (Window),
                       (situation_panel, situation_grid, help_label, no_situation_label), (), ())
};

class GuildWarSituationItem : public Component {
 public:
  void InitialData(const GuildCombatStatus& data);

  Field<Sprite> icon;
  Field<Label> attacker_label, defender_label, threat_label;
  BOOST_DESCRIBE_CLASS(GuildWarSituationItem, (),
                       (icon, attacker_label, defender_label, threat_label), (), ())
};
