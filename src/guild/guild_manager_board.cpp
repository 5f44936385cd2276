// The board on which the members write.
#include <algorithm>

#include "engine/platform/settings.h"
#include "guild/guild_manager.h"
#include "guild/windows/guild_comment_win.h"
#include "net/request.h"
#include "shell/windows/window.h"

namespace {

constexpr const char* kSeenCommentKey = "GuildCommentID";  // one for the device, not the account

void FetchBoardAgain() {
  Dismiss<GuildWriteCommentWin>();
  if (auto* window = engine::FindFirst<GuildCommentWin>()) window->GetCommentData();
}

}  // namespace

bool GuildManager::HasUnseenComment() const {
  return static_cast<uint32_t>(engine::settings::Int(kSeenCommentKey)) < comment_max_id;
}

void GuildManager::GetCommentMaxID() { Ask(CTS_GAMECMD_GET_GUILD_COMMENT_MAX_ID_T{}); }

void GuildManager::GetCommentMaxIDRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_GUILD_COMMENT_MAX_ID_T>(body);
  if (reply.nRst1 == 0) comment_max_id = reply.nMaxID2;
}

void GuildManager::GetComment(uint32_t page, uint32_t pagesize) {
  Ask(CTS_GAMECMD_GET_GUILD_COMMENT_T{.nPage3 = comment_page.Ask(page), .nPageSize4 = pagesize});
}

void GuildManager::GetCommentRst(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_GUILD_COMMENT_T, GuildComment>(body);
  if (reply.nRst1 != 0) return;
  guild_comment_list = std::move(rows);
  total_comment_num = reply.nTotalNum2;
  comment_page.Confirm(total_comment_num, comment_paze_size);
  for (const GuildComment& comment : guild_comment_list)
    comment_max_id = std::max(comment_max_id, comment.nID4);
  engine::settings::SetInt(kSeenCommentKey, static_cast<int>(comment_max_id));
}

void GuildManager::AddComment(const std::string& comment) {
  CTS_GAMECMD_ADD_GUILD_COMMENT_T request;
  DataConvert::SetArray(request.nTextLen3, request.szText4, comment);
  Request(request);
}

void GuildManager::AddCommentRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_ADD_GUILD_COMMENT_T>(body).nRst1 != 0) return;
  FetchBoardAgain();
  if (auto* board = engine::FindFirst<GuildCommentWin>()) board->comment_panel->ToStart();
}

void GuildManager::DeleteComment(uint32_t ID) {
  Request(CTS_GAMECMD_DEL_GUILD_COMMENT_T{.nID3 = ID});
}

void GuildManager::DeleteCommentRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_DEL_GUILD_COMMENT_T>(body).nRst1 == 0)
    FetchBoardAgain();
}
