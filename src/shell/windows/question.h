// Asks the player before something is done. What follows holds its ids by value: the row that the
// question came from may be gone when the player answers.
//
//   PopConfirmWin::instance().ShowPopWin(text, [id] { CancelTraining(id); });
#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "shell/windows/pop_up.h"

class PopConfirmWin : public PopUp {
 public:
  static constexpr const char* kPath = "PopWindow/PopConfirmWin";
  static PopConfirmWin& instance();

  // `on` runs when the player agrees. A later question takes the place of an open one.
  void ShowPopWin(const std::string& text, std::function<void()> on);
  void ShowConfirmWin(const std::string& text, std::function<void()> on);  // without a way out
  // Its button says the price. Whether the player has that much is for `on` to see: see spend.h.
  void AskToPay(const std::string& text, uint32_t diamonds, std::function<void()> on);
  // "Go on" or "Stop". The question closes when what it is about no longer `runs`.
  void AskToStop(const std::string& text, std::function<bool()> runs, std::function<void()> on);

  void Dismiss() { DismissPanel(); }

  void Created() override;
  void LateUpdate() override;

  Field<Label> Text1;
  Field<Button> Button1;
  Field<Button> Button2;
  Field<Object> price;
  BOOST_DESCRIBE_CLASS(PopConfirmWin, (PopUp), (Dismiss, Text1, Button1, Button2, price), (), ())

 private:
  void Ask(const std::string& text, std::function<void()> on, bool refusable);

  std::function<bool()> runs_;
};
