// The mailbox's reading pane: one mail or announcement in full, and what can be done with it.
#pragma once
#include "protocol/mail.h"
#include "shell/parts/rewards.h"

class MailDetailPanel : public Component {
 public:
  void RevealPanel(const MailUnit& mail_unit);
  void RevealAnnouncePanel(const Web_Notification_T& mail_unit);
  void ClosePanel();
  void DeleteMail();
  void ReplyMail();
  void AddFriend();
  void ClaimAward();
  void InitialAwardUI(const std::string& str);
  void InitialLootUnitUI(const std::string& str);

  MailUnit now_unit;  // empty while an announcement is shown
  Field<Label> title_label, from_label, date_label, content_label;
  Field<Scroll> content_panel;
  Field<List> award_obj;
  Field<Object> reply_obj, delete_obj, add_friend_obj, claim_obj;
  BOOST_DESCRIBE_CLASS(MailDetailPanel, (),
                       (ClosePanel, DeleteMail, ReplyMail, AddFriend, ClaimAward, title_label,
                        from_label, date_label, content_label, content_panel, award_obj, reply_obj,
                        delete_obj, add_friend_obj, claim_obj),
                       (), ())

 private:
  void ShowText(const std::string& from, Body title, uint32_t time, const std::string& text);
  void ShowAwards(const std::vector<Reward>& rewards);
};
