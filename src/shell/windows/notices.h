// Short notices to the player. All of them end the wait for a reply.
#pragma once
#include <functional>
#include <initializer_list>
#include <string>

#include "shell/windows/pop_up.h"

namespace PelmCmn {

// A warning stays until its button is pressed, which also runs `func`. A later warning takes its
// place, but keeps the earlier `func` unless it has one of its own.
void ShowWarnWindow(const std::string& content);
void ShowWarnWindowCallback(const std::string& content, std::function<void()> func);

// A prompt closes by itself after a second, or waits for a tap.
void ShowPromptWindow(bool auto_close, const std::string& content);

}  // namespace PelmCmn

// A warning and a prompt with a text from the table of tips; the prompt closes by itself.
void WarnWithTip(int32_t tip);
void PromptWithTip(int32_t tip);

// Warns with the tip that belongs to a reply's code. A code that isn't listed shows nothing.
//   ShowTip(reply.nRst1, {{Reply::RST_RES_NOT_ENOUGH, MB_TEXT::RES_NOT_ENOUGH}});
struct CodeAndTip {
  int32_t code, tip;
};
void ShowTip(int32_t code, std::initializer_list<CodeAndTip> tips);

class PopWarnWin : public PopUp {
 public:
  static constexpr const char* kPath = "PopWindow/PopWarnWin";
  void RevealPanel(const std::string& content);
  void SetCallBack(std::function<void()> func);

  Field<Label> pop_text;
  Field<engine::Button> Button;
  BOOST_DESCRIBE_CLASS(PopWarnWin, (PopUp), (RevealPanel, pop_text, Button), (), ())
};

class PromptWin : public PopUp {
 public:
  static constexpr const char* kPath = "PopWindow/PromptWin";
  void RevealPanel(bool auto_close, const std::string& content);
  void UnRevealPanel() { DismissPanel(); }
  Routine CloseCountdown();

  Field<Label> pop_text;
  Field<Object> notice;
  BOOST_DESCRIBE_CLASS(PromptWin, (PopUp), (UnRevealPanel, CloseCountdown, pop_text, notice), (),
                       ())
};
