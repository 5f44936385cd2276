#pragma once

#include <string_view>

#include "net/hooks.h"
#include "net/tcp_msger.h"

// Whether a message asks for more than news. Those that only look are named so, or are one record
// for many lists.
template <class Record>
constexpr bool IsWish() {
  constexpr auto has = [name = std::string_view(__PRETTY_FUNCTION__)](std::string_view part) {
    return name.find(part) != name.npos;
  };
  return has("CTS_") && !has("_GET_") && !has("_BROWSE_");
}
inline bool wished = false;  // by the last message

// Tells the server something.
template <class Record>
void Send(const Record& record) {
  wished = IsWish<Record>();
  TcpMsger::instance().SendLogicData(DataConvert::StructToByte(record));
}

// Asks the server something and lets the player wait for the reply, which has the same number.
template <class Record>
void Request(const Record& record) {
  Send(record);
  net_hooks.AddLoadingCmd(record.nGameCmd2);
}
