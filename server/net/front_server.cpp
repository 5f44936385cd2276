#include "server/net/front_server.h"

#include <random>

#include "protocol/login.h"

namespace server {

void FrontServer::Deal(Client& client, const Frame& frame) {
  if (frame.Cmd1 != MSG_EXCHANGE_KEY) return;
  const auto answer = DataConvert::ByteToStruct<CMN_MSG_CAAFS_EXCHANGEKEY_T>(frame.body);
  if (answer.szKey4 != client.key_material) throw BadMessage("wrong key");
  passes_[client.id] = static_cast<int32_t>(std::random_device()());
  SayPlain(client, CAAFS4Web_CLIENT_CAAFS4WebINFO_T{.szVer4 = "1.0"});
  // The client hangs up when it has read this.
  SayPlain(client, CAAFS4Web_CLIENT_GOTOCLS4Web_T{.nPort2 = connection_port_,
                                                  .nPassword4 = passes_[client.id],
                                                  .nClientID5 = client.id});
}

template <class Record>
void FrontServer::SayPlain(Client& client, const Record& record) {
  Bytes body = DataConvert::StructToByte(record);
  body.insert(body.begin(), DataConvert::CRC8(body));
  Bytes frame = DataConvert::PackageData(body, client.id, MSG_KA);
  frame[8] = MSG_DATA;  // there is no key yet to scramble it with
  Say(client, std::move(frame));
}

}  // namespace server
