#include "shell/windows/question.h"

PopConfirmWin& PopConfirmWin::instance() { return OpenPopUp<PopConfirmWin>(); }

// Can't be seen or touched before there is a question.
void PopConfirmWin::Created() {
  object().SetAlpha(0);
  object().untouched = true;
}

void PopConfirmWin::LateUpdate() {
  if (runs_ && !runs_()) DismissPanel();
}

void PopConfirmWin::ShowPopWin(const std::string& text, std::function<void()> on,
                               std::function<bool()> runs) {
  Ask(text, std::move(on), true);
  runs_ = std::move(runs);
}

void PopConfirmWin::ShowConfirmWin(const std::string& text, std::function<void()> on) {
  Ask(text, std::move(on), false);
}

void PopConfirmWin::AskToPay(const std::string& text, uint32_t diamonds, std::function<void()> on) {
  Ask(text, std::move(on), true);
  Button1->SetText("Pay");
  price->Child<Label>("price_label")->SetText(std::to_string(diamonds));
  price->Show();
}

void PopConfirmWin::AskToStop(const std::string& text, std::function<bool()> runs,
                              std::function<void()> on) {
  ShowPopWin(text, std::move(on), std::move(runs));
  Button1->SetText("Stop");
  Button2->SetText("Keep going");
}

void PopConfirmWin::Ask(const std::string& text, std::function<void()> on, bool refusable) {
  Text1->SetText(text);
  Button1->on_click = std::move(on);
  Button1->SetText("OK");
  Button2->SetText("Cancel");
  Button2->object().Show(refusable);
  price->Hide();
  runs_ = {};
  object().untouched = false;
  Appear();
}
