#include "shell/login_state.h"

#include <vector>

#include "engine/scene/world.h"
#include "net/tcp_msger.h"
#include "shell/windows/depth.h"

static std::vector<std::function<void()>>& ForgetHandlers() {
  static auto& all = *new std::vector<std::function<void()>>;
  return all;
}

void OnForgetLogin(std::function<void()> forget) { ForgetHandlers().push_back(std::move(forget)); }

void ForgetLogin() {
  engine::ClearWorld();
  CommonData::ClearDepths();
  TcpMsger& connection = TcpMsger::instance();
  TcpMsger anew(std::move(connection.dial));
  anew.web_site = std::move(connection.web_site);
  connection = std::move(anew);
  for (const auto& forget : ForgetHandlers()) forget();
}
