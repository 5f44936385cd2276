#include "social/mail/mail_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "shell/scene/scene_hooks.h"
#include "social/mail/announce_win.h"
#include "social/mail/composers.h"
#include "social/mail/message_items.h"
#include "social/mail/message_win.h"

void AddMailFeature() {
  scene_hooks.CheckUnreadAnnounce = [] { MessageManager::instance().CheckUnreadAnnounce(); };

  engine::Register<MessageManager>("MessageManager");
  engine::Register<MessageWin>("MessageWin");
  engine::Register<MessageItem>("MessageItem");
  engine::Register<AnnounceItem>("AnnounceItem");
  engine::Register<MailDetailPanel>("MailDetailPanel");
  engine::Register<AnnounceWin>("AnnounceWin");
  engine::Register<WriteMessageWin>("WriteMessageWin");
  engine::Register<WriteSpecialMessageWin>("WriteSpecialMessageWin");

  OnReply<&MessageManager::ReqPersonalMsgDataRst>(GAMECMD_GET_MAIL);
  OnReply<&MessageManager::NewMail>(GAMECMD_NEW_MAIL);
  OnReply<&MessageManager::ReadMailRst>(GAMECMD_READ_MAIL);
  OnReply<&MessageManager::ReqDeleteMailRst>(GAMECMD_DELETE_MAIL);
  OnReply<&MessageManager::DeleteAllRst>(GAMECMD_DELETE_MAIL_ALL);
  OnReply<&MessageManager::ClaimAwardMailRst>(GAMECMD_FETCH_MAIL_AWARD);
  OnReply<&MessageManager::SendMailRst>(GAMECMD_ADD_MAIL);
  OnReply<&MessageManager::SendGuildMailRst>(GAMECMD_ADD_GUILD_MAIL);
  OnReply<&MessageManager::SendGMMailRst>(GAMECMD_ADD_GM_MAIL);
  OnReply<&MessageManager::ReqAnnounceDataRst>(GAMECMD_GET_NOTIFICATION);
  OnReply<&MessageManager::NewAnnounceData>(GAMECMD_NEW_NOTIFICATION);
  AwaitAtStart({GAMECMD_GET_MAIL});
}
