#include "shell/windows/notices.h"

#include "config/tips.h"
#include "shell/windows/loading_manager.h"

namespace PelmCmn {

void ShowWarnWindow(const std::string& content) { ShowWarnWindowCallback(content, {}); }

void ShowWarnWindowCallback(const std::string& content, std::function<void()> func) {
  auto& window = OpenPopUp<PopWarnWin>();
  window.RevealPanel(content);
  // A plain warning keeps the callback of one that is already open: it may be the only way on.
  if (func) window.SetCallBack(std::move(func));
  LoadingManager::instance().HideLoading();
}

void ShowPromptWindow(bool auto_close, const std::string& content) {
  OpenPopUp<PromptWin>().RevealPanel(auto_close, content);
  LoadingManager::instance().HideLoading();
}

}  // namespace PelmCmn

void WarnWithTip(int32_t tip) { PelmCmn::ShowWarnWindow(PelmCmn::GetWarnErrTipFromMB(tip)); }

void PromptWithTip(int32_t tip) {
  PelmCmn::ShowPromptWindow(true, PelmCmn::GetWarnErrTipFromMB(tip));
}

void ShowTip(int32_t code, std::initializer_list<CodeAndTip> tips) {
  for (const auto& [listed, tip] : tips)
    if (listed == code) return WarnWithTip(tip);
}

void PopWarnWin::RevealPanel(const std::string& content) {
  pop_text->SetText(content);
  Appear();
}

void PopWarnWin::SetCallBack(std::function<void()> func) { Button->on_click = std::move(func); }

void PromptWin::RevealPanel(bool auto_close, const std::string& content) {
  pop_text->SetText(content);
  for (const char* of_waiting : {"collider", "tap_hint"})
    object().Child<Object>(of_waiting)->Show(!auto_close);
  // A notice that closes by itself appears at the upper edge, out of the player's way.
  notice->place.top = auto_close ? std::optional(1.f) : std::nullopt;
  notice->Changed();
  Stop("CloseCountdown");
  if (auto_close) Run("CloseCountdown", CloseCountdown());
  Appear();
}

Routine PromptWin::CloseCountdown() {
  co_await Wait(1);
  DismissPanel();
}
