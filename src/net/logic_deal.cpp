#include "net/logic_deal.h"

#include "net/game_logic.h"
#include "net/hooks.h"
#include "protocol/login.h"

void LogicDeal::DealCmdIn_Logic(Body data) {
  if (intercept) data = intercept(data);
  if (data.empty()) return;
  if (data[0] == TTY_LPGAMEPLAY_CLIENT_GAME_CMD) return GameLogicMsg::DealCmdIn(data);
  net_hooks.TakeLoginAnswer(data);
}
