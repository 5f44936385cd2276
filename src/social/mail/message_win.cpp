#include "social/mail/message_win.h"

#include <ranges>

#include "config/tips.h"
#include "net/hooks.h"
#include "shell/parts/rows.h"
#include "shell/windows/question.h"
#include "social/mail/composers.h"
#include "social/mail/message_items.h"

namespace {

constexpr int32_t kMailsOnPage = MessageManager::item_num_max;

// The ids on a page, the highest first.
template <class Map>
std::vector<uint32_t> MailPage(const Map& held, int32_t page) {
  std::vector<uint32_t> ids;
  int64_t before = int64_t{page - 1} * kMailsOnPage;
  for (auto each = held.rbegin(); each != held.rend() && std::ssize(ids) < kMailsOnPage; ++each) {
    if (before-- <= 0) ids.push_back(static_cast<uint32_t>(each->first));
  }
  return ids;
}

}  // namespace

MessageWin& MessageWin::OpenWindow() {
  MessageWin& window = ::OpenWindow<MessageWin>();
  window.CheckUnreadPanel();
  window.ChangePanel();
  return window;
}

void MessageWin::Created() {
  now_page_num = 1;
  turn_page_obj->on_turn = [this](int32_t page) { TurnTo(page); };
}

void MessageWin::CheckUnreadPanel() {
  const MessageManager& store = MessageManager::instance();
  if (store.personal_unread_num > 0) {
    personal_msg_tab->Set(true);
  } else if (store.sys_unread_num > 0) {
    sys_msg_tab->Set(true);
  }
}

void MessageWin::ChangePanel() {
  reading_ = 0;
  now_page_num = 1;
  for (auto* panel : {&announce_panel, &personal_msg_panel, &sys_msg_panel}) (*panel)->ToStart();
  InitialData();
}

void MessageWin::InitialData() {
  const bool notices = announce_tab->on();
  if (!notices && !Shown().mails.contains(reading_)) reading_ = 0;  // claimed or deleted
  const size_t rows = notices ? DrawAnnouncements() : DrawMails();
  turn_page_obj->object().Show(!notices);
  const auto awards =  // which stay until they are claimed
      std::ranges::count(Shown().mails | std::views::values, MAIL_FLAG_AWARD, &MailUnit::nFlag4);
  delete_all_btn->Show(!notices && rows > 0 && awards < Shown().total);
  no_mail_label->Show(rows == 0 && (notices || Shown().total == 0));  // otherwise mail is coming
  mail_detail_panel->object().Show(reading_ != 0);
  choose_hint->Show(reading_ == 0 && rows > 0);
  ShowUnread();
}

size_t MessageWin::DrawAnnouncements() {
  const auto rows = MailPage(MessageManager::instance().AnnounceMsgMap, 1);
  RefillRows<AnnounceItem>(*announce_grid, rows, kMailsOnPage);
  return rows.size();
}

size_t MessageWin::DrawMails() {
  const bool system = sys_msg_tab->on();
  const int32_t pages = PagesOf(Shown().total);
  now_page_num = std::clamp(now_page_num, 1, pages);
  const auto rows = MailPage(Shown().mails, now_page_num);
  RefillRows<MessageItem>(system ? *sys_msg_grid : *personal_msg_grid, rows, kMailsOnPage);
  if (turn_page_obj->Show(now_page_num - 1, pages))
    (system ? sys_msg_panel : personal_msg_panel)->ToStart();
  return rows.size();
}

void MessageWin::ShowUnread() {
  personal_badge->SetCount(MessageManager::instance().personal_unread_num);
  sys_badge->SetCount(MessageManager::instance().sys_unread_num);
}

void MessageWin::TurnTo(int32_t page) {
  MessageManager& store = MessageManager::instance();
  const bool onward = page >= now_page_num;
  now_page_num = page + 1;
  if (store.HoldsPage(ShownType())) return Refresh();
  store.AskForPage(ShownType(), static_cast<size_t>(page) * kMailsOnPage);
  if (onward) net_hooks.AddLoadingCmd(GAMECMD_GET_MAIL, /*wish=*/false);
}

void MessageWin::Read(const MailUnit& mail) {
  reading_ = mail.nMailID1;
  mail_detail_panel->RevealPanel(mail);
  InitialData();
}

void MessageWin::Read(const Web_Notification_T& notice) {
  reading_ = static_cast<uint32_t>(notice.nNotificationID2);
  mail_detail_panel->RevealAnnouncePanel(notice);
  InitialData();
}

void MessageWin::CloseDetail() {
  reading_ = 0;
  announce_panel->ToStart();
  InitialData();
}

void MessageWin::TryDeleteAll() {
  const uint8_t box = sys_msg_tab->on() ? kSystemBox : personal_msg_tab->on() ? kPersonalBox : 0;
  const auto delete_all = [box] {
    if (box != 0) MessageManager::DeleteAll(box);  // announcements stay
  };
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_CLEAR_MAIL),
                                       delete_all);
}

void MessageWin::WriteMail() { WriteMessageWin::OpenWindow(); }
