// The rows of the mailbox. They hold an id and look it up again when tapped.
#pragma once

#include "social/mail/message_manager.h"

class MessageItem : public Component {
 public:
  void InitialData(uint32_t id);
  void SetReadIcon(uint8_t readed);
  void OpenDetailWin();
  void ClaimAwardMail() { MessageManager::ClaimAwardMail(mail_id); }
  void DeleteMail();

  Field<Label> time, title_label, from_label;
  Field<Object> claim_btn, delete_btn, chosen;
  Field<Sprite> read_icon;
  BOOST_DESCRIBE_CLASS(MessageItem, (),
                       (OpenDetailWin, ClaimAwardMail, DeleteMail, time, title_label, from_label,
                        claim_btn, delete_btn, chosen, read_icon),
                       (), ())

 private:
  uint32_t mail_id = 0;
};

class AnnounceItem : public Component {
 public:
  void InitialData(uint32_t id);
  void OpenReadWin();

  Field<Label> time_label, title_label, from_label;
  Field<Object> chosen;
  BOOST_DESCRIBE_CLASS(AnnounceItem, (), (OpenReadWin, time_label, title_label, from_label, chosen),
                       (), ())

 private:
  const Web_Notification_T* Notice() const;

  uint32_t notice_id = 0;
};
