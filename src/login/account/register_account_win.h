#pragma once

#include "net/bytes.h"
#include "shell/windows/window.h"

// Binds an e-mail address and a password to the account; the player logs in with them from then on.
class RegisterAccountWin : public Window {
 public:
  static constexpr const char* kPath = "Setting/RegisterAccountWin";
  void MailInputCheck();
  void RegisterMailAccount();
  void RegisterMailAccountRst(Body body);

  Field<TextField> account_mail, new_pass, confirm_pass;
  BOOST_DESCRIBE_CLASS(RegisterAccountWin, (Window),
                       (MailInputCheck, RegisterMailAccount, RegisterMailAccountRst, account_mail,
                        new_pass, confirm_pass),
                       (), ())
};
