#include "shell/windows/shortcuts.h"

#include "config/tips.h"
#include "shell/windows/notices.h"

namespace PelmCmn {

void ShowRechargePromptWindow() {
  OpenWindow(kStorePath);
  ShowPromptWindow(false, GetWarnErrTipFromMB(MB_TEXT::DIAMOND_NOT_ENOUGH));
}

void ShowLackVipWin(const std::string& content) { ::OpenWindow<LackVipWin>().InitialData(content); }

void WritePrivateMail(const std::string& recipient) {
  Object* window = OpenWindow(kLetterPath);
  if (!window) return;
  const auto to = window->Child<TextField>("recv_input");
  to->SetText(recipient);
  to->Enable(false);
}

}  // namespace PelmCmn

void LackVipWin::InitialData(const std::string& content) { pop_text->SetText(content); }

void LackVipWin::OpenVipIntro() {
  if (Object* window = PelmCmn::OpenWindow(kVipPath)) window->Call("InitialData");
}
