#include "shell/shortcuts.h"

#include "config/tips.h"
#include "shell/notices.h"

static constexpr const char* kStore = "RechargeWin/RechargeWinApple";

namespace PelmCmn {

void ShowRechargePromptWindow() {
  OpenWindow(kStore);
  ShowPromptWindow(false, GetWarnErrTipFromMB(MB_TEXT::DIAMOND_NOT_ENOUGH));
}

void ShowLackVipWin(const std::string& content) { ::OpenWindow<LackVipWin>().InitialData(content); }

void ShowBattleResultWin(bool result) {
  if (Object* banner = GetObjFromPrefab(result ? "PopWindow/YouWonWin" : "PopWindow/YouLostWin"))
    banner->Call("RevealPanel");
}

void WritePrivateMail(const std::string& recipient) {
  Object* window = OpenWindow("Message/WriteMessageWin");
  if (!window) return;
  const auto to = window->Child<TextField>("recv_input");
  to->SetText(recipient);
  to->Enable(false);
}

}  // namespace PelmCmn

void LackVipWin::OpenVipIntro() { PelmCmn::OpenWindow("VIP/VIPInfoWin"); }
