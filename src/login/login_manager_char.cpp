#include "config/names.h"
#include "config/tips.h"
#include "login/login_manager.h"
#include "login/sliding_panel.h"
#include "net/request.h"
#include "protocol/login.h"
#include "shell/format/icons.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

namespace {

constexpr uint32_t kPortraitCount = 4;
constexpr std::string_view kPortraitPrefix = "ruler";

uint32_t NumberOf(const Object& head) {
  return static_cast<uint32_t>(std::stoul(head.name().substr(kPortraitPrefix.size())));
}

}  // namespace

void LoginManager::ShowCreateCharPanel() {
  LoadingManager::instance().HideLoading();
  ConnectOKCallBack = &LoginManager::InputLoginCallBack;  // from now on there is an account
  if (!select_head_icon) {
    head_grid->Clear();  // the panel may still be on its way out
    for (uint32_t number = 1; number <= kPortraitCount; ++number) {
      const std::string name = std::string(kPortraitPrefix) + std::to_string(number);
      head_grid->AddRow(name).Child<Sprite>("portrait")->SetArt(name);
    }
    ShowDetail(*head_grid->object().children().front());
    ChangeName();
  }
  DismissCreateAccountPanel();
  DismissAccountPanel();
  SlideIn(*create_char_panel);
}

void LoginManager::DismissCreateCharPanel() {
  select_head_icon = {};
  SlideOut(*create_char_panel, [this] { head_grid->Clear(); });
}

void LoginManager::ShowDetail(Object& head) {
  for (const auto& each : head_grid->object().children()) {
    each->Child<Object>("SelectBg")->Show(each.get() == &head);
  }
  select_head_icon = head;
}

void LoginManager::ChangeName() {
  if (!select_head_icon) return;
  const bool male = PelmCmn::CheckMale(NumberOf(*select_head_icon));
  char_name->SetText(PelmCmn::GetRandomNameEn(male, false));
}

void LoginManager::CreateChar() {
  const std::string& name = char_name->text();
  if (name.empty()) return WarnWithTip(MB_TEXT::NAME_IS_NULL);
  if (!select_head_icon) return;
  if (PelmCmn::IsContainBadName(name)) return WarnWithTip(MB_TEXT::BAD_CHAR);
  constexpr size_t kLongest = 32;  // bytes
  if (name.size() > kLongest) return WarnWithTip(MB_TEXT::NAME_TOO_LONG);
  // The connection may have been lost while the player was thinking. A new login leads back here.
  if (TcpMsger::instance().tcpstate != TcpSate::INCLS) {
    return Connect(&LoginManager::InputLoginCallBack);
  }
  Send(
      TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T{.szName3 = name, .nHeadID4 = NumberOf(*select_head_icon)});
  LoadingManager::instance().ShowLoading();
}
