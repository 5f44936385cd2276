#pragma once

#include <cstdint>

#include "shell/engine_names.h"

// Logs the player in again when the connection was lost in the middle of the game.
class ReLoginManager : public Component {
 public:
  void StartLogin();
  void Update() override;

  // The server says no, with this tip or without one: the player decides how to go on.
  void LoginRefused(uint32_t tip);
  BOOST_DESCRIBE_CLASS(ReLoginManager, (), (StartLogin, LoginRefused), (), ())
};
