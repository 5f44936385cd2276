#include "social/mail/mail_detail_panel.h"

#include "net/text.h"
#include "player/player_info_manager.h"
#include "shell/format/shown_time.h"
#include "shell/parts/rows.h"
#include "shell/windows/shortcuts.h"
#include "social/mail/composers.h"
#include "social/mail/mail_texts.h"
#include "social/mail/message_win.h"

void MailDetailPanel::ShowText(const std::string& from, Body title, uint32_t time,
                               const std::string& text) {
  object().Show();
  from_label->SetText(from);
  title_label->SetText(OneLine(title));
  date_label->SetText(DataConvert::TimeIntToStr(time));
  content_label->SetText(text);
  content_panel->ToStart();
  award_obj->Clear();
  award_obj->object().Hide();
}

void MailDetailPanel::RevealPanel(const MailUnit& mail_unit) {
  now_unit = mail_unit;
  const bool system = now_unit.nType3 == MAIL_TYPE_SYSTEM;
  const uint8_t flag = now_unit.nFlag4;
  const std::string text = DataConvert::BytesToStr(now_unit.szText14);
  ShowText(FromLine(now_unit, true), now_unit.szTitle12, now_unit.nTime6,
           system ? text : engine::EscapeMarkup(text));
  reply_obj->Show(!system || flag == MAIL_GM);
  claim_obj->Show(system && flag == MAIL_FLAG_AWARD);
  delete_obj->Show(!system || flag != MAIL_FLAG_AWARD);
  add_friend_obj->Show(!system && flag != MAIL_FLAG_SHOW_LOOT);
  if (flag == MAIL_FLAG_AWARD) InitialAwardUI(DataConvert::BytesToStr(now_unit.szExtData16));
  if (flag == MAIL_FLAG_SHOW_LOOT) InitialLootUnitUI(DataConvert::BytesToStr(now_unit.szExtData16));
}

void MailDetailPanel::RevealAnnouncePanel(const Web_Notification_T& mail_unit) {
  now_unit = {};
  ShowText(FromSystemLine(), mail_unit.pszTitle5, mail_unit.nTime3,
           DataConvert::BytesToStr(mail_unit.pszContent7));
  for (auto* control : {&reply_obj, &claim_obj, &delete_obj, &add_friend_obj}) (*control)->Hide();
}

void MailDetailPanel::InitialAwardUI(const std::string& str) { ShowAwards(ReadAwardText(str)); }
void MailDetailPanel::InitialLootUnitUI(const std::string& str) { ShowAwards(ReadLootText(str)); }

void MailDetailPanel::ShowAwards(const std::vector<Reward>& rewards) {
  award_obj->object().Show();
  FillRows<RewardItem>(*award_obj, rewards, [](RewardItem& cell, const Reward& reward) {
    cell.InitialData(reward);
    cell.Num->SetText(FormatText("+{0}", cell.Num->text()));
  });
}

void MailDetailPanel::ClosePanel() {
  if (auto* mailbox = object().Above<MessageWin>()) mailbox->CloseDetail();
}

void MailDetailPanel::DeleteMail() {
  if (now_unit.nMailID1 == 0) return;
  MessageManager::ReqDeleteMail(now_unit.nMailID1);
  ClosePanel();
}

void MailDetailPanel::ClaimAward() { MessageManager::ClaimAwardMail(now_unit.nMailID1); }

void MailDetailPanel::ReplyMail() {
  if (now_unit.nType3 != MAIL_TYPE_SYSTEM) {
    PelmCmn::WritePrivateMail(DataConvert::BytesToStr(now_unit.szSender8));
  } else if (now_unit.nFlag4 == MAIL_GM) {
    WriteSpecialMessageWin::OpenWindow().WriteToGM();
  }
}

void MailDetailPanel::AddFriend() {
  PlayerInfoManager::instance().OpenPlayerCardWin(now_unit.nSenderID2, true);
}
