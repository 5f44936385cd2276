// Says what the player can't do while the city is occupied, and leads to the way out.
#pragma once
#include "shell/windows/pop_up.h"

class PopSiegeWarnWin : public PopUp {
 public:
  static constexpr const char* kPath = "PopWindow/PopSiegeWarnWin";
  static void OpenWindow(const std::string& str);
  void RevealPanel(const std::string& content);
  void CounterSiege();

  Field<Label> content_text;
  BOOST_DESCRIBE_CLASS(PopSiegeWarnWin, (PopUp), (RevealPanel, CounterSiege, content_text), (), ())
};
