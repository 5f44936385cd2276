// Keeps the last lines of each channel, shows two of them on the main screen, and sends new ones.
// The player's own lines appear only when the server sends them back.
//
//   ChatManager::instance().SendWorldData("Hello", {});
//   ChatManager::instance().WhisperTo(account_id, name);  // opens the chat with that player
#pragma once

#include <deque>

#include "protocol/chat.h"
#include "shell/manager.h"

struct CHAT_DATA {
  uint32_t ChatId = 0;
  uint32_t ChatType = 0;  // the number of the message that brought it; 0: a blank row
  std::string szFrom{}, szTo{}, GuildName{};
  uint64_t nCharID = 0;  // the sender; 0 on notices
  uint32_t ChatTime = 0;
  std::string szText{};
  uint32_t Vip = 0;
  Bytes BattleLogBuff{};  // the MailUnit of a forwarded report, or nothing
};

enum CHATCHANNEL : int32_t {
  ALL_CHANNEL = 1,
  WORLD_CHANNEL = 2,
  ALLIANCE_CHANNEL = 3,
  PRIVATE_CHANNEL = 4
};

// What a player wrote, as it is shown: on one line, with its colour marks as plain text.
std::string ChatText(std::string text);
std::string ShownText(const CHAT_DATA& line);  // only the system's notices keep their colours

class ChatManager : public Manager<ChatManager> {
 public:
  using Lines = std::deque<CHAT_DATA>;  // the oldest first
  static constexpr size_t chat_item_max = 20;

  void Created() override;
  static void OpenChatWin();
  void WhisperTo(uint64_t account_id, const std::string& name);

  static void ReqRecentWorldChatData();
  static void ReqRecentGuildChatData();
  static bool IsBanned();
  static bool MayWriteIn(int32_t channel);  // says so if there is no guild to write to
  void SendWorldData(const std::string& chat_data, const Bytes& battle_log);
  void SendAlliancedData(const std::string& chat_data, const Bytes& battle_log);
  void SendPrivateData(const std::string& chat_data);
  // Whether the player's last guild or private line, for which no veil waits, may have been lost
  // with the connection. True only once for each line.
  bool MayHaveLostLine();
  bool CheckChatNum();       // true: too many lines lately; otherwise counts this one
  bool CheckBattleLogNum();  // true: too soon after the last report

  void ProcessWorldData(Body body);
  void ProcessAllanceData(Body body);
  void ProcessPrivateData(Body body);
  void ProcessSysData(Body body);
  void ProcessPrivateNoOnline(Body body);
  static bool CheckDataExist(const Lines& list, uint32_t chat_id);
  static void InsertData(Lines& data_queue, const CHAT_DATA& data);
  void AddChatContent(const CHAT_DATA& chat_unit);
  void RefreshChatSmpUI();
  static void SetChanelIcon(const CHAT_DATA& unit, Sprite& icon);
  void Forget(uint64_t account_id);  // removes the lines of a player who is now blocked

  Lines AllChatDataList, WorldChatDataList, AllianceChatDataList, PrivateChatDataList;
  int32_t chat_channel = ALL_CHANNEL;
  bool refresh_chat = false;  // the window is to scroll to the newest line
  uint64_t to_char_id = 0;    // whom the player whispers to; 0: nobody yet
  std::string to_char_name;

  BOOST_DESCRIBE_CLASS(ChatManager, (), (), (), ())

 private:
  bool MaySend(int32_t channel, const Bytes& battle_log);  // says why not, unless it is a ban
  Lines& ListOf(uint32_t chat_type);
  void Receive(const CHAT_DATA& line);

  int32_t limit = 3, battle_forward_limit = 60;
  int64_t last_send_time = 0, send_num = 0, last_battle_forward_time = 0;
  int64_t own_line_sent_ = 0;  // Unix time; 0 once its fate is known
};
