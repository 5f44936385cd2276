#pragma once

#include <functional>

#include "net/bytes.h"

// Passes on the messages of the login level: the game's own to GameLogicMsg, and the answers to a
// login, a new account or a new character to the login feature.
namespace LogicDeal {

void DealCmdIn_Logic(Body data);

// For tests: gets each message first, and returns the one to handle in its place.
inline std::function<Body(Body data)> intercept;

}  // namespace LogicDeal
