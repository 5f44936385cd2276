#pragma once

#include <cstdint>
#include <optional>

#include "shell/engine_names.h"

// Logs the player in again after the connection was lost in the middle of the game.
class ReLoginManager : public Component {
 public:
  void StartLogin();
  void Update() override;

  // The server has refused the login; `tip` says why, or is 0. The player decides how to go on.
  void LoginRefused(int32_t tip);

  // The player is logged in again. If the connection was lost before the reply to a request, nobody
  // knows whether the server has done what the player wanted, so the player is asked to check.
  void LoggedIn();
  BOOST_DESCRIBE_CLASS(ReLoginManager, (), (StartLogin), (), ())

 private:
  // Whether a request had no reply yet when the connection was lost; empty unless it is lost.
  std::optional<bool> result_unknown_;
};
