// A copy of the player's mailbox, fetched page by page, and the server's announcements.
//
//   MessageManager::instance().SendMailByName("Ada", "Hello", "Shall we trade?");
#pragma once

#include <map>

#include "protocol/enums.h"
#include "protocol/mail.h"
#include "shell/manager.h"

class MessageManager : public Manager<MessageManager> {
 public:
  using Mails = std::map<uint32_t, MailUnit>;  // by id
  static constexpr int32_t item_num_max = 10;  // on a page

  struct Side {               // one half of the mailbox: personal or system
    Mails& mails;             // only what was fetched or pushed
    int32_t &total, &unread;  // on the server
  };

  void Start() override;

  // ---- the mailbox; positions count from 0, the newest, and both ends are included
  static void ReqPersonalMsgData(uint32_t from_num, uint32_t to_num);
  static void ReqSysMsgData(uint32_t from_num, uint32_t to_num);
  void ReqPersonalMsgDataRst(Body body);                // takes personal and system mail
  bool HoldsPage(uint8_t mail_type);                    // whether the mails held fill the page
  void AskForPage(uint8_t mail_type, size_t from = 0);  // from position `from` to the page's end
  void NewMail(Body body);
  void ReadMail(uint32_t mail_id);
  void ReadMailRst(Body body);
  static void ReqDeleteMail(uint32_t mail_id);
  void ReqDeleteMailRst(Body body);
  static void DeleteAll(uint32_t mail_type);  // kPersonalBox or kSystemBox
  void DeleteAllRst(Body body);
  static void ClaimAwardMail(uint32_t MailID);
  void ClaimAwardMailRst(Body body);
  Side SideOf(uint8_t mail_type);
  MailUnit* FindMail(uint32_t mail_id);              // null if it is not held
  uint8_t GetMailTypeFromID(uint32_t MailID) const;  // 1 personal, 4 system, 0 not held
  int32_t ClearSysMail();                            // keeps the awards, and returns their number
  void SetUnReadIcon() const;

  // ---- writing
  void SendMailByName(const std::string& receive_name, const std::string& title_name,
                      const std::string& content);
  void SendMailRst(Body body);
  void SendGuildMail(const std::string& title, const std::string& content);
  void SendGuildMailRst(Body body);
  void SendGMMail(const std::string& content);
  void SendGMMailRst(Body body);

  // ---- announcements
  void GetMaxReadAnnounceID();
  static void SetAnnounceReaded(int32_t max_id);
  void ReqAnnounceData();
  void ReqAnnounceDataRst(Body body);
  void NewAnnounceData(Body body);
  int32_t CheckUnreadAnnounce();  // shows and counts the announcements that are new to this device

  std::map<int32_t, Web_Notification_T> AnnounceMsgMap;
  Mails PersonalMsgMap, SysMsgMap;
  int32_t personal_msg_total_num = 0, sys_msg_total_num = 0;
  int32_t personal_unread_num = 0, sys_unread_num = 0;

  BOOST_DESCRIBE_CLASS(MessageManager, (), (Start), (), ())

 private:
  void Remove(uint32_t mail_id, uint8_t mail_type);
  void Refill(uint8_t mail_type, size_t from);

  bool prompt_mail_full = false;
};
