#include "net/tcp_msger.h"

#include <chrono>

#include "net/hooks.h"
#include "net/logic_deal.h"
#include "net/text.h"
#include "protocol/login.h"
#include "protocol/tip_numbers.h"

namespace {

constexpr int32_t kFrontTimeout = 3000;  // milliseconds
constexpr int32_t kConnectionTimeout = 5000;
constexpr double kTickEvery = 10;  // seconds
constexpr double kCheckEvery = 6;

// A server that accepts every connection only to drop it again is not dialled forever.
constexpr int kMaxReLogins = 5;

}  // namespace

TcpMsger& TcpMsger::instance() {
  static TcpMsger msger;
  return msger;
}

void TcpMsger::BeginConnectServer() {
  losses_ = 0;
  if (net_hooks.MayUseIpv6()) {
    probe_ = PrefersIpv6(web_site);
    return;
  }
  ipv6net_ = false;
  BeginSession();
}

void TcpMsger::FinishProbe() {
  if (!probe_.valid() || probe_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
    return;
  }
  ipv6net_ = probe_.get().value_or(ipv6net_);
  BeginSession();
}

void TcpMsger::BeginSession() {
  const ServerAddress server = net_hooks.SelectedServer();
  if (server.ServerIsFull) return net_hooks.ShowWarnWindow(MB_TEXT::SERVER_IS_FULL);
  firstconnect_ = true;
  ConnectCaafs(server.ServerPort, kFrontTimeout);
}

void TcpMsger::ConnectCaafs(int32_t port, int32_t timeout_ms) {
  Connect(port, TcpSate::INCAAFS, timeout_ms);
}

void TcpMsger::ConnectCls(uint16_t port, int32_t timeout_ms) {
  DropConnection();
  tcpstate = TcpSate::nothing;
  Connect(port, TcpSate::INCLS, timeout_ms);
}

void TcpMsger::Connect(int32_t port, TcpSate state, int32_t timeout_ms) {
  const ServerAddress server = net_hooks.SelectedServer();
  attempt_.reset();
  try {
    if (!std::in_range<uint16_t>(port)) throw std::out_of_range("port");
    attempt_ = Attempt{dial(ipv6net_ ? server.ServerIPV6 : server.ServerIP, port), state,
                       timeout_ms / 1000.0, std::nullopt};
  } catch (const std::exception&) {
    net_hooks.ShowNetErrWindow();
  }
}

void TcpMsger::FinishConnect() {
  if (!attempt_) return;
  if (!attempt_->end) attempt_->end = now_ + attempt_->timeout;
  if (attempt_->link->Connected()) {
    DropConnection();
    link_ = std::move(attempt_->link);
    frames_.emplace();
    tcpstate = attempt_->state;
    next_check_ = now_ + kCheckEvery;
    attempt_.reset();
  } else if (now_ >= *attempt_->end) {
    attempt_.reset();
    if (link_) return;  // the previous session goes on
    if (firstconnect_) return TryConnectAgain();
    net_hooks.ShowNetErrWindow();
  }
}

void TcpMsger::TryConnectAgain() {
  firstconnect_ = false;
  ipv6net_ = !ipv6net_;
  ConnectCaafs(net_hooks.SelectedServer().ServerPort, kFrontTimeout);
}

void TcpMsger::Update(double now, bool listens) {
  now_ = now;
  if (tcpstate == TcpSate::CLOSE) HandleLoss();
  FinishProbe();
  FinishConnect();
  Receive();
  if (listens) {
    DealCmdIn_Logic();
  } else if (HasMessages()) {
    recvtick_ = true;  // signs of life may be waiting behind the messages
  }
  KeepAlive();
}

// Nothing is read while messages wait, so a server that sends faster than they are handled has to
// hold back the rest.
void TcpMsger::Receive() {
  if (!link_ || ended_ || !messagequeue_.empty()) return;
  try {
    if (!frames_->Read(*link_, [this](const Frame& frame) { DealCmdIn_Basic(frame); })) {
      ended_ = "end end";
    }
  } catch (const BadMessage& error) {
    Lose(error.what());
  }
}

void TcpMsger::DealCmdIn_Basic(const Frame& frame) {
  if (ended_ || tcpstate == TcpSate::CLOSE) return;
  recvtick_ = true;
  switch (frame.Cmd1) {
    case MSG_EXCHANGE_KEY:
      return ExchangeKey(frame);
    case MSG_CLOSE:
      ended_ = "net err 3";
      return;
    case MSG_DATA:
      // A message has at least a checksum and a command.
      if (frame.body.size() < 2) throw BadMessage("empty message");
      if (tcpstate == TcpSate::INCLS && !has_key_) throw BadMessage("message before the key");
      messagequeue_.emplace_back(frame.body.begin(), frame.body.end());
  }
}

