#include "shell/question.h"

PopConfirmWin& PopConfirmWin::instance() {
  auto* window = OpenPopUp<PopConfirmWin>();
  return window ? *window : engine::Blank<PopConfirmWin>();
}

void PopConfirmWin::ShowPopWin(const std::string& text, std::function<void()> on) {
  Ask(text, std::move(on), true);
}

void PopConfirmWin::ShowConfirmWin(const std::string& text, std::function<void()> on) {
  Ask(text, std::move(on), false);
}

void PopConfirmWin::Ask(const std::string& text, std::function<void()> on, bool refusable) {
  Text1->SetText(text);
  Button1->on_click = std::move(on);
  Button2->Show(refusable);
  Appear();
}
