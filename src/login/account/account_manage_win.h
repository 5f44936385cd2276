#pragma once

#include "net/bytes.h"
#include "shell/engine_names.h"

// The account as an earlier client showed it: e-mail address, password and device in one panel.
class AccountManageWin : public Component {
 public:
  void Created() override;
  void RevealPanel() { tween_position->PlayForward(); }
  void DismissPanel() { object().Destroy(); }

  void MailInputCheck();
  void RegisterMailAccount();
  void ModifyPass();
  void MailAccountRst(Body body);
  void BandUdid();
  void BandUdidRst(Body body);

  Field<Tween> tween_position;
  Field<TextField> account_mail, new_pass, confirm_pass, old_pass;
  Field<Object> old_pass_row, register_desc, register_btn, band_btn, modify_pass_btn;
  BOOST_DESCRIBE_CLASS(AccountManageWin, (),
                       (RevealPanel, DismissPanel, MailInputCheck, RegisterMailAccount, ModifyPass,
                        MailAccountRst, BandUdid, BandUdidRst, tween_position, account_mail,
                        new_pass, confirm_pass, old_pass, old_pass_row, register_desc, register_btn,
                        band_btn, modify_pass_btn),
                       (), ())

 private:
  bool EntriesFit();

  bool modifies_ = false;  // the last request was for a new password, not a new address
};
