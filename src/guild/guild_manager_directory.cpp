// The list of all guilds, and the ways into one: applying and founding.
#include "config/labels.h"
#include "config/tips.h"
#include "guild/guild_manager.h"
#include "guild/windows/guild_card_win.h"
#include "guild/windows/guild_create_win.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

void GuildManager::ReqGuildList(uint32_t page, uint32_t page_size, bool show_loading) {
  Send(CTS_GAMECMD_GET_GUILD_LIST_T{.nPage3 = guild_list_page.Ask(page), .nPageSize4 = page_size});
  Await(GAMECMD_GET_GUILD_LIST, show_loading);
}

// After a refusal, the windows keep the page that they had.
void GuildManager::ReqGuildListRst(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_GUILD_LIST_T, GuildSmpInfo>(body);
  if (reply.nRst1 == 0) {
    guild_list = std::move(rows);
    guild_num_max = reply.nTotalNum2;
    guild_list_page.Confirm(guild_num_max);
  }
  if (std::exchange(OpenCreateGuildWin, false)) {
    OpenWindow<GuildCreateWin>().InitialData();
    LoadingManager::instance().HideLoading();
  }
}

void GuildManager::SearchGuild(const std::string& guild_name) {
  Ask(CTS_GAMECMD_SEARCH_GUILD_T{.szName4 = guild_name});
}

void GuildManager::SearchGuildRst(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<STC_GAMECMD_SEARCH_GUILD_T, GuildSmpInfo>(body);
  if (reply.nRst1 != 0) return;
  search_guild_list = std::move(rows);
  if (auto* window = engine::FindFirst<GuildCreateWin>()) window->InitialData();
}

void GuildManager::CreateGuild(const std::string& guild_name) {
  Request(CTS_GAMECMD_CREATE_GUILD_T{.szGuildName4 = guild_name});
}

void GuildManager::CreateGuildRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CREATE_GUILD_T>(body);
  if (reply.nRst1 != 0)
    return ShowTip(reply.nRst1, {{reply.RST_NAME_INVALID, MB_TEXT::BAD_CHAR},
                                 {reply.RST_GOLD, MB_TEXT::GOLD_NOT_ENOUGH},
                                 {reply.RST_NAME_DUP, MB_TEXT::GUILD_NAME_DUPLICATE}});
  PlayerInfoManager::instance().SubRes(RESOURCE_TYPE::GOLD, reply.nGold3);
  CommonData::player_online_info.AllianceID = reply.nGuildID2;
  Dismiss<GuildCreateWin>();
  OpenGuildWin();
}

void GuildManager::ShowGuildDetailWin(uint64_t guild_id) {
  Ask(CTS_GAMECMD_GET_GUILD_CARD_T{.nGuildID3 = guild_id});
}

void GuildManager::ShowGuildDetailWinRst(Body body) {
  if (DataConvert::Take<STC_GAMECMD_GET_GUILD_CARD_T>(body).nRst1 != 0) return;
  const auto card = DataConvert::Take<GuildCard>(body);
  OpenWindow<GuildCardWin>().InitialData(card);
}

void GuildManager::ApplyJoinGuild(uint64_t guild_id) {
  Request(CTS_GAMECMD_JOIN_GUILD_T{.nGuildID3 = guild_id});
}

void GuildManager::ApplyJoinGuildRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_JOIN_GUILD_T>(body);
  if (reply.nRst1 != 0)
    return ShowTip(reply.nRst1, {{reply.RST_GUILD_FULL, MB_TEXT::OTHER_GUILD_FULL}});
  PromptWithTip(MB_TEXT::APPLY_SUCCESS);
  RefreshDataAfterApply(true, reply.nGuildID2);
}

void GuildManager::CancelApplyJoinGuild(uint64_t guild_id) {
  Request(CTS_GAMECMD_CANCEL_JOIN_GUILD_T{.nGuildID3 = guild_id});
}

void GuildManager::CancelApplyJoinGuildRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CANCEL_JOIN_GUILD_T>(body);
  if (reply.nRst1 == 0) RefreshDataAfterApply(false, reply.nGuildID2);
}

void GuildManager::RefreshDataAfterApply(bool apply, uint64_t guild_id) {
  for (auto* list : {&guild_list, &search_guild_list})
    for (GuildSmpInfo& guild : *list)
      if (guild.nGuildID1 == guild_id) guild.bApplyJoin11 = apply;
  Dismiss<GuildCardWin>();
}
