// A player's card: what everybody may know, and ways to get in touch. Open it with
// PlayerInfoManager::OpenPlayerCardWin.
#pragma once
#include "protocol/player.h"
#include "shell/windows/window.h"

class PlayerSmpInfoWin : public Window {
 public:
  static constexpr const char* kPath = "CharInfo/PlayerSmpInfoWin";
  void InitialData(const STC_GAMECMD_GET_PLAYER_CARD_T& data);
  void WriteEmail();
  void OpenGuildInfoWin();
  void AddFriend();
  void LoadGoods();

  Field<Label> char_name_label, guild_name_label, force_label;
  Field<Sprite> head;
  Field<Button> mail_btn;
  Field<Object> guild_row, guild_info_btn, add_friend_btn;
  BOOST_DESCRIBE_CLASS(PlayerSmpInfoWin, (Window),
                       (InitialData, WriteEmail, OpenGuildInfoWin, AddFriend, LoadGoods,
                        char_name_label, guild_name_label, force_label, head, mail_btn, guild_row,
                        guild_info_btn, add_friend_btn),
                       (), ())

 protected:
  bool IsOwn() const;
  std::string Name() const;

  STC_GAMECMD_GET_PLAYER_CARD_T now_data;
};

// The card that the chat opens, from which the player can whisper too.
class ChatCharInfoWin : public PlayerSmpInfoWin {
 public:
  static constexpr const char* kPath = "Chat/ChatCharInfoWin";
  void InitialData(const STC_GAMECMD_GET_PLAYER_CARD_T& data);
  void PrivateChat();

  Field<Button> private_chat_btn;
  BOOST_DESCRIBE_CLASS(ChatCharInfoWin, (PlayerSmpInfoWin), (PrivateChat, private_chat_btn), (), ())
};
