#pragma once

#include "net/bytes.h"

// Chat lines. A request has no reply: the line comes back as a push of the same number, which its
// sender gets too. The extra data of a line is empty, or the MailUnit of a forwarded report.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_CHAR_IS_ONLINE = 3,

  GAMECMD_CHAT_BEGIN = 11000,
  GAMECMD_CHAT_PRIVATE = 11001,
  GAMECMD_CHAT_GUILD = 11002,
  GAMECMD_CHAT_WORLD = 11003,
  GAMECMD_WORLD_NOTIFY = 11004,
  GAMECMD_GET_CHAT_WORLD = 11005,
  GAMECMD_GET_CHAT_GUILD = 11006,
  GAMECMD_CHAT_END = 12000,
};

constexpr bool IsChatLine(uint32_t number) {
  return number >= GAMECMD_CHAT_PRIVATE && number <= GAMECMD_WORLD_NOTIFY;
}

struct CTS_GAMECMD_CHAT_PRIVATE_T {  // 49 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CHAT_PRIVATE;
  uint64_t nPeerAccountID3 = 0;
  Text<32> szTo5{};
  int32_t nTextLen6 = 0;
  Bytes szText7{};
};

struct STC_GAMECMD_CHAT_PRIVATE_T {  // 128 bytes
  uint32_t nChatID1 = 0;
  Text<32> szFrom3{};
  Text<32> szFromGuildName5{};
  uint64_t nFromAccountID6 = 0;
  Text<32> szTo8{};
  uint64_t nToAccountID9 = 0;
  uint32_t nTime10 = 0;
  uint32_t nVip11 = 0;
  int32_t nTextLen12 = 0;
  Bytes szText13{};
};

struct CTS_GAMECMD_CHAT_GUILD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CHAT_GUILD;
  int32_t nTextLen3 = 0;
  Bytes szText4{};
  int32_t nExtDataLen5 = 0;
  Bytes szExtData6{};
};

struct CTS_GAMECMD_CHAT_WORLD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CHAT_WORLD;
  int32_t nTextLen3 = 0;
  Bytes szText4{};
  int32_t nExtDataLen5 = 0;
  Bytes szExtData6{};
};

struct STC_GAMECMD_CHAT_WORLD_T {  // 92 bytes
  uint32_t nChatID1 = 0;
  Text<32> szFrom3{};
  Text<32> szFromGuildName5{};
  uint64_t nAccountID6 = 0;
  uint32_t nTime7 = 0;
  uint32_t nVip8 = 0;
  int32_t nTextLen9 = 0;
  Bytes szText10{};
  int32_t nExtDataLen11 = 0;
  Bytes szExtData12{};
};

using STC_GAMECMD_CHAT_GUILD_T = STC_GAMECMD_CHAT_WORLD_T;

struct STC_GAMECMD_WORLD_NOTIFY_T {  // 12 bytes
  uint32_t nChatID1 = 0;
  uint32_t nTime2 = 0;
  int32_t nTextLen3 = 0;
  Bytes szText4{};
};

// Asks for the recent lines, which arrive as pushes.
struct CTS_GAMECMD_GET_CHAT_WORLD_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_CHAT_WORLD;
};

struct CTS_GAMECMD_GET_CHAT_GUILD_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_CHAT_GUILD;
};

// Answers a whisper that reached nobody.
struct STC_GAMECMD_CHAR_IS_ONLINE_T {  // 9 bytes
  uint8_t bOnline1 = 0;
  uint64_t nAccountID2 = 0;
};

}  // namespace GAMECMD
