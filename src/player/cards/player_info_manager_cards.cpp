#include "net/request.h"
#include "player/cards/player_cards.h"
#include "player/player_info_manager.h"

void PlayerInfoManager::OpenPlayerCardWin(uint64_t account_id, bool smp) {
  SmpPlayerCardWin = smp;
  Ask(CTS_GAMECMD_GET_PLAYER_CARD_T{.nAccountID3 = account_id});
}

void PlayerInfoManager::OpenPlayerCardWinRst(Body body) {
  const auto card = DataConvert::ByteToStruct<STC_GAMECMD_GET_PLAYER_CARD_T>(body);
  if (card.nRst1 != 0) return;
  if (SmpPlayerCardWin) {
    OpenWindow<PlayerSmpInfoWin>().InitialData(card);
  } else {
    OpenWindow<ChatCharInfoWin>().InitialData(card);
  }
}
