#include "guild/windows/guild_info_win.h"

#include "config/labels.h"
#include "guild/guild_manager.h"
#include "guild/guild_texts.h"
#include "guild/windows/guild_comment_win.h"
#include "guild/windows/guild_intro_win.h"
#include "guild/windows/guild_member_win.h"
#include "login/settings/setting_win.h"
#include "modes/guild_instance/guild_instance_manager.h"
#include "net/text.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/format/players.h"
#include "shell/format/shown_time.h"
#include "shell/parts/rows.h"
#include "social/mail/composers.h"

void GuildInfoWin::OpenWindow() {
  GuildInfoWin& window = ::OpenWindow<GuildInfoWin>();
  if (!window.alive()) return;
  window.turn_page_obj->ToStart();
  window.InitialData();
  GuildManager::instance().AskForAttacksAndGifts();
}

void GuildInfoWin::InitialData() {
  medal_label->SetText(PelmCmn::GetNumStr(PelmCmn::GetMedalNum()));  // shown above the tabs
  turn_page_obj->object().Show(!guild_info_tab->on());
  if (guild_info_tab->on())
    ShowHall();
  else if (member_tab->on())
    ShowMembers();
  else if (event_tab->on())
    ShowEvents();
  else if (guild_list_tab->on())
    guild_list->InitialData(*turn_page_obj);
}

void GuildInfoWin::ChangePanel() {
  GuildManager& guild = GuildManager::instance();
  turn_page_obj->ToStart();
  for (auto* panel : {&member_panel, &event_panel, &guild_list->guild_list_panel})
    (*panel)->ToStart();
  if (event_tab->on()) {  // the log is drawn when its page arrives
    filter_tabs->SelectSilently(0);
    turn_page_obj->object().Hide();
    quit_guild_btn->Hide();
    return AskForEvents();
  }
  InitialData();
  if (guild_list_tab->on() && guild.guild_list_page != 0)
    guild.ReqGuildList(0, guild.item_num_max, true);
}

void GuildInfoWin::AskAgain() {
  GuildManager& guild = GuildManager::instance();
  guild.AskForHall(guild.guild_list_page);
  if (event_tab->on()) AskForEvents();
}

// ---- the hall

void GuildInfoWin::ShowHall() {
  const GuildManager& guild = GuildManager::instance();
  const GuildUnit& info = guild.my_guild_info;
  guild_name_label->SetText(Written(info.szGuildName3));
  leader_label->SetText(Written(info.szLeaderName6));
  member_label->SetText(OutOf(info.nMemberNum10, info.nMemberMaxNum11));
  rank_label->SetText(std::to_string(info.nRank8));
  force_label->SetText(PelmCmn::GetNumStr(info.nArmyForce9));
  level_label->SetText(std::to_string(info.nLevel12));
  intro_label->SetText(Written(info.szIntro16));
  no_intro_label->Show(intro_label->text().empty());
  guild_exp_slider->Set(Development::OfGuild().Share());

  std::vector<GuildTechUnit> techs;  // all six, even if a new guild's are still unknown
  for (uint32_t id = PropertyType::ATK; id <= PropertyType::ACCURATE; id++) {
    techs.push_back(guild.GetGuildTechInfo(id));
    techs.back().nExcelID1 = id;
  }
  RefillRows<GuildTechBar>(*tech_grid, techs, techs.size());

  const bool admits = guild.OwnRights().AgreeApply == 1;
  apply_btn->Show(admits);
  apply_prompt_icon->Show(admits && !guild.apply_list.empty());
  modify_intro_btn->Show(guild.OwnRights().ModifyIntro == 1);
  comment_prompt_icon->Show(guild.HasUnseenComment());
  war_prompt_icon->Show(guild.war_situation);
  gift_prompt_icon->Show(guild.gift_claim);
}

void GuildInfoWin::OpenGuildApplyWin() {
  apply_prompt_icon->Hide();
  GuildManager::instance().ShowApplyData(true);
}

