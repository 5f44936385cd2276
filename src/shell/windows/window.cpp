#include "shell/windows/window.h"

#include <algorithm>

#include "engine/layout/layout.h"
#include "engine/platform/log.h"
#include "shell/windows/depth.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/shortcuts.h"

void Window::DismissPanel() {
  CommonData::SubDepth(object().depth());
  object().Destroy();
}

// Doesn't refresh while a reply is awaited: it may bring the page that the window has asked for.
void Window::LateUpdate() {
  if (LoadingManager::instance().shown()) return;
  if (std::exchange(messages_shown_, GameLogicMsg::messages) != GameLogicMsg::messages) Refresh();
}

void Window::SetTitle(const std::string& title) {
  if (auto* frame = object().Get<engine::WindowFrame>()) frame->SetTitle(title);
}

void Window::OpenRechargeWin() { PelmCmn::OpenWindow(kStorePath); }

// Frees the window's depth and moves those in front of it one step back. Otherwise, switching back
// and forth between two windows would use up all depths.
static void LeaveStack(const Object& window) {
  std::vector<Object*> in_front;
  for (const auto& other : engine::Canvas().children()) {
    const bool stacked =
        other->alive() && other->Get<Window>() && other->depth() >= CommonData::GetMaxDepth();
    if (stacked && other->depth() < window.depth()) in_front.push_back(other.get());
  }
  std::ranges::sort(in_front, std::greater(), &Object::depth);
  CommonData::SubDepth(window.depth());
  for (Object* other : in_front) CommonData::SubDepth(other->depth());
  for (Object* other : in_front) other->SetDepth(CommonData::GetDepth());
}

namespace PelmCmn {

Object* GetObjFromPrefab(const std::string& path) {
  if (Object* open = engine::Find(path)) return open;
  try {
    return &engine::BuildLayout(path, engine::Canvas(), path);
  } catch (const engine::LayoutError& error) {
    engine::Log(error.what());
    return nullptr;
  }
}

Object* OpenWindow(const std::string& path) {
  const bool is_new = !engine::Find(path);
  Object* window = GetObjFromPrefab(path);
  if (!window) return nullptr;
  if (is_new) {
    window->SetAlpha(0);
    engine::BeginFade(*window, 1, .1f);
  } else {
    LeaveStack(*window);
  }
  window->SetDepth(CommonData::GetDepth());
  return window;
}

std::vector<Ref<Window>> OpenWindows() {
  std::vector<Ref<Window>> open;
  for (const auto& child : engine::Canvas().children())
    if (Window* window = child->shown() ? child->Get<Window>() : nullptr) open.emplace_back(window);
  return open;
}

}  // namespace PelmCmn
