#pragma once

#include "net/bytes.h"
#include "shell/windows/window.h"

// Changes the password of an account that has an e-mail address.
class ModifyPassWin : public Window {
 public:
  static constexpr const char* kPath = "Setting/ModifyPassWin";
  void ModifyPass();
  void ModifyPassRst(Body body);

  Field<TextField> old_pass, new_pass, confirm_pass;
  BOOST_DESCRIBE_CLASS(ModifyPassWin, (Window),
                       (ModifyPass, ModifyPassRst, old_pass, new_pass, confirm_pass), (), ())
};
