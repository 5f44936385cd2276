// The dialogs of the application itself.
#pragma once
#include <string>

#include "shell/windows/pop_up.h"

namespace PelmCmn {

void ShowQuitWindow(const std::string& content);
void ShowNetErrWindow();

}  // namespace PelmCmn

// Tells why the game can't go on.
class QuitWin : public PopUp {
 public:
  static constexpr const char* kPath = "QuitWin";
  void RevealPanel(const std::string& content);
  void QuitGame();

  Field<Label> pop_text;
  BOOST_DESCRIBE_CLASS(QuitWin, (PopUp), (RevealPanel, QuitGame, pop_text), (), ())
};

// The connection is lost: try again or leave.
class NetErrWin : public PopUp {
 public:
  static constexpr const char* kPath = "NetErrWin";
  void RevealPanel();
  void Reconnect();
  void QuitGame();
  BOOST_DESCRIBE_CLASS(NetErrWin, (PopUp), (RevealPanel, Reconnect, QuitGame), (), ())
};
