#include "shell/windows/question.h"

PopConfirmWin& PopConfirmWin::instance() {
  auto* window = OpenPopUp<PopConfirmWin>();
  return window ? *window : engine::Blank<PopConfirmWin>();
}

// Nothing is seen of it before there is a question.
void PopConfirmWin::Created() {
  object().SetAlpha(0);
  object().untouched = true;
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
  object().untouched = false;
  Appear();
}
