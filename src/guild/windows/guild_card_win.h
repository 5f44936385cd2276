#pragma once
#include "protocol/guild.h"
#include "shell/windows/window.h"

// Any guild's card, where a player without a guild can apply to join.
class GuildCardWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildCardWin";
  void InitialData(const GuildCard& guild_card);
  void Refresh() override;  // a player who has been admitted elsewhere can't apply any more
  void OperateGuild();      // applies, or withdraws the application
  void ContactLeader();

  Field<Label> guild_name_label, rank_label, num_label, force_label, leader_label, level_label,
      intro_label, operate_label;
  Field<Object> mail_btn, operate_btn, no_intro_label;
  BOOST_DESCRIBE_CLASS(GuildCardWin, (Window),
                       (OperateGuild, ContactLeader, guild_name_label, rank_label, num_label,
                        force_label, leader_label, level_label, intro_label, operate_label,
                        mail_btn, operate_btn, no_intro_label),
                       (), ())

 private:
  GuildCard now_card;
};
