#include "shell/scene/session.h"

#include "config/switches.h"
#include "config/tips.h"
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

  net_hooks.ShowWarnWindow = [](int32_t tip, bool formatted) {
    const std::string& text = PelmCmn::GetWarnErrTipFromMB(tip);
    PelmCmn::ShowWarnWindow(formatted ? FormatText(text) : text);
  };
  net_hooks.ShowNetErrWindow = PelmCmn::ShowNetErrWindow;

  const auto loading = []() -> LoadingManager& { return LoadingManager::instance(); };
  net_hooks.AddLoadingCmd = [=](uint32_t number, bool wish) {
    loading().AddLoadingCmd(number, wish);
  };
  net_hooks.ReplyArrived = [=](uint32_t number) { loading().CheckCmdReturn(number); };
  net_hooks.HideLoading = [=] { loading().HideLoading(); };
  net_hooks.LoadingShown = [=] { return loading().shown(); };

  net_hooks.ObjectExists = [](std::string_view name) { return engine::Find(name) != nullptr; };
  net_hooks.SendMessage = [](std::string_view object, std::string_view method,
                             const NetHooks::Argument& argument) {
    std::any given;
    if (auto* number = std::get_if<uint32_t>(&argument)) given = *number;
    if (auto* body = std::get_if<Body>(&argument)) given = *body;
    engine::SendMessage(object, method, given);
  };
  net_hooks.KeepObject = [](std::string_view name) {
    if (Object* object = engine::Find(name)) object->Keep();
  };
  net_hooks.LoadScene = [](std::string_view scene) { engine::ReplaceScene(std::string(scene)); };
}
