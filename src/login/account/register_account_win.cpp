#include "login/account/register_account_win.h"

#include "config/tips.h"
#include "login/account/account.h"
#include "login/account/new_password.h"
#include "net/codec.h"
#include "protocol/account.h"
#include "shell/format/input_rules.h"
#include "shell/windows/notices.h"

void RegisterAccountWin::MailInputCheck() {
  const std::string& mail = account_mail->text();
  if (!mail.empty() && !PelmCmn::CheckMailFormat(mail)) account_mail->SetText("");
}

void RegisterAccountWin::RegisterMailAccount() {
  const std::string &password = new_pass->text(), &mail = account_mail->text();
  if (PelmCmn::CheckPassFormat(password) && PelmCmn::CheckPassFormat(confirm_pass->text()) &&
      PelmCmn::CheckMailFormat(mail) && SamePassword(password, confirm_pass->text())) {
    BindMail(mail, password);
  }
}

void RegisterAccountWin::RegisterMailAccountRst(Body body) {
  using Reply = STC_GAMECMD_REGISTER_ACCOUNT_T;
  const int32_t result = DataConvert::ByteToStruct<Reply>(body).nRst1;
  ShowTip(result, {{Reply::RST_OK, MB_TEXT::REGISTER_MAIL_ACCOUNT_OK},
                   {Reply::RST_NAME_DUP, MB_TEXT::THE_MAIL_REGISTERED},
                   {Reply::RST_INVALID_NAME, MB_TEXT::BAD_CHAR}});
  if (result == Reply::RST_OK) DismissPanel();
}
