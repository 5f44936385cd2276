// The dialogs of the application itself, and the banner of a new level.
#pragma once
#include <cstdint>
#include <string>

#include "shell/pop_up.h"

namespace PelmCmn {

void ShowQuitWindow(const std::string& content);
void ShowNetErrWindow();
void ShowLevelUpWindow(uint32_t level);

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
  void RevealPanel() { Appear(); }
  void Reconnect();
  void QuitGame();
  BOOST_DESCRIBE_CLASS(NetErrWin, (PopUp), (RevealPanel, Reconnect, QuitGame), (), ())
};

class LevelUpWin : public PopUp {
 public:
  static constexpr const char* kPath = "PopWindow/LevelUpWin";
  void Created() override;
  void RevealPanel(uint32_t level);
  void PlayFontAnim();  // the letters come after the star
  Routine CloseCountdown();

  Field<Label> pop_title;
  Field<Tween> font_position;
  BOOST_DESCRIBE_CLASS(LevelUpWin, (PopUp),
                       (RevealPanel, PlayFontAnim, CloseCountdown, pop_title, font_position), (),
                       ())
};
