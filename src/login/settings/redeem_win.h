#pragma once

#include "net/bytes.h"
#include "shell/windows/window.h"

// Sends a gift code. What it brings comes by letter.
class RedeemWin : public Window {
 public:
  static constexpr const char* kPath = "Setting/RedeemWin";
  void ReqRedeem();
  void ReqRedeemRst(Body body);

  Field<TextField> code_input;
  BOOST_DESCRIBE_CLASS(RedeemWin, (Window), (ReqRedeem, ReqRedeemRst, code_input), (), ())
};
