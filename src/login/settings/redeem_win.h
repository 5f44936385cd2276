#pragma once

#include "net/bytes.h"
#include "shell/windows/window.h"

// Redeems a gift code. The gifts come by mail.
class RedeemWin : public Window {
 public:
  static constexpr const char* kPath = "Setting/RedeemWin";
  void ReqRedeem();
  void ReqRedeemRst(Body body);

  Field<TextField> code_input;
  BOOST_DESCRIBE_CLASS(RedeemWin, (Window), (ReqRedeem, ReqRedeemRst, code_input), (), ())
};
