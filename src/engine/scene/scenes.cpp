#include "engine/draw/ahead.h"
#include "engine/layout/layout.h"
#include "engine/scene/inside.h"
#include "engine/scene/world.h"

namespace engine {

std::function<void(const std::string& name)> on_scene_replaced;
std::function<Object&(const std::string& layout, Object& parent)> build_layout;

namespace {

struct Change {
  std::string scene;
  bool replaces;
};
std::vector<Change> changes;

void RescueKept(Object& object) {
  std::vector<Ref<Object>> below;
  for (auto& child : object.children()) below.emplace_back(*child);
  for (auto& child : below) {
    if (child->kept())
      child->MoveTo(Canvas());
    else
      RescueKept(*child);
  }
}

void Empty(Object& root) {
  std::vector<Ref<Object>> old;
  for (auto& child : root.children())
    if (!child->kept() && child.get() != &Canvas()) old.emplace_back(*child);
  for (auto& object : old) {
    if (!object) continue;
    RescueKept(*object);
    object->Destroy();
  }
}

}  // namespace

void ReplaceScene(std::string name) { changes.push_back({std::move(name), true}); }
void AddScene(std::string name) { changes.push_back({std::move(name), false}); }
void ForgetScenes() { changes.clear(); }

void ChangeScenes() {
  for (const auto& [scene, replaces] : std::exchange(changes, {})) {
    if (replaces) {
      HoldPicture();
      Empty(Canvas());
      Empty(Root());
      if (const auto replaced = on_scene_replaced) replaced(scene);
    }
    RunGuarded(Canvas(), [&] {
      const std::string layout = "scenes/" + scene;
      build_layout ? build_layout(layout, Canvas()) : BuildLayout(layout, Canvas());
    });
  }
}

}  // namespace engine
