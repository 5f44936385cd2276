#pragma once

#include <deque>
#include <future>

#include "net/codec.h"
#include "net/frame_reader.h"
#include "net/link.h"
#include "net/scrambler.h"

enum class TcpSate {
  nothing,  // no usable connection
  INCAAFS,  // connected to the front server, which only says where to go
  INCLS,    // connected to the connection server, through which the game is played
  CLOSE,    // the connection is lost; the next Update() cleans up and asks for a new login
};

// The one connection to the game servers. It never blocks: each Update() takes what has arrived
// since the last one, and handles one message.
class TcpMsger {
 public:
  explicit TcpMsger(Dial way = DialTcp) : dial(std::move(way)) {}
  static TcpMsger& instance();

  // Begins a new session with the selected server; a running session goes on until the new
  // connection is made. If none can be made, the player is asked what to do.
  void BeginConnectServer();
  // Connects again after a loss. Unlike BeginConnectServer(), this works even if the server is
  // full, and uses the kind of address that worked before, IPv4 or IPv6.
  void ConnectCaafs(int32_t port, int32_t timeout_ms);

  // To be called once per frame. `now` is in seconds, on any clock that never goes back. While the
  // game doesn't listen, the connection is kept alive and its messages wait.
  void Update(double now, bool listens = true);

  bool InSession() const { return tcpstate == TcpSate::INCLS && has_key_; }
  bool HasMessages() const { return !messagequeue_.empty(); }

  // Sends a request; without a session the player is told that there is none.
  void SendLogicData(Body record);

  void Clear();

  TcpSate tcpstate = TcpSate::nothing;
  uint32_t sessions = 0;  // how many sessions have begun
  // Set when a login message may be sent. Whoever sends it clears this.
  bool enable_login = false;
  // Why the last connection was lost.
  std::string err_str;
  // The game's site, "https://host". If the servers allow IPv6, the first address of this host
  // decides whether they are reached over it.
  std::string web_site;
  Dial dial;  // opens a connection to a server

 private:
  // A connection that is being made.
  struct Attempt {
    std::unique_ptr<Link> link;
    TcpSate state;              // what tcpstate will be once it is made
    double timeout;             // in seconds
    std::optional<double> end;  // when it times out; the next Update() sets it
  };

  void BeginSession();
  void ConnectCls(uint16_t port, int32_t timeout_ms);
  void Connect(int32_t port, TcpSate state, int32_t timeout_ms);
  void TryConnectAgain();
  // Called in each Update(). They go on once the IPv6 lookup or the attempt to connect is over.
  void FinishProbe();
  void FinishConnect();
  void Receive();
  void DealCmdIn_Basic(const Frame& frame);
  void ExchangeKey(const Frame& frame);
  void SetCodeKey(Body srcKey);
  void DealCmdIn_Logic();
  void Route(Body payload);
  void KeepAlive();
  template <class Record>
  void SendKeyData(const Record& record);
  void SendTickData();
  void SendData(Body frame);
  void Lose(const char* reason);
  void HandleLoss();
  void DropConnection();

  double now_ = 0;

  std::future<std::optional<bool>> probe_;  // whether to use IPv6, while that is looked up
  std::optional<Attempt> attempt_;
  bool firstconnect_ = true;  // one more attempt is allowed
  bool ipv6net_ = false;      // connect to the server's IPv6 address
  int losses_ = 0;            // lost connections since the player could last go on playing

  std::unique_ptr<Link> link_;
  std::optional<FrameReader> frames_;
  std::deque<Bytes> messagequeue_;
  const char* ended_ = nullptr;  // why the other side ended the connection, once it has

  int32_t CntrID_ = 0;
  int32_t ConnectClsID_ = 0;
  int32_t ConnectClsPass_ = 0;
  bool has_key_ = false;
  SessionKey sendkey_{};
  SessionKey recvkey_{};

  bool recvtick_ = false;  // something has arrived since the last check, or may wait unread
  double next_tick_ = 0;   // when to send the next sign of life
  double next_check_ = 0;  // when to check whether anything has arrived
};
