#include "shell/parts/spend.h"

#include "config/player_facts.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"

void Spend(uint32_t diamonds, const std::function<void()>& buy) {
  player_facts.diamonds() < diamonds ? PelmCmn::ShowRechargePromptWindow() : buy();
}

void AskAndSpend(const std::string& question, uint32_t diamonds, std::function<void()> buy) {
  PopConfirmWin::instance().AskToPay(question, diamonds,
                                     [diamonds, buy = std::move(buy)] { Spend(diamonds, buy); });
}
