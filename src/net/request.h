#pragma once

#include "net/hooks.h"
#include "net/tcp_msger.h"

// Tells the server something.
template <class Record>
void Send(const Record& record) {
  TcpMsger::instance().SendLogicData(DataConvert::StructToByte(record));
}

// Asks the server something and lets the player wait for the reply, which has the same number.
template <class Record>
void Request(const Record& record) {
  Send(record);
  net_hooks.AddLoadingCmd(record.nGameCmd2);
}
