#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <variant>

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
  using Argument = std::variant<std::monostate, uint32_t, Body>;

  Hook<ServerAddress()> SelectedServer;
  Hook<void(const std::string& version)> SetServerVersion;
  Hook<bool()> MayUseIpv6;  // a switch in the tables

  Hook<void(std::string_view line)> Log;
  Hook<void(Body record)> Sending;  // lets tests see what is sent

  // Shows tip number `tip`; with `formatted`, its doubled braces are shown as single ones.
  Hook<void(int32_t tip, bool formatted)> ShowWarnWindow;
  Hook<void()> ShowNetErrWindow;

  // The wait overlay. AddLoadingCmd shows it until the reply with that number arrives; `wish`: the
  // player waits for something to be done, not just to see something. LoadingShown: whether it is
  // up. ReplyArrived ticks a number off its list, before the reply is handled.
  Hook<void(uint32_t number, bool wish)> AddLoadingCmd;
  Hook<void(uint32_t number)> ReplyArrived;
  Hook<void()> HideLoading;
  Hook<bool()> LoadingShown;

  Hook<bool(std::string_view object)> ObjectExists;
  Hook<void(std::string_view object, std::string_view method, Argument argument)> SendMessage;
  Hook<void(std::string_view object)> KeepObject;  // keeps it across scene changes
  Hook<void(std::string_view scene)> LoadScene;
  Hook<void()> LoggedInAgain;  // after a lost connection, in the middle of the game

  // The account that is being played, and what is remembered of it for the next start.
  Hook<void(const std::string& name)> SetAccountName;
  Hook<void(const std::string& credential)> SetAccountPass;
  Hook<void(const std::string& device)> SetAccountBandMac;
  Hook<void()> SaveAccount;     // saves its name and its credential
  Hook<void()> SaveServerName;  // saves the name of the selected server
};

inline NetHooks net_hooks;
