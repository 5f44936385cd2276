#include "player/cards/player_cards.h"

#include "config/count_text.h"
#include "guild/guild_manager.h"
#include "net/text.h"
#include "player/player_record.h"
#include "shell/format/icons.h"
#include "shell/format/players.h"
#include "shell/parts/buttons.h"
#include "shell/windows/shortcuts.h"
#include "social/chat/chat_manager.h"
#include "social/friends/ocean_trade_win.h"
#include "social/friends/sns_win.h"

void PlayerSmpInfoWin::InitialData(const STC_GAMECMD_GET_PLAYER_CARD_T& data) {
  now_data = data;
  head->SetArt(PelmCmn::GetCharIconName(static_cast<int32_t>(data.nHeadID6)));
  char_name_label->SetText(engine::EscapeMarkup(Name()) + " Lv." + std::to_string(data.nLevel5));
  guild_name_label->SetText(Written(data.szGuildName12));
  force_label->SetText(PelmCmn::GetNumStr(data.nArmyForce9));
  // The window may have shown somebody else before.
  EnableButton(*mail_btn, !IsOwn(), "button_second");
  add_friend_btn->Show(!IsOwn());
  guild_row->Show(data.nGuildID10 != 0);
  guild_info_btn->Show(data.nGuildID10 != 0);
}

bool PlayerSmpInfoWin::IsOwn() const {
  return now_data.nAccountID2 == CommonData::player_online_info.AccountID;
}

std::string PlayerSmpInfoWin::Name() const { return DataConvert::BytesToStr(now_data.szName4); }

void PlayerSmpInfoWin::WriteEmail() { PelmCmn::WritePrivateMail(Name()); }

void PlayerSmpInfoWin::OpenGuildInfoWin() {
  GuildManager::instance().ShowGuildDetailWin(now_data.nGuildID10);
}

void PlayerSmpInfoWin::AddFriend() { SNSWin::OpenWindow(now_data.nAccountID2); }

void PlayerSmpInfoWin::LoadGoods() {
  DismissPanel();
  OceanTradeWin::OpenWindow(IsOwn() ? 0 : now_data.nAccountID2);
}

void ChatCharInfoWin::InitialData(const STC_GAMECMD_GET_PLAYER_CARD_T& data) {
  PlayerSmpInfoWin::InitialData(data);
  EnableButton(*private_chat_btn, !IsOwn(), "button_second");
}

void ChatCharInfoWin::PrivateChat() {
  DismissPanel();
  ChatManager::instance().WhisperTo(now_data.nAccountID2, Name());
}
