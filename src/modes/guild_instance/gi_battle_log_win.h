// What the guild gains from a stage that the player has finished.
#pragma once
#include "config/tips.h"
#include "shell/windows/window.h"

class GIBattleLogWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GIBattleLogWin";
  void InitialData(uint32_t dev) {
    guild_dev_label->SetText(PelmCmn::FormatTip(MB_TEXT::ADD_GUILD_DEV, dev));
  }

  Field<Label> guild_dev_label;
  BOOST_DESCRIBE_CLASS(GIBattleLogWin, (Window), (guild_dev_label), (), ())
};
