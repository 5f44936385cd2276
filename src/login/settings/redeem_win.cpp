#include "login/settings/redeem_win.h"

#include "config/tips.h"
#include "net/request.h"
#include "protocol/account.h"
#include "shell/windows/notices.h"

void RedeemWin::ReqRedeem() {
  if (code_input->text().empty()) return WarnWithTip(MB_TEXT::REDEEM_NOT_NULL);
  Request(CTS_GAMECMD_USE_CARD_T{.szCard4 = code_input->text()});
}

void RedeemWin::ReqRedeemRst(Body body) {
  using Reply = STC_GAMECMD_USE_CARD_T;
  switch (DataConvert::ByteToStruct<Reply>(body).nRst1) {
    case Reply::RST_OK:
      DismissPanel();
      return PelmCmn::ShowPromptWindow(false,
                                       PelmCmn::GetWarnErrTipFromMB(MB_TEXT::REDEEM_SUCCESS));
    case Reply::RST_ALREADY_USED:
      return WarnWithTip(MB_TEXT::REDEEM_HAS_USED);
    case Reply::RST_ACCOUNT_USED_FULL:
    case Reply::RST_CHAR_USED_FULL:
      return WarnWithTip(MB_TEXT::REDEEM_NUMBER_FULL);
    default:
      return WarnWithTip(MB_TEXT::REDEEM_INVALID);
  }
}
