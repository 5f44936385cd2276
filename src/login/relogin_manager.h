#pragma once

#include <cstdint>
#include <optional>

#include "shell/engine_names.h"

// Logs the player in again when the connection was lost in the middle of the game.
class ReLoginManager : public Component {
 public:
  void StartLogin();
  void Update() override;

  // The server says no, with this tip or without one: the player decides how to go on.
  void LoginRefused(uint32_t tip);

  // He is back. If a wish was under way, nobody knows whether it was done: he is told, and looks.
  void LoggedIn();
  BOOST_DESCRIBE_CLASS(ReLoginManager, (), (StartLogin, LoginRefused), (), ())

 private:
  std::optional<bool> wish_lost_;  // known from the loss to the new login
};
