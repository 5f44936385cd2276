// Explains the command skill and what its next level takes.
#pragma once
#include "shell/windows/pop_up.h"

class CharComIntroWin : public PopUp {
 public:
  static constexpr const char* kPath = "CharInfo/CharComIntroWin";
  static void OpenWindow();
  void InitialData();

  Field<Label> desc_label, next_level_label, char_need_label, item_need_label;
  Field<Object> next_level;
  BOOST_DESCRIBE_CLASS(CharComIntroWin, (PopUp),
                       (InitialData, desc_label, next_level_label, char_need_label, item_need_label,
                        next_level),
                       (), ())
};
