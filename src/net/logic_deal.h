#pragma once

#include <functional>

#include "net/bytes.h"

// Handles the messages of the login level: the results of logging in and of creating an account or
// a character, and the game's own messages, which are passed on to GameLogicMsg.
namespace LogicDeal {

void DealCmdIn_Logic(Body data);

// For tests: gets each message first, and returns the one to handle in its place.
inline std::function<Body(Body data)> intercept;

}  // namespace LogicDeal
