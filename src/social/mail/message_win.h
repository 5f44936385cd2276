// The mailbox: announcements, personal and system mail on the left, the one being read on the
// right. MessageManager holds the mails themselves.
#pragma once
#include "shell/parts/badge.h"
#include "shell/parts/pager.h"
#include "shell/windows/window.h"
#include "social/mail/mail_detail_panel.h"
#include "social/mail/message_manager.h"

class MessageWin : public Window {
 public:
  static constexpr const char* kPath = "Message/MessageWin";
  static MessageWin& OpenWindow();
  static inline int32_t& now_page_num = PerLogin<int32_t>();  // from 1; outlives the window

  void Created() override;
  void InitialData();
  void Refresh() override { InitialData(); }
  void AskAgain() override { MessageManager::instance().AskForPage(ShownType()); }
  void CheckUnreadPanel();
  void ChangePanel();
  void ShowUnread();
  void TryDeleteAll();
  void WriteMail();

  void Read(const MailUnit& mail);
  void Read(const Web_Notification_T& notice);
  bool IsReading(uint32_t id) const { return reading_ == id; }
  void CloseDetail();

  Field<Tab> announce_tab, personal_msg_tab, sys_msg_tab;
  Field<Scroll> announce_panel, personal_msg_panel, sys_msg_panel;
  Field<List> announce_grid, personal_msg_grid, sys_msg_grid;
  Field<Badge> personal_badge, sys_badge;
  Field<Pager> turn_page_obj;
  Field<MailDetailPanel> mail_detail_panel;
  Field<Object> delete_all_btn, no_mail_label, choose_hint;
  BOOST_DESCRIBE_CLASS(MessageWin, (Window),
                       (ChangePanel, TryDeleteAll, WriteMail, announce_tab, personal_msg_tab,
                        sys_msg_tab, announce_panel, personal_msg_panel, sys_msg_panel,
                        announce_grid, personal_msg_grid, sys_msg_grid, personal_badge, sys_badge,
                        turn_page_obj, mail_detail_panel, delete_all_btn, no_mail_label,
                        choose_hint),
                       (), ())

 private:
  size_t DrawAnnouncements();  // both return how many rows they drew
  size_t DrawMails();
  void TurnTo(int32_t page);
  uint8_t ShownType() const { return sys_msg_tab->on() ? MAIL_TYPE_SYSTEM : MAIL_TYPE_PRIVATE; }
  MessageManager::Side Shown() const { return MessageManager::instance().SideOf(ShownType()); }

  uint32_t reading_ = 0;  // the id of what the reading pane shows; 0: nothing
};
