#include "guild/guild_manager.h"

#include <algorithm>

#include "army/soldier_manager.h"
#include "config/tips.h"
#include "guild/windows/guild_info_win.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_record.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"

void GuildManager::Start() {
  ReqControlAllianceGift();
  ReqGuildTechInfo(false);
  AskForBadge();
}

const GuildRight& GuildManager::OwnRights() const {
  return PelmCmn::GetGuildRight(my_guild_info.nSelfPosition13);
}

void GuildManager::RefreshBadge() const {
  const bool member = CommonData::player_online_info.AllianceID != 0;
  // The player's post is 0 until ReqMyGuildData is answered. Until then, rely on the server: it
  // lists applicants only for members who may answer them.
  const bool admits = my_guild_info.nSelfPosition13 == 0 || OwnRights().AgreeApply == 1;
  engine::Root()
      .Child<Object>("guild_badge")
      ->Show(member && (war_situation || gift_claim || (admits && !apply_list.empty())));
}

void GuildManager::Await(uint32_t number, bool show_loading) {
  LoadingManager& loading = LoadingManager::instance();
  show_loading ? loading.AddLoadingCmd(number) : loading.AddLoadingCmdNoAnim(number);
}

void GuildManager::OpenGuildWin() {
  const bool member = CommonData::player_online_info.AllianceID != 0;
  (member ? OpenGuildInfoWin : OpenCreateGuildWin) = true;
  member ? AskForHall(0) : ReqGuildList(0, item_num_max, false);
  LoadingManager::instance().ShowLoading();
}

void GuildManager::AskForHall(uint32_t list_page) {
  ReqMyGuildMemberData();
  ShowApplyData(false);
  ReqGuildList(list_page, item_num_max, false);
  ReqMyGuildData();
  GetCommentMaxID();
}

void GuildManager::AskForAttacksAndGifts() {
  GetWarSituationStatus();
  GetGiftStatus();
}

void GuildManager::AskForBadge() {
  AskForAttacksAndGifts();
  Send(CTS_GAMECMD_GET_GUILD_JOIN_EVENT_T{});  // lists none unless the player may admit members
}

void GuildManager::ReqMyGuildData() { Send(CTS_GAMECMD_GET_GUILD_INFO_T{}); }

void GuildManager::ReqMyGuildDataRst(Body body) {
  if (DataConvert::Take<STC_GAMECMD_GET_GUILD_INFO_T>(body).nRst1 != 0) return;
  my_guild_info = DataConvert::Take<GuildUnit>(body);
  CommonData::player_online_info.AllianceID = my_guild_info.nGuildID1;
  CommonData::player_online_info.AllianceName = DataConvert::BytesToStr(my_guild_info.szGuildName3);
  if (!std::exchange(OpenGuildInfoWin, false)) return;
  GuildInfoWin::OpenWindow();
  LoadingManager::instance().HideLoading();
}

void GuildManager::ReqMyGuildMemberData() { Send(CTS_GAMECMD_GET_GUILD_MEMBER_T{}); }

void GuildManager::ReqMyGuildMemberDataRst(Body body) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_GUILD_MEMBER_T, GuildMemberUnit>(body);
  if (reply.nRst1 != 0) return;
  member_list = std::move(rows);
  my_guild_info.nMemberNum10 = reply.nNum2;
  SortMembers();
}

void GuildManager::SortMembers() {
  std::ranges::stable_sort(member_list,
                           [](const auto& a, const auto& b) { return SortMemberList(a, b) < 0; });
}

// By post; then members seen in the last day, by how much they gave; then the others, by how long
// they have been away.
int32_t GuildManager::SortMemberList(const GuildMemberUnit& a, const GuildMemberUnit& b) {
  constexpr uint32_t kDay = 86400;
  const auto lower_first = [](uint32_t x, uint32_t y) { return (x > y) - (x < y); };
  if (a.nPosition4 != b.nPosition4) return lower_first(a.nPosition4, b.nPosition4);
  if (a.nLastLoginTime7 > kDay || b.nLastLoginTime7 > kDay)
    return lower_first(a.nLastLoginTime7, b.nLastLoginTime7);
  return lower_first(b.nDev5, a.nDev5);
}

void GuildManager::BeAgreedApply(Body body) {
  my_guild_info.nGuildID1 = DataConvert::ByteToStruct<STC_GAMECMD_IN_GUILD_T>(body).nGuildID1;
  CommonData::player_online_info.AllianceID = my_guild_info.nGuildID1;
  ReqGuildTechInfo(false);
  ReqMyGuildData();
  SoldierManager::instance().UploadArmyShadow();
}

void GuildManager::BeChangedPost(Body body) {
  my_guild_info.nSelfPosition13 =
      DataConvert::ByteToStruct<STC_GAMECMD_NEW_GUILD_POSITION_T>(body).nPosition1;
  RefreshBadge();
}

void GuildManager::BeFiredFromGuild(Body) { LeaveGuild(); }

void GuildManager::QuitGuild() {
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_QUIT_GUILD),
                                       [] { instance().SureQuitGuild(); });
}

void GuildManager::SureQuitGuild() { Request(CTS_GAMECMD_EXIT_GUILD_T{}); }

void GuildManager::QuitGuildRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_EXIT_GUILD_T>(body);
  if (reply.nRst1 == 0) return LeaveGuild();
  ShowTip(reply.nRst1, {{reply.RST_IN_GLOBAL_MINE, MB_TEXT::CAN_NOT_LEAVE_ALLIANCE_IN_CRYSTAL},
                        {reply.RST_JUST_JOIN, MB_TEXT::GUILD_QUIT_AFTER24HOURS}});
}

void GuildManager::DismissGuild() {
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_DISMISS_GUILD),
                                       [] { instance().SureDismissGuild(); });
}

void GuildManager::SureDismissGuild() { Request(CTS_GAMECMD_DISMISS_GUILD_T{}); }

void GuildManager::DismissGuildRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_DISMISS_GUILD_T>(body);
  if (reply.nRst1 == 0) return LeaveGuild();
  ShowTip(reply.nRst1, {{reply.RST_IN_GLOBAL_MINE, MB_TEXT::CAN_NOT_DISMISS_ALLIANCE_IN_CRYSTAL}});
}

// The lists and the windows that show them stay until the next replies replace them.
void GuildManager::LeaveGuild() {
  CommonData::player_online_info.AllianceID = 0;
  CommonData::player_online_info.AllianceName.clear();
  guild_tech_map.clear();
  my_guild_info = {};
  Dismiss<GuildInfoWin>();
  RefreshBadge();
  SoldierManager::instance().UploadArmyShadow();
}
