#include "social/mail/message_items.h"

#include "config/tips.h"
#include "replay/battle_log_win.h"
#include "shell/format/shown_time.h"
#include "social/mail/mail_texts.h"
#include "social/mail/message_win.h"
#include "world/windows/detect_result_win.h"

static MessageWin& MailboxOf(const Component& row) {
  auto* mailbox = row.object().Above<MessageWin>();
  return mailbox ? *mailbox : engine::Blank<MessageWin>();
}

void MessageItem::InitialData(uint32_t id) {
  mail_id = id;
  const MailUnit* mail = MessageManager::instance().FindMail(id);
  if (id == 0 || !mail) return object().Hide();
  std::string title = OneLine(mail->szTitle12);
  if (mail->nType3 == MAIL_TYPE_GUILD)
    title += PelmCmn::GetWarnErrTipFromMB(MB_TEXT::ALLIANCE_MAIL_TITLE);
  title_label->SetText(title);
  from_label->SetText(FromLine(*mail, false));
  time->SetText(DataConvert::TimeIntToSMPStr(mail->nTime6));
  const bool award = mail->nType3 == MAIL_TYPE_SYSTEM && mail->nFlag4 == MAIL_FLAG_AWARD;
  claim_btn->Show(award);
  delete_btn->Show(!award);
  chosen->Show(MailboxOf(*this).IsReading(id));
  SetReadIcon(mail->bReaded5);
}

void MessageItem::SetReadIcon(uint8_t readed) {
  read_icon->SetArt(readed == 1 ? "mail_read" : "mail_unread");
  title_label->object().SetAlpha(readed == 1 ? .7f : 1);
}

void MessageItem::OpenDetailWin() {
  MessageManager& store = MessageManager::instance();
  const MailUnit* held = store.FindMail(mail_id);
  if (!held) return;
  const MailUnit mail = *held;
  switch (mail.nType3 == MAIL_TYPE_SYSTEM ? mail.nFlag4 : uint8_t{MAIL_FLAG_NORMAL}) {
    case MAIL_FLAG_AWARD:  // it stays unread until it is claimed
      return MailboxOf(*this).Read(mail);
    case MAIL_FLAG_NORMAL:
    case MAIL_GM:
    case MAIL_FLAG_SHOW_LOOT:
      MailboxOf(*this).Read(mail);
      break;
    case MAIL_FLAG_COMBAT:
      BattleLogWin::OpenWindow().InitialByMail(mail, false);
      break;
    case MAIL_FLAG_SCOUT_PLAYER:
    case MAIL_FLAG_SCOUT_WORLDRES:
    case MAIL_FLAG_SCOUT_CRYSTAL:
      if (!DetectResultWin::OpenStored(mail.nFlag4, mail.szExtData16)) return;
      break;
  }
  store.ReadMail(mail.nMailID1);
  SetReadIcon(1);
}

void MessageItem::DeleteMail() {
  if (mail_id != 0) MessageManager::ReqDeleteMail(mail_id);
}

const Web_Notification_T* AnnounceItem::Notice() const {
  const auto& notices = MessageManager::instance().AnnounceMsgMap;
  const auto found = notices.find(static_cast<int32_t>(notice_id));
  return notice_id == 0 || found == notices.end() ? nullptr : &found->second;
}

void AnnounceItem::InitialData(uint32_t id) {
  notice_id = id;
  const Web_Notification_T* notice = Notice();
  if (!notice) return object().Hide();
  from_label->SetText(FromSystemLine());
  title_label->SetText(OneLine(notice->pszTitle5));
  time_label->SetText(DataConvert::TimeIntToSMPStr(notice->nTime3));
  chosen->Show(MailboxOf(*this).IsReading(id));
}

void AnnounceItem::OpenReadWin() {
  if (const Web_Notification_T* notice = Notice()) MailboxOf(*this).Read(*notice);
}
