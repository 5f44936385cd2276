#include "social/mail/message_manager.h"

#include "config/tips.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "quests/quest_manager.h"
#include "shell/parts/badge.h"
#include "shell/windows/notices.h"
#include "social/mail/mail_texts.h"
#include "social/mail/message_win.h"

namespace {

bool IsKnownMailType(uint8_t type) {
  return type == MAIL_TYPE_PRIVATE || type == MAIL_TYPE_GUILD || type == MAIL_TYPE_SYSTEM;
}

void AdjustCount(int32_t& count, int by) {
  count = static_cast<int32_t>(std::clamp<int64_t>(int64_t{count} + by, 0, INT32_MAX));
}

// How many mails it takes to fill the mailbox to the end of the page that it shows.
size_t MailsUpToPage() {
  return static_cast<size_t>(MessageWin::now_page_num) * MessageManager::item_num_max;
}

// Mails may be missing between those held and this newer list, as after a lost connection. Pages
// are counted by what is held, so the missing ones would never be asked for. What lies beyond the
// gap is forgotten; what was pushed since the login is in the list.
void ForgetBeyondGap(MessageManager::Mails& held, const std::vector<MailUnit>& list) {
  if (std::ssize(list) < MessageManager::item_num_max) return;
  const uint32_t oldest = std::ranges::min(list, {}, &MailUnit::nMailID1).nMailID1;
  if (!held.contains(oldest)) held.erase(held.begin(), held.lower_bound(oldest));
}

}  // namespace

void MessageManager::Start() {
  GetMaxReadAnnounceID();
  ReqAnnounceData();
  ReqPersonalMsgData(0, item_num_max - 1);
  ReqSysMsgData(0, item_num_max - 1);
  sys_unread_num = personal_unread_num = 0;
}

MessageManager::Side MessageManager::SideOf(uint8_t mail_type) {
  if (mail_type == MAIL_TYPE_SYSTEM) return {SysMsgMap, sys_msg_total_num, sys_unread_num};
  return {PersonalMsgMap, personal_msg_total_num, personal_unread_num};
}

MailUnit* MessageManager::FindMail(uint32_t mail_id) {
  for (Mails* mails : {&SysMsgMap, &PersonalMsgMap}) {
    if (const auto found = mails->find(mail_id); found != mails->end()) return &found->second;
  }
  return nullptr;
}

uint8_t MessageManager::GetMailTypeFromID(uint32_t MailID) const {
  if (PersonalMsgMap.contains(MailID)) return MAIL_TYPE_PRIVATE;
  if (SysMsgMap.contains(MailID)) return MAIL_TYPE_SYSTEM;
  return 0;
}

void MessageManager::SetUnReadIcon() const {
  const int64_t unread = int64_t{sys_unread_num} + personal_unread_num;
  engine::Root().Child<Badge>("unread_icon")->SetCount(unread);
}

void MessageManager::ReqPersonalMsgData(uint32_t from_num, uint32_t to_num) {
  Send(
      CTS_GAMECMD_GET_MAIL_T{.nFromNum3 = from_num, .nToNum4 = to_num, .nMailType5 = kPersonalBox});
}

void MessageManager::ReqSysMsgData(uint32_t from_num, uint32_t to_num) {
  Send(CTS_GAMECMD_GET_MAIL_T{.nFromNum3 = from_num, .nToNum4 = to_num, .nMailType5 = kSystemBox});
}

void MessageManager::ReqPersonalMsgDataRst(Body body) {
  const auto [head, mails] = DataConvert::DecodeRows<STC_GAMECMD_GET_MAIL_T, MailUnit>(body);
  if (head.nRst1 != 0) return;
  if (head.nMailType2 == kSystemBox || head.nMailType2 == kPersonalBox) {
    const Side side = SideOf(static_cast<uint8_t>(head.nMailType2));
    side.total = std::max(head.nTotalMailNum3, 0);
    side.unread = std::max(head.nUnreadMailNum4, 0);
    ForgetBeyondGap(side.mails, mails);
    SetUnReadIcon();
  }
  const auto vip = static_cast<int32_t>(CommonData::player_online_info.Vip);
  if (head.nMailType2 == kPersonalBox && !prompt_mail_full &&
      personal_msg_total_num >= PelmCmn::GetVipInfo(vip).MailBoxCap) {
    prompt_mail_full = true;
    WarnWithTip(MB_TEXT::PRIVATE_MAIL_IS_FULL);
  }
  for (const MailUnit& mail : mails) {
    if (IsKnownMailType(mail.nType3)) SideOf(mail.nType3).mails.try_emplace(mail.nMailID1, mail);
  }
}

void MessageManager::NewMail(Body body) {
  const auto mail = DataConvert::ByteToStruct<MailUnit>(body);
  if (IsKnownMailType(mail.nType3)) {
    const Side side = SideOf(mail.nType3);
    AdjustCount(side.unread, 1);
    AdjustCount(side.total, 1);
    side.mails.try_emplace(mail.nMailID1, mail);
    SetUnReadIcon();
  }
}

