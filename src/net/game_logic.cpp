#include "net/game_logic.h"

#include <map>
#include <stdexcept>

#include "net/codec.h"
#include "net/hooks.h"
#include "protocol/chat.h"
#include "protocol/login.h"

namespace GameLogicMsg {

namespace {

struct Route {
  std::string handler;
  void (*call)(Body body);
};
std::map<uint32_t, Route> routes;

struct WindowRoute {
  const char* window;
  const char* method;
};
std::multimap<uint32_t, WindowRoute> window_routes;

}  // namespace

void Register(uint32_t number, std::string_view handler, void (*call)(Body)) {
  if (!routes.emplace(number, Route{std::string(handler), call}).second) {
    throw std::logic_error("message " + std::to_string(number) + " has two handlers");
  }
}

bool Handles(uint32_t number) { return routes.contains(number) || window_routes.contains(number); }

std::string HandlerName(std::string_view signature) {
  signature.remove_prefix(signature.find("Handler = ") + 10);
  if (signature.starts_with('&')) signature.remove_prefix(1);
  return std::string(signature.substr(0, signature.find_first_of(";]")));
}

void DealCmdIn(Body pData) {
  const auto head = DataConvert::Take<TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T>(pData);
  const uint32_t number = head.nGameCmd2;
  // On a full server many chat lines arrive each second, and only the chat shows them: if they
  // counted, other windows would rebuild all their rows for nothing.
  if (!IsChatLine(number)) ++messages;
  // Before the handler, as that may begin a new wait.
  net_hooks.ReplyArrived(number);
  for (auto [route, end] = window_routes.equal_range(number); route != end; ++route) {
    net_hooks.SendMessage(route->second.window, route->second.method, pData);
  }
  const auto found = routes.find(number);
  if (found == routes.end()) return;
  try {
    found->second.call(pData);
  } catch (const std::exception& error) {
    throw std::runtime_error(found->second.handler + ": " + error.what());
  }
}

}  // namespace GameLogicMsg

void OnReplyWhileOpen(uint32_t number, const char* window, const char* method) {
  GameLogicMsg::window_routes.emplace(number, GameLogicMsg::WindowRoute{window, method});
}
