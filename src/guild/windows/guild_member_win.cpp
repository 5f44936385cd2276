#include "guild/windows/guild_member_win.h"

#include "config/count_text.h"
#include "config/tips.h"
#include "guild/guild_manager.h"
#include "net/text.h"
#include "player/player_record.h"
#include "shell/format/players.h"
#include "shell/parts/buttons.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"
#include "social/friends/sns_win.h"

namespace {

std::string PostIcon(uint32_t post) {
  if (post == guild_position_chief) return "chief_icon";
  return post == guild_position_vice_chief ? "deputy_icon" : "member_icon";
}

void AskAboutMember(int32_t tip, std::function<void()> on) {
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(tip), std::move(on));
}

}  // namespace

void GuildMemberItem::InitialData(const GuildMemberUnit& member) {
  now_member_unit = member;
  post_icon->SetArt(PostIcon(member.nPosition4));
  name_label->SetText(Written(member.szName3));
  level_label->SetText(std::to_string(member.nLevel6));
  force_label->SetText(PelmCmn::GetNumStr(member.nArmyForce8));
  dev_label->SetText(std::to_string(member.nDev5));
  ShowLastSeen(*login_label, member.nLastLoginTime7);
  const bool own = member.nAccountID1 == CommonData::player_online_info.AccountID;
  object().Get<Sprite>()->SetArt(own ? "row_on" : "row");
}

void GuildMemberItem::OpenGuildMemberWin() {
  OpenWindow<GuildMemberWin>().InitialData(now_member_unit);
}

void GuildMemberWin::InitialData(const GuildMemberUnit& member_info) {
  now_member_unit = member_info;
  member_name_label->SetText(Written(member_info.szName3));
  dev_label->SetText(std::to_string(member_info.nDev5));
  post_icon->SetArt(PostIcon(member_info.nPosition4));
  chief_tab->SetSilently(member_info.nPosition4 == guild_position_chief);
  deputy_tab->SetSilently(member_info.nPosition4 == guild_position_vice_chief);
  member_tab->SetSilently(member_info.nPosition4 == guild_position_member);
  elder_label->Show(member_info.nPosition4 == guild_position_elder);  // no tab gives that post
  RefreshUI(GuildManager::instance().OwnRights());
}

void GuildMemberWin::Refresh() {
  const auto& members = GuildManager::instance().member_list;
  const uint64_t id = now_member_unit.nAccountID1;
  if (std::ranges::count(members, id, &GuildMemberUnit::nAccountID1) == 0) DismissPanel();
}

void GuildMemberWin::RefreshUI(const GuildRight& right) {
  const auto offer = [](CheckBox& post, bool allowed) {
    post.object().untouched = !allowed;
    post.object().SetAlpha(allowed || post.on() ? 1 : .45f);
  };
  offer(*chief_tab, right.Abdicate != 0);
  offer(*deputy_tab, right.AppointDeputy != 0);
  offer(*member_tab, right.AppointDeputy != 0);

  const bool own = now_member_unit.nAccountID1 == CommonData::player_online_info.AccountID;
  const bool outranks =
      GuildManager::instance().my_guild_info.nSelfPosition13 < now_member_unit.nPosition4;
  save_btn->Show(!own && (right.Abdicate != 0 || right.AppointDeputy != 0));
  add_friend_btn->Show(!own);
  EnableButton(*mail_btn, !own, "button2");
  EnableButton(*fire_btn, right.Fire == 1 && outranks, "button2");
}

void GuildMemberWin::WriteEmail() {
  PelmCmn::WritePrivateMail(DataConvert::BytesToStr(now_member_unit.szName3));
}

void GuildMemberWin::AddFriend() { SNSWin::OpenWindow(now_member_unit.nAccountID1); }

void GuildMemberWin::FireFromGuild() {
  AskAboutMember(MB_TEXT::SURE_FIRE_MEMBER,
                 [id = now_member_unit.nAccountID1] { SureFireFromGuild(id); });
}

void GuildMemberWin::SureFireFromGuild(uint64_t account_id) {
  GuildManager::instance().FireFromGuild(account_id);
}

void GuildMemberWin::SavePost() {
  if (chief_tab->on()) {
    if (GuildManager::instance().OwnRights().Abdicate != 1) return;
    return AskAboutMember(MB_TEXT::SURE_ABDICATE_CHIEF, [name = now_member_unit.szName3] {
      GuildManager::instance().AbdicateChief(name);
    });
  }
  if (!deputy_tab->on() && !member_tab->on()) return;  // an elder whose post is left unchanged
  const uint32_t post = deputy_tab->on() ? guild_position_vice_chief : guild_position_member;
  AskAboutMember(MB_TEXT::SURE_SET_GUILD_POST,
                 [member = now_member_unit, post] { SureSavePost(member, post); });
}

void GuildMemberWin::SureSavePost(const GuildMemberUnit& member, uint32_t post) {
  if (post == member.nPosition4) return Dismiss<GuildMemberWin>();
  GuildManager::instance().SetPost(member.nAccountID1, post);
}
