#include "engine/scene/world.h"

#include "engine/draw/painter.h"
#include "engine/scene/inside.h"

namespace engine {

std::function<void()> on_message_step;
std::function<void(std::string_view)> on_fault;

class World {
 public:
  Object root;
  Ref<Object> canvas;
  double now = 0, elapsed = 0;
  uint64_t frame = 0;

  void FitScreen() {
    const Vec screen = ScreenSize();
    if (screen == fitted_ && canvas) return;
    fitted_ = screen;
    // The root is 2 units high, the canvas in it as many units as the screen.
    root.position_ = {screen.x / 2, screen.y / 2, 0};
    root.scale_ = {screen.y / 2, screen.y / 2};
    root.size_ = screen / root.scale_.y;
    if (!canvas) canvas = root.Add();
    canvas->SetScale(Vec{1, 1} / root.scale_.y);
    canvas->SetSize(screen);
    root.Changed();
  }

  // ---- creation and start

  void Join(Component& part) {
    waiting_.emplace_back(part);
    starts_may_be_due = true;
    if (building > 0)
      uncreated_.emplace_back(part);
    else
      part.Created();
  }

  void CreateBuilt() {
    const auto built = std::exchange(uncreated_, {});
    for (auto& part : built)
      if (part) part->Created();
  }

  void RunStarts() {
    while (std::exchange(starts_may_be_due, false)) {
      for (size_t i = 0; i < waiting_.size(); i++) {  // waiting_ may grow meanwhile
        Component* part = waiting_[i].get();
        if (!part || !part->object().Visible()) continue;
        waiting_[i] = {};
        part->started_ = true;
        updating_.emplace_back(*part);
        updating_late_.emplace_back(*part);
        RunGuarded(part->object(), [&] { part->Start(); });
      }
      std::erase_if(waiting_, [](auto& part) { return !part; });
    }
  }

  // ---- every frame

  void Update() {
    for (auto& part : updating_)
      if (part && part->object().Visible()) RunGuarded(part->object(), [&] { part->Update(); });
    std::erase_if(updating_, [](auto& part) { return !part || !part->updates_; });
  }

  void UpdateLate() {
    for (auto& part : updating_late_)
      if (part && part->object().Visible()) RunGuarded(part->object(), [&] { part->LateUpdate(); });
    std::erase_if(updating_late_, [](auto& part) { return !part || !part->updates_late_; });
  }

  // What opens in this frame is drawn in the next one, after its start has filled it: so no window
  // flashes up half empty or is drawn twice. Two frames in a row never go undrawn.
  void Draw() {
    const bool unprepared = starts_may_be_due && std::ranges::any_of(waiting_, [](auto& part) {
                              return part && part->class_ && part->object().Visible() &&
                                     !IsInOpenWindow(part->object());
                            });
    held_back_ = unprepared && !held_back_;
    if (!held_back_) DrawIfChanged();
  }

  void Pause(bool paused) {
    std::vector<Ref<Component>> parts;
    root.AllParts(parts);
    for (auto& part : parts)
      if (part) RunGuarded(part->object(), [&] { part->Paused(paused); });
  }

  // ---- the end

  void Free() {
    EndOrphanedRoutines();
    while (!dead_objects.empty() || !dead_parts.empty()) {
      const auto objects = std::exchange(dead_objects, {});
      const auto parts = std::exchange(dead_parts, {});
    }
  }

  // What joins an open window, such as the shots of a battle, must not bring all else to a halt.
  static bool IsInOpenWindow(const Object& object) {
    const auto open = [](auto& part) { return part->class_ && part->started_; };
    for (const Object* above = object.parent(); above; above = above->parent())
      if (std::ranges::any_of(above->parts(), open)) return true;
    return false;
  }

  int building = 0;
  bool starts_may_be_due = false;
  std::vector<std::unique_ptr<Object>> dead_objects;
  std::vector<std::unique_ptr<Component>> dead_parts;

 private:
  Vec fitted_;
  bool held_back_ = false;
  std::vector<Ref<Component>> uncreated_, waiting_, updating_, updating_late_;
};

namespace {
World& TheWorld() {
  static World& world = []() -> World& {
    auto& made = *new World;
    made.FitScreen();
    return made;
  }();
  return world;
}
}  // namespace

Object& Root() { return TheWorld().root; }

Object& Canvas() {
  World& world = TheWorld();
  world.FitScreen();
  return *world.canvas;
}

void Join(Component& part) { TheWorld().Join(part); }
bool IsBuilding() { return TheWorld().building > 0; }
void StartsMayBeDue() { TheWorld().starts_may_be_due = true; }
void FreeLater(std::unique_ptr<Object> o) { TheWorld().dead_objects.push_back(std::move(o)); }
void FreeLater(std::unique_ptr<Component> part) {
  TheWorld().dead_parts.push_back(std::move(part));
}

DelayedCreation::DelayedCreation() { TheWorld().building++; }
DelayedCreation::~DelayedCreation() noexcept(false) {
  if (--TheWorld().building > 0) return;
  TheWorld().CreateBuilt();
}

uint64_t FrameNumber() { return TheWorld().frame; }
void ReportFault(const Object& at, const std::exception& fault) {
  std::string where;
  for (auto* o = &at; o; o = o->parent())
    if (!o->name().empty()) where = o->name() + (where.empty() ? "" : " > ") + where;
  on_fault((where.empty() ? "" : where + ": ") + fault.what());
}

double Now() { return TheWorld().now; }
double Elapsed() { return TheWorld().elapsed; }
void Pause(bool paused) { TheWorld().Pause(paused); }

// `seen`: whether the frame is drawn.
static void RunFrame(double seconds, bool seen) {
  World& world = TheWorld();
  world.frame++;
  world.now += std::clamp(seconds, 0.0, 0.25);
  world.elapsed += std::clamp(seconds, 0.0, 2.0);
  world.FitScreen();
  ChangeScenes();
  world.RunStarts();
  if (const auto step = on_message_step) RunGuarded(Root(), step);
  HandleTouches();
  StepDesktop();
  world.Update();
  StepRoutines();
  StepTweens();
  world.UpdateLate();
  if (seen) world.Draw();
  world.Free();
}

void Frame(double seconds) { RunFrame(seconds, true); }

void UnseenFrame() { RunFrame(0, false); }

void ClearWorld() {
  ForgetScenes();
  ForgetTouches();
  ForgetDesktop();
  Root().DestroyChildren();
  TheWorld().Free();
}

}  // namespace engine
