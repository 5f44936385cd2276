#include "guild/windows/guild_comment_win.h"

#include <algorithm>

#include "config/tips.h"
#include "guild/guild_manager.h"
#include "net/text.h"
#include "player/player_record.h"
#include "player/status/kingdom_status_manager.h"
#include "shell/format/format.h"
#include "shell/format/input_rules.h"
#include "shell/format/players.h"
#include "shell/format/shown_time.h"
#include "shell/parts/rows.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"

int32_t GuildCommentWin::GetPageNum(int32_t num) {
  return std::min(PelmCmn::GetPageNum(num, GuildManager::comment_paze_size),
                  GuildManager::max_comment_page);
}

void GuildCommentWin::Start() {
  pager->on_turn = [this](int32_t) { GetCommentData(); };
  GetCommentData();
}

void GuildCommentWin::GetCommentData() {
  GuildManager::instance().GetComment(pager->page(), GuildManager::comment_paze_size);
}

void GuildCommentWin::InitialData() {
  const GuildManager& guild = GuildManager::instance();
  const int32_t pages = GetPageNum(static_cast<int32_t>(guild.total_comment_num));
  RefillRows<GuildCommentItem>(*comment_table, guild.guild_comment_list, guild.comment_paze_size);
  if (pager->Show(guild.comment_page, pages)) comment_panel->ToStart();
  no_comment_label->Show(guild.total_comment_num == 0);
}

void GuildCommentWin::OpenWriteCommentWin() { OpenWindow<GuildWriteCommentWin>(); }

void GuildCommentItem::InitialData(const GuildComment& comment_data) {
  now_comment = comment_data;
  charname->SetText(Written(comment_data.szName3));
  time->SetText(DataConvert::TimeIntToStr(comment_data.nTime5));
  content->SetText(Written(comment_data.szText7));
  del_icon->Show(comment_data.nCharID1 == CommonData::player_online_info.AccountID ||
                 GuildManager::instance().OwnRights().ModifyComment == 1);
}

void GuildCommentItem::WriteMail() {
  PelmCmn::WritePrivateMail(DataConvert::BytesToStr(now_comment.szName3));
}

void GuildCommentItem::DeleteComment() {
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_DELETE_COMMENT),
                                       [id = now_comment.nID4] { SureDeleteComment(id); });
}

void GuildCommentItem::SureDeleteComment(uint32_t id) {
  GuildManager::instance().DeleteComment(id);
}

void GuildWriteCommentWin::SendComment() {
  if (KingdomStatusManager::instance().GetStatus(STATUS_DETAIL_TYPE::BAN_MAIL).nEventID1 != 0)
    return;
  if (PelmCmn::CheckContent(content_input->text()))
    GuildManager::instance().AddComment(content_input->text());
}