void MessageManager::ReadMail(uint32_t mail_id) {
  MailUnit* mail = FindMail(mail_id);
  if (!mail || mail->bReaded5 != 0) return;
  mail->bReaded5 = 1;
  Send(CTS_GAMECMD_READ_MAIL_T{.nMailID3 = mail_id});
}

void MessageManager::ReadMailRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_READ_MAIL_T>(body);
  const uint8_t type = GetMailTypeFromID(reply.nMailID2);
  if (reply.nRst1 != 0 || type == 0) return;
  AdjustCount(SideOf(type).unread, -1);
  SetUnReadIcon();
}

void MessageManager::Remove(uint32_t mail_id, uint8_t mail_type) {
  const Side side = SideOf(mail_type);
  if (side.mails.extract(mail_id).mapped().bReaded5 == 0) AdjustCount(side.unread, -1);
  AdjustCount(side.total, -1);
  SetUnReadIcon();
}

bool MessageManager::HoldsPage(uint8_t mail_type) {
  return SideOf(mail_type).mails.size() >= MailsUpToPage();
}

void MessageManager::AskForPage(uint8_t mail_type, size_t from) {
  const auto ask = mail_type == MAIL_TYPE_SYSTEM ? ReqSysMsgData : ReqPersonalMsgData;
  ask(static_cast<uint32_t>(from), static_cast<uint32_t>(MailsUpToPage() - 1));
}

// Fetches what moves up into the page that the mailbox shows, after a mail was removed.
void MessageManager::Refill(uint8_t mail_type, size_t from) {
  if (!HoldsPage(mail_type)) AskForPage(mail_type, from);
}

void MessageManager::ReqDeleteMail(uint32_t mail_id) {
  Request(CTS_GAMECMD_DELETE_MAIL_T{.nMailID3 = mail_id});
}

void MessageManager::ReqDeleteMailRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_DELETE_MAIL_T>(body);
  const uint8_t type = GetMailTypeFromID(reply.nMailID2);
  if (reply.nRst1 != 0 || type == 0) return;
  Remove(reply.nMailID2, type);
  const size_t held = SideOf(type).mails.size();
  // System mail is fetched from the last one held, which is skipped when it comes again.
  Refill(type, type == MAIL_TYPE_SYSTEM && held > 0 ? held - 1 : held);
}

void MessageManager::DeleteAll(uint32_t mail_type) {
  Request(CTS_GAMECMD_DELETE_MAIL_ALL_T{.nMailType3 = mail_type});
}

int32_t MessageManager::ClearSysMail() {
  std::erase_if(SysMsgMap, [](const auto& mail) { return mail.second.nFlag4 != MAIL_FLAG_AWARD; });
  return static_cast<int32_t>(SysMsgMap.size());
}

void MessageManager::DeleteAllRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_DELETE_MAIL_ALL_T>(body);
  if (reply.nRst1 != 0) return;
  if (reply.nMailType2 == kSystemBox) {
    ClearSysMail();
    if (auto* mailbox = engine::FindFirst<MessageWin>()) mailbox->sys_msg_panel->ToStart();
    ReqSysMsgData(0, item_num_max - 1);
    // All awards stay. Held in full, they fill later pages, and show that nothing is left to
    // delete.
    if (sys_msg_total_num > item_num_max)
      ReqSysMsgData(item_num_max, static_cast<uint32_t>(sys_msg_total_num - 1));
  } else if (reply.nMailType2 == kPersonalBox) {
    PersonalMsgMap.clear();
    personal_unread_num = personal_msg_total_num = 0;
    SetUnReadIcon();
  }
}

void MessageManager::ClaimAwardMail(uint32_t MailID) {
  Request(CTS_GAMECMD_FETCH_MAIL_AWARD_T{.nMailID3 = MailID});
}

void MessageManager::ClaimAwardMailRst(Body body) {
  using Reply = STC_GAMECMD_FETCH_MAIL_AWARD_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  // Claimed before, but the reply was lost with the connection.
  if (reply.nRst1 == Reply::MAIL_NOT_EXISTS) SysMsgMap.erase(reply.nMailID2);
  if (reply.nRst1 != Reply::RST_OK) return;
  PlayerInfoManager::instance().AddDiamonds(reply.nDiamond3);  // pushes bring the rest
  const auto mail = SysMsgMap.find(reply.nMailID2);
  if (mail == SysMsgMap.end()) return;
  const std::string award = DataConvert::BytesToStr(mail->second.szExtData16);
  QuestManager::instance().ShowRewardWin(QuestManager::GetRewardStr(QuestRewardIn(award)), true);
  Remove(reply.nMailID2, MAIL_TYPE_SYSTEM);
  Refill(MAIL_TYPE_SYSTEM, SysMsgMap.size());
}
