#include "game/explorer.h"

#include <algorithm>
#include <ranges>

#include "engine/layout/layout.h"
#include "engine/scene/inside.h"
#include "march/deploy/soldier_deploy_win.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/pop_up.h"
#include "world/map/map_slot.h"

namespace {

constexpr size_t kMaxPerKind = 50;  // controls to tap of one kind, such as the rows of a long list

struct Control {
  Component* part;
  std::string kind;  // the same for all rows of a list
  std::string name;  // the control's kind, and what is seen on it
};

void AddLooks(const Object& object, bool with_words, std::string& looks) {
  if (!object.shown()) return;
  if (const auto* label = object.Get<Label>(); label && with_words) looks += label->text();
  if (const auto* sprite = object.Get<Sprite>(); sprite && !object.Above<CheckBox>())
    looks += sprite->art();
  for (const auto& child : object.children()) AddLooks(*child, with_words, looks);
}

std::string WithoutNumbers(std::string text) {
  std::erase_if(text, [](unsigned char letter) { return std::isdigit(letter); });
  return text;
}

Component* TappedPart(const Object& object) {
  if (auto* tile = object.Get<TiledStorgeSlot>()) return tile;
  if (auto* box = object.Get<CheckBox>()) return box;
  auto* button = object.Get<Button>();
  return button && button->enabled() && button->click != "QuitGame" ? button : nullptr;
}

// The controls of the window in front, or else of the main screen, even if scrolled out of sight.
std::vector<Control> ControlsAtHand() {
  const std::vector<Object*> windows = OpenWindows();
  // The deployment window leads to a different battle depending on the window below it.
  const bool deploys = windows.size() > 1 && windows.back()->name() == SoldierDeployWin::kPath;
  const std::string over = deploys ? windows[windows.size() - 2]->name() : "";
  std::vector<Control> controls;
  for (const engine::Shown& shown : engine::ShownObjects().objects) {
    const Object& object = *shown.object;
    Component* const part = TappedPart(object);
    if (!part) continue;
    std::string kind = object.Get<Button>() ? object.Get<Button>()->click : "", looks;
    bool at_hand = windows.empty();
    for (const Object* above = &object; above; above = above->parent()) {
      kind.append("<").append(above->name());
      if (above->parent() && above->parent()->Get<List>() && looks.empty()) {
        AddLooks(*above, false, looks);  // the pictures of the control's row
      }
      at_hand = at_hand || above == windows.back();
    }
    if (!at_hand) continue;
    AddLooks(object, !object.Get<TiledStorgeSlot>(), looks);
    kind = WithoutNumbers(kind) + over;
    controls.push_back({part, kind, kind + WithoutNumbers(looks)});
  }
  return controls;
}

}  // namespace

std::vector<Object*> OpenWindows() {
  static std::map<std::string, bool> is_window{{"LoadingBg", false}};
  std::vector<Object*> windows;
  for (const auto& child : engine::Canvas().children()) {
    const auto [known, is_new] = is_window.try_emplace(child->name());
    if (is_new) known->second = engine::HasLayout(child->name());
    if (known->second && child->alive() && child->shown() && !child->untouched)
      windows.push_back(child.get());
  }
  std::ranges::stable_sort(windows, std::greater(), &Object::depth);
  return windows;
}

void Explorer::Explore() {
  for (const std::string& door : std::exchange(doors_, {})) noted_.erase(door);
  lost_.clear();
  GoHome();
  NoteControls({});
  while (!ahead_.empty()) {
    const Way way = std::move(ahead_.back());
    ahead_.pop_back();
    Component* const control = Reach(way);
    if (!control) {  // another way may lead to the control
      if (lost_.insert(way.back()).second) noted_.erase(way.back());
      continue;
    }
    Tap(*control);
    const std::vector<Object*> windows = OpenWindows();
    if (windows.empty() || !windows.back()->Get<PopUp>()) NoteControls(way);
    if (!windows.empty() && (way.size() == 1 || windows_.insert(windows.back()->name()).second))
      doors_.insert(way.begin(), way.end());
  }
}

void Explorer::GoHome() {
  while (CloseNearest()) continue;
  hand_([] { SceneManager::instance().BackToMainCity(); });
}

// From the top down, except that tabs come last, since they replace the other controls.
void Explorer::NoteControls(const Way& here) {
  std::vector<Control> controls = ControlsAtHand();
  std::erase_if(controls, [&](const Control& control) {
    std::set<std::string>& alike = of_kind_[control.kind];
    if (alike.size() < kMaxPerKind) alike.insert(control.name);
    return control.kind.starts_with("DismissPanel<") || !alike.contains(control.name) ||
           !noted_.insert(control.name).second;
  });
  std::ranges::stable_partition(
      controls, [](const Control& control) { return !control.part->object().Get<Tab>(); });
  for (const Control& control : controls | std::views::reverse)
    ahead_.emplace_back(here).push_back(control.name);
}

// Goes back until it finds a control that is on the way, and follows the way from there. Returns
// the last control of the way, or none if it can't be reached.
Component* Explorer::Reach(const Way& way) {
  size_t taken = 0;
  for (bool at_home = false;;) {
    const std::vector<Control> controls = ControlsAtHand();
    Component* next = nullptr;
    for (size_t step = way.size(); step > taken && !next; --step) {
      const auto found = std::ranges::find(controls, way[step - 1], &Control::name);
      if (found == controls.end()) continue;
      next = found->part;
      taken = step;
    }
    if (taken == way.size()) return next;
    if (next) {
      Tap(*next);
    } else if (taken > 0 || at_home) {
      return nullptr;
    } else if (!CloseNearest()) {
      hand_([] { SceneManager::instance().BackToMainCity(); });
      at_home = true;
    }
  }
}

void Explorer::Tap(Ref<Component> control) {
  hand_([&] {
    if (control) control->Tap();
  });
}

bool Explorer::CloseNearest() {
  const std::vector<Object*> windows = OpenWindows();
  if (windows.empty()) return false;
  const Ref<Object> window = *windows.back();
  hand_([&] {
    if (window) window->Call("DismissPanel");
  });
  if (window && window->shown() && !window->untouched) window->Destroy();
  return true;
}
