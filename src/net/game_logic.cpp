#include "net/game_logic.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "net/codec.h"
#include "net/hooks.h"
#include "protocol/account.h"
#include "protocol/login.h"

namespace GameLogicMsg {

namespace {

struct Route {
  std::string handler;
  void (*call)(Body body);
};
std::map<uint32_t, Route> routes;

// Replies that only concern a window while it is open.
struct WindowRoute {
  uint32_t number;
  const char* window;
  const char* method;
};
constexpr WindowRoute kWindowRoutes[] = {
    {GAMECMD_REGISTER_ACCOUNT, "Setting/ModifyPassWin", "ModifyPassRst"},
    {GAMECMD_REGISTER_ACCOUNT, "Setting/RegisterAccountWin", "RegisterMailAccountRst"},
    {GAMECMD_SET_VIP_DISPLAY, "Setting/SettingWin", "HideVipRst"},
    {GAMECMD_USE_CARD, "Setting/RedeemWin", "ReqRedeemRst"},
    {CTS_GAMECMD_OPERATE_REGISTER_ACCOUNT, "AccountManageWin", "MailAccountRst"},
    {CTS_GAMECMD_OPERATE_BIND_DEVICE, "AccountManageWin", "BandUdidRst"},
    {CTS_GAMECMD_OPERATE_SET_VIP_DISPLAY, "SettingBakWin", "OnShowVipChangedRst"},
};

}  // namespace

void Register(uint32_t number, std::string_view handler, void (*call)(Body)) {
  if (!routes.emplace(number, Route{std::string(handler), call}).second) {
    throw std::logic_error("message " + std::to_string(number) + " has two handlers");
  }
}

bool Handles(uint32_t number) {
  return routes.contains(number) ||
         std::ranges::count(kWindowRoutes, number, &WindowRoute::number) != 0;
}

std::string HandlerName(std::string_view signature) {
  signature.remove_prefix(signature.find("Handler = ") + 10);
  if (signature.starts_with('&')) signature.remove_prefix(1);
  return std::string(signature.substr(0, signature.find_first_of(";]")));
}

void DealCmdIn(Body pData) {
  const auto head = DataConvert::Take<TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T>(pData);
  const uint32_t number = head.nGameCmd2;
  ++messages;
  // Before the handler, which may open a new wait.
  net_hooks.ReplyArrived(number);
  for (const WindowRoute& route : kWindowRoutes) {
    if (route.number == number) net_hooks.SendMessage(route.window, route.method, pData);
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
