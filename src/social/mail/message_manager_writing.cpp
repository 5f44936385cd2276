#include "config/tips.h"
#include "net/request.h"
#include "player/player_record.h"
#include "player/status/kingdom_status_manager.h"
#include "shell/format/input_rules.h"
#include "shell/windows/notices.h"
#include "social/mail/composers.h"
#include "social/mail/message_manager.h"

static bool IsBannedBy(uint32_t status) {
  return KingdomStatusManager::instance().GetStatus(status).nEventID1 != 0;
}

void MessageManager::SendMailByName(const std::string& receive_name, const std::string& title_name,
                                    const std::string& content) {
  if (IsBannedBy(STATUS_DETAIL_TYPE::BAN_MAIL)) return;
  CTS_GAMECMD_ADD_MAIL_BY_NAME_T request{.szToCharName4 = receive_name};
  if (receive_name.empty()) return WarnWithTip(MB_TEXT::RECEIVER_IS_NULL);
  if (receive_name.size() > request.szToCharName4.size())  // cut short, it might name someone else
    return WarnWithTip(MB_TEXT::TITLE_TOO_LONG);
  if (!PelmCmn::CheckContent(content)) return;
  DataConvert::SetArray(request.nTitleLen5, request.szTitle6, title_name);
  DataConvert::SetArray(request.nTextLen7, request.szText8, content);
  Send(request);
  net_hooks.AddLoadingCmd(GAMECMD_ADD_MAIL, /*wish=*/true);
}

void MessageManager::SendMailRst(Body body) {
  using Reply = STC_GAMECMD_ADD_MAIL_T;
  const int32_t code = DataConvert::ByteToStruct<Reply>(body).nRst1;
  if (code == Reply::RST_OK || code == Reply::RST_BLACK_LIST) {  // nobody is told of a block
    Dismiss<WriteMessageWin>();
    return;
  }
  ShowTip(code, {{Reply::RST_RECEIVER_NOT_EXIST, MB_TEXT::NO_FIND_THIS_PLAYER},
                 {Reply::RST_SENDER_SEND_MAX, MB_TEXT::SEND_TOO_MUCH},
                 {Reply::RST_RECEIVER_MAIL_FULL, MB_TEXT::OTHER_MAIL_IS_FULL},
                 {Reply::RST_CANNOT_SEND_SELF, MB_TEXT::NOT_SEND_MAIL_SELF}});
}

void MessageManager::SendGuildMail(const std::string& title, const std::string& content) {
  if (IsBannedBy(STATUS_DETAIL_TYPE::BAN_MAIL) || !PelmCmn::CheckContent(content)) return;
  if (CommonData::player_online_info.AllianceID == 0)  // expelled while writing
    return PromptWithTip(MB_TEXT::YOU_NOT_IN_GUILD);
  CTS_GAMECMD_ADD_GUILD_MAIL_T request;
  DataConvert::SetArray(request.nTitleLen3, request.szTitle4, title);
  DataConvert::SetArray(request.nTextLen5, request.szText6, content);
  Request(request);
}

void MessageManager::SendGuildMailRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_ADD_GUILD_MAIL_T>(body).nRst1 == 0)
    Dismiss<WriteSpecialMessageWin>();
}

void MessageManager::SendGMMail(const std::string& content) {
  if (IsBannedBy(STATUS_DETAIL_TYPE::BAN_GM_MAIL) || !PelmCmn::CheckContent(content)) return;
  CTS_GAMECMD_ADD_GM_MAIL_T request;
  DataConvert::SetArray(request.nTextLen3, request.szText4, content);
  Request(request);
}

void MessageManager::SendGMMailRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_ADD_GM_MAIL_T>(body).nRst1 == 0)
    Dismiss<WriteSpecialMessageWin>();
}
