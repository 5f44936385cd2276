#pragma once

#include <any>
#include <functional>
#include <string>
#include <string_view>

#include "net/bytes.h"

// A function that a higher room provides. Until one is set, calling it does nothing.
template <class Signature>
class Hook;
template <class Result, class... Arguments>
class Hook<Result(Arguments...)> : public std::function<Result(Arguments...)> {
  using Function = std::function<Result(Arguments...)>;

 public:
  using Function::Function;
  Result operator()(Arguments... arguments) const {
    return *this ? Function::operator()(std::forward<Arguments>(arguments)...) : Result();
  }
};

// The server that the player has selected.
struct ServerAddress {
  std::string ServerIP;
  std::string ServerIPV6;
  int32_t ServerPort = 0;
  bool ServerIsFull = false;
};

// All that the network needs of the rooms above it; each of them sets what it owns.
struct NetHooks {
  Hook<ServerAddress()> SelectedServer;
  Hook<void(const std::string& version)> SetServerVersion;
  Hook<bool()> MayUseIpv6;  // a switch in the tables

  Hook<void(std::string_view line)> Log;
  Hook<void(Body record)> Sending;  // lets tests see what is sent

  Hook<void(int32_t tip)> ShowWarnWindow;  // shows the tip with that number
  Hook<void()> ShowNetErrWindow;

  // The wait overlay. AddLoadingCmd shows it until the reply with that number arrives; `wish`: the
  // player waits for something to be done, not just to see something. LoadingShown: whether it is
  // up. ReplyArrived ticks a number off its list, before the reply is handled.
  Hook<void(uint32_t number, bool wish)> AddLoadingCmd;
  Hook<void(uint32_t number)> ReplyArrived;
  Hook<bool()> LoadingShown;

  Hook<bool(std::string_view object)> ObjectExists;
  Hook<void(std::string_view object, std::string_view method, std::any argument)> SendMessage;

  // For the answer to a login, or to the creation of an account or a character.
  Hook<void(Body answer)> TakeLoginAnswer;
};

inline NetHooks net_hooks;
