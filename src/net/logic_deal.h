#pragma once

#include <functional>

#include "net/bytes.h"

// The messages of the login level: results of logging in and of making an account or a character,
// and the game's own messages, which go on to GameLogicMsg.
namespace LogicDeal {

void DealCmdIn_Logic(Body data);

// For tests: sees each message first, and returns the one that is dealt with in its place.
inline std::function<Body(Body data)> intercept;

}  // namespace LogicDeal
