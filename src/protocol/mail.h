#pragma once

#include "net/bytes.h"
#include "protocol/game_msg.h"

// Letters, reports and awards.
inline namespace GAMECMD {

// It comes alone in GAMECMD_NEW_MAIL, and in a line of the chat that forwards a report.
struct MailUnit {  // 95 bytes
  uint32_t nMailID1 = 0;
  uint64_t nSenderID2 = 0;
  uint8_t nType3 = 0;  // a MAIL_TYPE
  uint8_t nFlag4 = 0;  // a MAIL_FLAG, which says what the extra data hold
  uint8_t bReaded5 = 0;
  uint32_t nTime6 = 0;
  Text<32> szSender8{};
  Text<32> szGuildName10{};
  int32_t nTitleLen11 = 0;
  Bytes szTitle12{};
  int32_t nTextLen13 = 0;
  Bytes szText14{};
  int32_t nExtDataLen15 = 0;
  Bytes szExtData16{};
};

}  // namespace GAMECMD
