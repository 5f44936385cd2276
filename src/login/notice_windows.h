#pragma once

#include <string>

#include "shell/windows/pop_up.h"

// A notice that a newer version of the game is out, or that the servers are closed. The text and
// the buttons of each notice are in a layout of its own.
class NoticeWin : public PopUp {
 public:
  void Created() override;
  void RevealPanel() { Appear(); }
  void OpenRenewURL();
  void QuitGame();
  BOOST_DESCRIBE_CLASS(NoticeWin, (PopUp), (RevealPanel, OpenRenewURL, QuitGame), (), ())
};

void ShowNotice(const std::string& layout);

// An explanation with a title.
class BulletinWin : public PopUp {
 public:
  static constexpr const char* kPath = "BulletinWin";
  void RevealPanel() { Appear(); }

  Field<Label> title_label, text_label;
  BOOST_DESCRIBE_CLASS(BulletinWin, (PopUp), (RevealPanel, title_label, text_label), (), ())
};

void ShowBulletin(const std::string& title, const std::string& text);
