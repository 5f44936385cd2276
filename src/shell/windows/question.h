// Asks the player before something is done. Callbacks have to hold ids by value: the row that asked
// may be gone when the player answers.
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

  // `on` runs when the player agrees. A later question takes the place of an open one. Closes by
  // itself when `runs` returns false, as then there is nothing left to decide.
  void ShowPopWin(const std::string& text, std::function<void()> on,
                  std::function<bool()> runs = {});
  void ShowConfirmWin(const std::string& text, std::function<void()> on);  // OK is the only answer
  // The button shows the price. `on` has to check that the player has that much; AskAndSpend() in
  // spend.h does both.
  void AskToPay(const std::string& text, uint32_t diamonds, std::function<void()> on);
  // Offers "Stop" and "Keep going".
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
