// An older way to ask for other players' cards, which today's servers don't answer. The game's
// windows use PlayerInfoManager::OpenPlayerCardWin.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "net/bytes.h"
#include "protocol/player.h"
#include "shell/login_state.h"

class OtherPlayerInfoManager {
 public:
  static inline auto& ProcessPlayerInfoDelegate =
      PerLogin<std::function<void(const STC_GAMECMD_GET_PLAYERCARD_T&)>>();

  static void GetOtherPlayerCard(uint64_t account_id);
  static void GetOtherPlayerCard(const std::string& char_name);
  static void ProcessOtherPlayerInfo(Body body);  // given
};

namespace PelmCmn {

void OpenPlayerCardWin(uint64_t account_id);            // the small card
void OpenPlayerCardWinByName(const std::string& name);  // given

}  // namespace PelmCmn