void GuildInfoWin::WriteGuilldMail() { WriteSpecialMessageWin::OpenWindow().WriteToGuild(); }

void GuildInfoWin::ModifyIntro() {
  ::OpenWindow<GuildIntroWin>().InitialData(
      DataConvert::BytesToStr(GuildManager::instance().my_guild_info.szIntro16));
}

void GuildInfoWin::OpenDonateWin() { GuildManager::instance().ReqGuildTechInfo(true); }

void GuildInfoWin::OpenGuildWar() { GuildInstanceManager::instance().OpenInstanceScene(); }

void GuildInfoWin::OpenAllianceHelp() { SettingWin::OpenHelp(SettingWin::OpenHelpAlliance); }

void GuildInfoWin::OpenCommentWin() {
  ::OpenWindow<GuildCommentWin>();
  comment_prompt_icon->Hide();
}

void GuildInfoWin::OpenWarSituationWin() { GuildManager::instance().GetAllianceWarSitutation(); }

void GuildInfoWin::OpenAllianceGiftWin() { GuildManager::instance().GetGiftList(true); }

void GuildTechBar::InitialData(const GuildTechUnit& tech) {
  const Development development = Development::OfTech(tech);
  tech_icon->SetArt(PelmCmn::GetPropertyIconName(tech.nExcelID1));
  tech_label->SetText(development.name);
  tech_level_label->SetText(std::to_string(development.level));
  tech_dev_progress->Set(development.Share());
}

// ---- the members

void GuildInfoWin::ShowMembers() {
  constexpr int32_t kPage = GuildManager::item_num_max;
  const auto& members = GuildManager::instance().member_list;
  if (turn_page_obj->Show(turn_page_obj->page(), PagesOf(members.size()))) member_panel->ToStart();
  turn_page_obj->on_turn = [this](int32_t) { ShowMembers(); };
  RefillRows<GuildMemberItem>(*member_grid,
                              std::span(members).subspan(turn_page_obj->page() * kPage), kPage);
  no_member_label->Show(members.empty());
}

// ---- the log, and the ways out

void GuildInfoWin::ShowEvents() {
  const GuildManager& guild = GuildManager::instance();
  RefillRows<GuildEventItem>(*event_grid, guild.event_list, guild.item_num_max);
  no_event_label->Show(guild.event_list.empty());
  if (turn_page_obj->Show(guild.event_page, PagesOf(guild.guild_event_max))) event_panel->ToStart();
  turn_page_obj->on_turn = [this](int32_t) { AskForEvents(); };
  const bool chief = guild.my_guild_info.nSelfPosition13 == guild_position_chief;
  dismiss_guild_btn->Show(chief);
  quit_guild_btn->Show(!chief);
}

void GuildInfoWin::ChangeEventPanel() {
  turn_page_obj->ToStart();
  event_panel->ToStart();
  AskForEvents();
}

void GuildInfoWin::AskForEvents() {
  using enum CTS_GAMECMD_GET_GUILD_EVENT_T::event_type;
  constexpr uint32_t kEventTypesByFilter[] = {
      guild_event_combat | guild_event_donation | guild_event_elite_challenge | guild_event_dynamic,
      guild_event_combat, guild_event_donation, guild_event_elite_challenge, guild_event_dynamic};
  const auto filter = static_cast<size_t>(filter_tabs->selected());
  GuildManager::instance().ReqGuildEvent(
      filter < std::size(kEventTypesByFilter) ? kEventTypesByFilter[filter] : 0,
      turn_page_obj->page(), GuildManager::item_num_max, true);
}

void GuildInfoWin::QuitGuild() { GuildManager::instance().QuitGuild(); }

void GuildInfoWin::DismissGuild() { GuildManager::instance().DismissGuild(); }

void GuildEventItem::InitialData(const GuildEvent& event_data) {
  content_label->SetText(Written(event_data.Content5));  // it holds players' names
  time_label->SetText(DataConvert::TimeIntToSMPStr(event_data.nTime3));
}
