#pragma once

#include <functional>

#include "net/bytes.h"

// The messages of the login level: results of logging in and of making an account or a character,
// and the game's own messages, which go on to GameLogicMsg.
namespace LogicDeal {

void DealCmdIn_Logic(Body data);

// After a lost connection the features ask for their data again, in a fixed order. Each of them
// adds its steps by name: OnReLogin("QuestManager::GetGuideQuest", [] { ... }).
void OnReLogin(std::string_view step, std::function<void()> run);

}  // namespace LogicDeal
