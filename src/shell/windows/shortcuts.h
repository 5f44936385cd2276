// Windows of other features that any window may send the player to.
#pragma once
#include <string>

#include "shell/windows/window.h"

// The paths of these windows; the shell doesn't know their classes.
inline constexpr const char* kStorePath = "RechargeWin/RechargeWinApple";
inline constexpr const char* kLetterPath = "Message/WriteMessageWin";
inline constexpr const char* kVipPath = "VIP/VIPInfoWin";
inline constexpr const char* kBookmarksPath = "Favorite/FavoriteWin";

namespace PelmCmn {

// Opens the store, and in front of it the notice that there are not enough diamonds.
void ShowRechargePromptWindow();
// Tells of a limit that a higher VIP level would raise.
void ShowLackVipWin(const std::string& content);
void WritePrivateMail(const std::string& recipient);

}  // namespace PelmCmn

class LackVipWin : public Window {
 public:
  static constexpr const char* kPath = "PopWindow/LackVipWin";
  void InitialData(const std::string& content);
  void OpenVipIntro();

  Field<Label> pop_text;
  BOOST_DESCRIBE_CLASS(LackVipWin, (Window), (InitialData, OpenVipIntro, pop_text), (), ())
};
