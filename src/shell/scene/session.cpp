#include "shell/scene/session.h"

#include "config/switches.h"
#include "engine/platform/log.h"
#include "net/hooks.h"
#include "net/tcp_msger.h"
#include "shell/windows/app_dialogs.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

void TcpManager::Created() { engine::on_message_step = Step; }

void TcpManager::Destroyed() { engine::on_message_step = {}; }

void TcpManager::Step() {
  TcpMsger::instance().Update(engine::Elapsed(), !engine::HasActiveTouch());
}

void SetNetHooks() {
  net_hooks.MayUseIpv6 = [] { return PelmCmn::GetCmnDefNum(CMN_DEF::OPEN_IPV6) == 1; };
  net_hooks.Log = engine::Log;

  net_hooks.ShowWarnWindow = WarnWithTip;
  net_hooks.ShowNetErrWindow = PelmCmn::ShowNetErrWindow;

  const auto loading = []() -> LoadingManager& { return LoadingManager::instance(); };
  net_hooks.AddLoadingCmd = [=](uint32_t number, bool wish) {
    loading().AddLoadingCmd(number, wish);
  };
  net_hooks.ReplyArrived = [=](uint32_t number) { loading().CheckCmdReturn(number); };
  net_hooks.LoadingShown = [=] { return loading().shown(); };

  net_hooks.ObjectExists = [](std::string_view name) { return engine::Find(name) != nullptr; };
  net_hooks.SendMessage = engine::SendMessage;
}
