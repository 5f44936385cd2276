#pragma once

#include "net/hooks.h"
#include "net/tcp_msger.h"

// Tells the server something.
template <class Record>
void Send(const Record& record) {
  TcpMsger::instance().SendLogicData(DataConvert::StructToByte(record));
}

// Looks something up for the player. He waits for the reply, which has the same number.
template <class Record>
void Ask(const Record& record) {
  Send(record);
  net_hooks.AddLoadingCmd(record.nGameCmd2, /*wish=*/false);
}

// Has something done for him, and he waits in the same way. It may be done although the reply gets
// lost with the connection: then he is told so.
template <class Record>
void Request(const Record& record) {
  Send(record);
  net_hooks.AddLoadingCmd(record.nGameCmd2, /*wish=*/true);
}
