#pragma once

#include "net/hooks.h"
#include "net/tcp_msger.h"

// Sends a record without making the player wait for a reply.
template <class Record>
void Send(const Record& record) {
  TcpMsger::instance().SendLogicData(DataConvert::StructToByte(record));
}

// Looks something up for the player, who waits for the reply with the same number.
template <class Record>
void Ask(const Record& record) {
  Send(record);
  net_hooks.AddLoadingCmd(record.nGameCmd2, /*wish=*/false);
}

// Has something done for the player, who waits in the same way. If the connection is lost before
// the reply arrives, it may have been done all the same, and the player is told so.
template <class Record>
void Request(const Record& record) {
  Send(record);
  net_hooks.AddLoadingCmd(record.nGameCmd2, /*wish=*/true);
}
