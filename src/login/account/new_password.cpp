#include "login/account/new_password.h"

#include "config/tips.h"
#include "shell/format/input_rules.h"
#include "shell/windows/notices.h"

void NewPassword::Check() {
  TextField* field = object().Get<TextField>();
  if (!field || field->text().empty()) return;
  if (!PelmCmn::CheckPassFormat(field->text())) field->SetText("");
}

bool SamePassword(const std::string& password, const std::string& confirmed) {
  if (password == confirmed) return true;
  WarnWithTip(MB_TEXT::PASS_NOT_SAME);
  return false;
}