void TcpMsger::ExchangeKey(const Frame& frame) {
  const auto key = DataConvert::ByteToStruct<CMN_MSG_EXCHANGEKEY_T>(frame.body);
  CntrID_ = frame.head.CntrID2;
  if (tcpstate == TcpSate::INCAAFS) {
    SendKeyData(CMN_MSG_CAAFS_EXCHANGEKEY_T{.CryptType1 = key.CryptType1,
                                            .KATimeout2 = key.KATimeout2,
                                            .Len3 = key.Len3,
                                            .szKey4 = key.szKey4});
  } else {
    SendKeyData(CMN_MSG_CLS_EXCHANGEKEY_T{.CryptType1 = key.CryptType1,
                                          .KATimeout2 = key.KATimeout2,
                                          .Len3 = key.Len3,
                                          .szKey4 = key.szKey4,
                                          .ConID5 = ConnectClsID_,
                                          .Password6 = ConnectClsPass_});
    SetCodeKey(key.szKey4);
    enable_login = tcpstate == TcpSate::INCLS;
  }
}

void TcpMsger::SetCodeKey(Body srcKey) {
  sendkey_ = recvkey_ = DeriveSessionKey(srcKey);
  has_key_ = true;
  ++sessions;
}

void TcpMsger::DealCmdIn_Logic() {
  if (tcpstate == TcpSate::CLOSE) return;
  if (messagequeue_.empty()) {
    // What the server said before it hung up still counts: it may be the reason.
    if (ended_) Lose(ended_);
    return;
  }
  Bytes message = std::move(messagequeue_.front());
  messagequeue_.pop_front();
  recvtick_ = true;  // newer signs of life may be waiting behind the message
  const std::span payload = std::span(message).subspan(1);
  if (tcpstate == TcpSate::INCLS) CSM::decode2(payload, recvkey_);
  if (message[0] != DataConvert::CRC8(payload)) return Lose("CRC err");
  try {
    Route(payload);
  } catch (const std::exception& error) {
    net_hooks.Log(std::string("message dropped: ") + error.what());
  }
}

void TcpMsger::Route(Body payload) {
  switch (payload[0]) {
    case CAAFS4Web_CLIENT_CAAFS4WebINFO: {
      const auto info = DataConvert::ByteToStruct<CAAFS4Web_CLIENT_CAAFS4WebINFO_T>(payload);
      return net_hooks.SetServerVersion(DataConvert::BytesToStr(info.szVer4));
    }
    case CAAFS4Web_CLIENT_GOTOCLS4Web: {
      const auto redirect = DataConvert::ByteToStruct<CAAFS4Web_CLIENT_GOTOCLS4Web_T>(payload);
      ConnectClsID_ = redirect.nClientID5;
      ConnectClsPass_ = redirect.nPassword4;
      return ConnectCls(redirect.nPort2, kConnectionTimeout);
    }
    case CLS4Web_CLIENT_DATA:
      // On some lines, long messages never arrive, so the short ones that come while the player
      // still waits for others prove nothing.
      if (payload.size() > 1 && payload[1] == TTY_LPGAMEPLAY_CLIENT_GAME_CMD &&
          !net_hooks.LoadingShown())
        losses_ = 0;
      return LogicDeal::DealCmdIn_Logic(payload.subspan(1));
  }
}

void TcpMsger::KeepAlive() {
  if (!link_ || ended_ || tcpstate == TcpSate::CLOSE) return;
  if (CntrID_ != 0 && now_ >= next_tick_) {
    next_tick_ = now_ + kTickEvery;
    SendTickData();
  }
  if (now_ >= next_check_) {
    next_check_ = now_ + kCheckEvery;
    if (!recvtick_) Lose("no recv heart tick");
    recvtick_ = false;
  }
}

void TcpMsger::SendLogicData(Body record) {
  if (!InSession()) {
    err_str = "no recv tick";
    return net_hooks.ShowWarnWindow(MB_TEXT::NET_ERR);
  }
  net_hooks.Sending(record);
  SendData(DataConvert::PackageData(record, CntrID_, MSG_DATA, {CLIENT_CLS4Web_DATA}, sendkey_));
}

template <class Record>
void TcpMsger::SendKeyData(const Record& record) {
  SendData(DataConvert::PackageData(DataConvert::StructToByte(record), CntrID_, MSG_EXCHANGE_KEY));
}

void TcpMsger::SendTickData() { SendData(DataConvert::PackageData({}, CntrID_, MSG_KA)); }

void TcpMsger::SendData(Body frame) {
  if (!link_->Send(frame)) Lose("net err 2");
}

void TcpMsger::Lose(const char* reason) {
  err_str = reason;
  tcpstate = TcpSate::CLOSE;
}

void TcpMsger::HandleLoss() {
  tcpstate = TcpSate::nothing;
  DropConnection();
  next_tick_ = 0;
  if (attempt_ || probe_.valid()) return;  // a new session is on its way
  if (net_hooks.ObjectExists("ReLoginManager")) {
    if (++losses_ > kMaxReLogins) return net_hooks.ShowNetErrWindow();
    net_hooks.SendMessage("ReLoginManager", "StartLogin", {});
  } else if (net_hooks.LoadingShown()) {
    // The player is waiting for an answer that will not come.
    net_hooks.ShowNetErrWindow();
  }
}

void TcpMsger::Clear() {
  probe_ = {};
  attempt_.reset();
  DropConnection();
  next_tick_ = 0;
  tcpstate = TcpSate::nothing;
}

// Messages of the old connection that are still waiting are dropped with it.
void TcpMsger::DropConnection() {
  link_.reset();
  frames_.reset();
  messagequeue_.clear();
  ended_ = nullptr;
  has_key_ = false;
  enable_login = false;
  recvtick_ = false;
  CntrID_ = 0;
}
