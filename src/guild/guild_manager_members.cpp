// What officers do: answer applications, expel, give posts, write the introduction.
#include <algorithm>

#include "config/tips.h"
#include "guild/guild_manager.h"
#include "guild/windows/guild_apply_win.h"
#include "guild/windows/guild_info_win.h"
#include "guild/windows/guild_intro_win.h"
#include "guild/windows/guild_member_win.h"
#include "net/request.h"
#include "player/cards/erase_account.h"
#include "shell/windows/notices.h"
#include "world/tile_cache.h"

void GuildManager::DeleteFromApplyList(uint64_t account_id) {
  EraseAccount(apply_list, account_id);
  RefreshBadge();
}

void GuildManager::DeleteFromMemberList(uint64_t account_id) {
  EraseAccount(member_list, account_id);
}

void GuildManager::ModifyPost(uint64_t account_id, uint32_t post) {
  const auto member = std::ranges::find(member_list, account_id, &GuildMemberUnit::nAccountID1);
  if (member != member_list.end()) member->nPosition4 = post;
}

void GuildManager::ShowApplyData(bool open_win) {
  Ask(CTS_GAMECMD_GET_GUILD_JOIN_EVENT_T{});
  OpenGuildApplyWin = open_win;
}

void GuildManager::ShowApplyDataRst(Body body) {
  const bool opens = std::exchange(OpenGuildApplyWin, false);
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_GUILD_JOIN_EVENT_T, GuildJoinEvent>(body);
  if (reply.nRst1 != 0) return;
  apply_list = std::move(rows);
  RefreshBadge();
  if (opens) OpenWindow<GuildApplyWin>().InitialData();
}

void GuildManager::AgreeJoinGuild(uint64_t account_id) {
  Request(CTS_GAMECMD_ACCEPT_GUILD_MEMBER_T{.nMemberID3 = account_id});
}

void GuildManager::AgreeJoinGuildRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_ACCEPT_GUILD_MEMBER_T>(body);
  if (reply.nRst1 != 0)
    return ShowTip(reply.nRst1, {{reply.RST_MEMBER_FULL, MB_TEXT::MY_GUILD_FULL}});
  DeleteFromApplyList(reply.nMemberID2);
  ReqMyGuildMemberData();
  ReqMyGuildData();                                      // the guild is stronger now
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();  // the new member is no longer a stranger
}

void GuildManager::RefuseJoinGuild(uint64_t account_id) {
  Request(CTS_GAMECMD_REFUSE_JOIN_GUILD_T{.nAccountID3 = account_id});
}

void GuildManager::RefuseJoinGuildRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_REFUSE_JOIN_GUILD_T>(body);
  if (reply.nRst1 == 0) DeleteFromApplyList(reply.nAccountID2);
}

void GuildManager::FireFromGuild(uint64_t account_id) {
  Request(CTS_GAMECMD_EXPEL_GUILD_MEMBER_T{.nMemberID3 = account_id});
}

void GuildManager::FireFromGuildRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_EXPEL_GUILD_MEMBER_T>(body);
  if (reply.nRst1 != 0)
    return ShowTip(reply.nRst1,
                   {{reply.RST_JUST_JOIN, MB_TEXT::GUILD_FIRE_AFTER24HOURS},
                    {reply.RST_IN_GLOBAL_MINE, MB_TEXT::CAN_NOT_KICK_MEMBER_IN_CRYSTAL}});
  DeleteFromMemberList(reply.nMemberID2);
  if (my_guild_info.nMemberNum10 > 0) my_guild_info.nMemberNum10--;
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();
}

void GuildManager::SetPost(uint64_t account_id, uint32_t post) {
  Request(CTS_GAMECMD_SET_GUILD_POSITION_T{.nMemberID3 = account_id, .nPosition4 = post});
}

void GuildManager::SetPostRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_SET_GUILD_POSITION_T>(body);
  if (reply.nRst1 != 0)
    return ShowTip(reply.nRst1, {{reply.RST_FULL, MB_TEXT::GUILD_POST_IS_FULL}});
  ModifyPost(reply.nMemberID2, reply.nPosition3);
  Dismiss<GuildMemberWin>();
}

void GuildManager::AbdicateChief(const Text<32>& name) {
  Request(CTS_GAMECMD_ABDICATE_GUILD_T{.szMemberName4 = name});
}

void GuildManager::AbdicateChiefRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_ABDICATE_GUILD_T>(body);
  if (reply.nRst1 != 0)
    return ShowTip(reply.nRst1, {{reply.RST_MEMBER_NOT_IN, MB_TEXT::GUILD_HAVE_NO_THIS_MEMBER}});
  my_guild_info.nSelfPosition13 = guild_position_member;
  RefreshBadge();
  Dismiss<GuildMemberWin>();
  Dismiss<GuildInfoWin>();  // it fetches everything when it opens
}

void GuildManager::SaveGuildIntro(const std::string& intro) {
  GuildIntro = intro;
  CTS_GAMECMD_SET_GUILD_INTRO_T request;
  DataConvert::SetArray(request.nLen3, request.szIntroduction4, intro);
  Request(request);
}

void GuildManager::SaveGuildIntroRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_SET_GUILD_INTRO_T>(body).nRst1 != 0) return;
  DataConvert::SetArray(my_guild_info.nIntroLength15, my_guild_info.szIntro16, GuildIntro);
  Dismiss<GuildIntroWin>();
}
