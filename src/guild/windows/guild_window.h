#pragma once
#include "player/player_record.h"
#include "shell/windows/window.h"

// A window of the player's own guild. It closes when he is in none any more.
class GuildWindow : public Window {
 public:
  void LateUpdate() override {
    CommonData::player_online_info.AllianceID == 0 ? DismissPanel() : Window::LateUpdate();
  }
  BOOST_DESCRIBE_CLASS(GuildWindow, (Window), (), (), ())
};
