#pragma once

#include "shell/engine_names.h"

// For the field of a new password. When the player has finished typing, reports a password that
// breaks the rules, and empties the field.
class NewPassword : public Component {
 public:
  void Check();
  BOOST_DESCRIBE_CLASS(NewPassword, (), (Check), (), ())
};

// Whether the player has typed the same password twice; if not, says so.
bool SamePassword(const std::string& password, const std::string& confirmed);
