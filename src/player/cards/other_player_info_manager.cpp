#include "player/cards/other_player_info_manager.h"

#include "net/request.h"
#include "player/player_info_manager.h"

void OtherPlayerInfoManager::GetOtherPlayerCard(uint64_t account_id) {
  Ask(CTS_GAMECMD_GET_PLAYERCARD_T{.nAccountID3 = account_id});
}

void OtherPlayerInfoManager::GetOtherPlayerCard(const std::string& char_name) {
  // The reply has the command number of the request by account id.
  Send(CTS_GAMECMD_GET_PLAYERCARD_NAME_T{.szCharName4 = char_name});
  net_hooks.AddLoadingCmd(CTS_GAMECMD_GET_PLAYERCARD_T{}.nGameCmd2, /*wish=*/false);
}

void OtherPlayerInfoManager::ProcessOtherPlayerInfo(Body body) {
  const auto card = DataConvert::ByteToStruct<STC_GAMECMD_GET_PLAYERCARD_T>(body);
  if (ProcessPlayerInfoDelegate) ProcessPlayerInfoDelegate(card);
}

void PelmCmn::OpenPlayerCardWin(uint64_t account_id) {
  PlayerInfoManager::instance().OpenPlayerCardWin(account_id, true);
}

void PelmCmn::OpenPlayerCardWinByName(const std::string& name) {
  OtherPlayerInfoManager::GetOtherPlayerCard(name);
}
