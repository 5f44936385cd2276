// Banners that appear for a moment: a new level, a victory, a defeat.
#pragma once
#include <cstdint>

#include "shell/windows/pop_up.h"

namespace PelmCmn {

void ShowLevelUpWindow(uint32_t level);  // also ends the wait for a reply
void ShowBattleResultWin(bool result);   // true: won

}  // namespace PelmCmn

class Banner : public PopUp {
 protected:
  void AppearFor(double seconds);  // closes the banner `seconds` after the last call

 private:
  Routine CloseCountdown(double seconds);
};

class LevelUpWin : public Banner {
 public:
  static constexpr const char* kPath = "PopWindow/LevelUpWin";
  void Created() override;
  void RevealPanel(uint32_t level);
  void PlayFontAnim();  // brings in the text, after the star

  Field<Label> pop_title;
  Field<Tween> font_position;
  BOOST_DESCRIBE_CLASS(LevelUpWin, (PopUp), (RevealPanel, PlayFontAnim, pop_title, font_position),
                       (), ())
};

class YouWonWin : public Banner {
 public:
  static constexpr const char* kPath = "PopWindow/YouWonWin";
  void RevealPanel();
  BOOST_DESCRIBE_CLASS(YouWonWin, (PopUp), (RevealPanel), (), ())
};

class YouLostWin : public Banner {
 public:
  static constexpr const char* kPath = "PopWindow/YouLostWin";
  void RevealPanel();
  BOOST_DESCRIBE_CLASS(YouLostWin, (PopUp), (RevealPanel), (), ())
};
