#include "shell/windows/window.h"

#include "engine/layout/layout.h"
#include "engine/platform/log.h"
#include "shell/windows/depth.h"

void Window::DismissPanel() {
  CommonData::SubDepth(object().depth());
  object().Destroy();
}

void Window::SetTitle(const std::string& title) {
  if (auto* frame = object().Get<engine::WindowFrame>()) frame->SetTitle(title);
}

void Window::OpenRechargeWin() { PelmCmn::OpenWindow(PrefabName::RechargeWinApple); }

namespace PelmCmn {

Object* GetObjFromPrefab(const std::string& path) {
  if (Object* open = engine::Find(path)) return open;
  try {
    return &engine::BuildLayout(path, engine::Canvas(), path);
  } catch (const engine::LayoutError& error) {
    if (engine::HasLayout(path)) engine::Log(error.what());
    return nullptr;
  }
}

Object* OpenWindow(const std::string& path) {
  const bool is_new = !engine::Find(path);
  Object* window = GetObjFromPrefab(path);
  if (!window) {
    engine::Log("Cannot open the window " + path);
    return nullptr;
  }
  if (is_new) {
    window->SetAlpha(0);
    engine::BeginFade(*window, 1, .1f);
  } else {
    CommonData::SubDepth(window->depth());
  }
  window->SetDepth(CommonData::GetDepth());
  return window;
}

}  // namespace PelmCmn
