#pragma once

#include "shell/engine_names.h"

// Lies on the field of a new password: what breaks the rules is told and emptied when the entry
// ends.
class NewPassword : public Component {
 public:
  void Check();
  BOOST_DESCRIBE_CLASS(NewPassword, (), (Check), (), ())
};

// Whether the password was written the same way twice; if not, the player is told.
bool SamePassword(const std::string& password, const std::string& confirmed);
