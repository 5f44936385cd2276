// Calls `buy` if the player has that many diamonds, and otherwise leads to the store.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

void Spend(uint32_t diamonds, const std::function<void()>& buy);

// Spend(), after the player has agreed to the question:
//   AskAndSpend(PelmCmn::FormatTip(MB_TEXT::SURE_RESET_CHAR_SKILL, price), price, [] { ... });
void AskAndSpend(const std::string& question, uint32_t diamonds, std::function<void()> buy);
