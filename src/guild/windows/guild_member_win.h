// A member of the player's guild: the row in the list, and the card.
#pragma once
#include "config/tables/guild_tables.h"
#include "protocol/guild.h"
#include "shell/windows/window.h"

class GuildMemberItem : public Component {
 public:
  void InitialData(const GuildMemberUnit& member);
  void OpenGuildMemberWin();

  Field<Sprite> post_icon;
  Field<Label> name_label, level_label, force_label, login_label, dev_label;
  BOOST_DESCRIBE_CLASS(GuildMemberItem, (),
                       (OpenGuildMemberWin, post_icon, name_label, level_label, force_label,
                        login_label, dev_label),
                       (), ())

 private:
  GuildMemberUnit now_member_unit;
};

// Offers what the player's own post allowed when the card was opened.
class GuildMemberWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildMemberWin";
  void InitialData(const GuildMemberUnit& member_info);
  void Refresh() override;  // closes when the member has left
  void WriteEmail();
  void AddFriend();
  void FireFromGuild();
  void SavePost();

  Field<Label> member_name_label, dev_label;
  Field<Sprite> post_icon;
  Field<CheckBox> chief_tab, deputy_tab, member_tab;
  Field<Button> mail_btn, fire_btn;
  Field<Object> save_btn, add_friend_btn, elder_label;
  BOOST_DESCRIBE_CLASS(GuildMemberWin, (Window),
                       (WriteEmail, AddFriend, FireFromGuild, SavePost, member_name_label,
                        dev_label, post_icon, chief_tab, deputy_tab, member_tab, mail_btn, fire_btn,
                        save_btn, add_friend_btn, elder_label),
                       (), ())

 private:
  void RefreshUI(const GuildRight& right);
  // Called once the player has confirmed. The card may be gone by then.
  static void SureFireFromGuild(uint64_t account_id);
  static void SureSavePost(const GuildMemberUnit& member, uint32_t post);

  GuildMemberUnit now_member_unit;
};

// A form for the next chief's name. Nothing reads it: the member's card hands over the post.
class GuildAbdicateWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildAbdicateWin";

  Field<TextField> member_name_label;
  BOOST_DESCRIBE_CLASS(GuildAbdicateWin, (Window), (member_name_label), (), ())
};
