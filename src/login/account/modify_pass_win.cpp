#include "login/account/modify_pass_win.h"

#include "config/tips.h"
#include "login/account/account.h"
#include "login/account/new_password.h"
#include "net/codec.h"
#include "protocol/account.h"
#include "shell/format/input_rules.h"
#include "shell/windows/notices.h"

void ModifyPassWin::ModifyPass() {
  const std::string &password = new_pass->text(), &confirmed = confirm_pass->text();
  if (!PelmCmn::CheckPassFormat(password) || !PelmCmn::CheckPassFormat(confirmed) ||
      !SamePassword(password, confirmed)) {
    return;
  }
  if (old_pass->text().empty()) {
    return WarnWithTip(MB_TEXT::OLD_PASS_WRONG);
  }
  ChangePassword(password, old_pass->text());
}

void ModifyPassWin::ModifyPassRst(Body body) {
  using Reply = STC_GAMECMD_REGISTER_ACCOUNT_T;
  const int32_t result = DataConvert::ByteToStruct<Reply>(body).nRst1;
  ShowTip(result, {{Reply::RST_OK, MB_TEXT::MODIFY_PASS_OK},
                   {Reply::RST_OLD_PASS_ERR, MB_TEXT::OLD_PASS_WRONG}});
  if (result == Reply::RST_OK) DismissPanel();
}
