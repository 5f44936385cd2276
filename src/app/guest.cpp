#include "app/guest.h"

#include <chrono>
#include <stdexcept>
#include <thread>

#include "engine/layout/layout.h"
#include "engine/platform/settings.h"
#include "login/login_manager.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/window.h"

// Runs frames until `holds` returns true, with pauses, as servers and files answer in real time.
template <class Condition>
static void WaitUntil(const char* what, Condition holds) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!holds()) {
    if (const Object* warning = engine::Find(PopWarnWin::kPath))
      throw std::runtime_error("The game says: " + warning->Get<PopWarnWin>()->pop_text->text());
    if (std::chrono::steady_clock::now() > end)
      throw std::runtime_error(std::string("Gave up waiting for ") + what);
    engine::Frame(1 / 60.);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
}

void EnterCity() {
  if (!engine::settings::Has("ServerName")) engine::settings::SetText("ServerName", "Ironhold");
  SceneManager::CheckEvent();  // marks the day's events as shown: they would cover the city
  engine::ReplaceScene("login");
  WaitUntil("the tables", [] { return LoginManager::alreadyLoadMB; });
  WaitUntil("the login", [] { return engine::Find("inner_startbtn") != nullptr; });
  auto& login = *engine::FindFirst<LoginManager>();
  login.term_check_box->Set(true);
  login.StartLogin();
  const auto is_new = [] { return engine::Find("create_char_panel") != nullptr; };
  const auto in_city = [] { return engine::Find("SceneManager") != nullptr; };
  WaitUntil("a city of one's own", [&] { return is_new() || in_city(); });
  if (is_new()) login.CreateChar();
  WaitUntil("the city", in_city);
  engine::Frame(0);
  WaitUntil("what the server knows", [] { return !LoadingManager::instance().shown(); });
}

static void WaitUntilIdle() {
  for (int frame = 0; frame < 36 || LoadingManager::instance().shown(); frame++) {
    engine::Frame(1 / 60.);  // the loop ends in any case, as the veil has a timeout
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
  }
}

static bool Holds(const Object& outer, const Object* inner) {
  while (inner && inner != &outer) inner = inner->parent();
  return inner != nullptr;
}

static bool ScrolledAway(const Object& thing, Vec at) {
  for (const Object* o = thing.parent(); o; o = o->parent())
    if (o->clips && !engine::Box{{}, o->size()}.Has(o->OnScreen().Into(at))) return true;
  return false;
}

// Where a tap reaches the thing itself, one of its buttons, or the button that it lies on.
static std::optional<Vec> Reach(const Object& thing) {
  const auto* button = thing.Below<Button>();  // tried first: the thing's background may be hidden
  for (const Object* part : {thing.Get<Button>() || !button ? &thing : &button->object(), &thing}) {
    const Vec middle = part->OnScreen().at;
    if (ScrolledAway(*part, middle)) continue;
    const Object* touched = engine::TouchedAt(middle);
    if (touched && (Holds(thing, touched) || Holds(*touched, &thing))) return middle;
  }
  return {};
}

// Collects everything that is shown under that name or text.
static void Collect(Object& object, const std::string& name, std::vector<Ref<Object>>& found) {
  if (!object.shown()) return;
  const auto* label = object.Get<Label>();
  if (object.name() == name || (label && label->text() == name)) found.emplace_back(object);
  for (const auto& child : object.children()) Collect(*child, name, found);
}

// Where to tap the first of them that nothing covers; a list is scrolled to it if need be.
static std::optional<Vec> FindToTap(const std::string& name) {
  std::vector<Ref<Object>> found;
  Collect(engine::Canvas(), name, found);
  for (const auto& thing : found)
    if (const auto at = Reach(*thing)) return at;
  for (const auto& thing : found) {
    auto* const list = thing ? thing->Above<engine::Scroll>() : nullptr;
    if (!list) continue;
    list->Reveal(*thing);
    WaitUntilIdle();
    if (const auto at = thing ? Reach(*thing) : std::nullopt) return at;
  }
  return {};
}

// Whether a window shows what its opener passes to it, or all of its texts are still blank.
static bool CannotFillItself(Object& window, bool started) {
  bool blank = false;
  for (const auto& part : window.parts()) {
    const engine::Class* known = engine::FindClass(typeid(*part));
    if (!known) continue;
    if (known->with_argument.contains("InitialData")) return true;
    for (const auto& [name, field] : known->fields) {
      const auto label = window.Child<Label>(name);
      if (!label->text().empty()) return false;
      blank |= label.bound();
    }
  }
  return started && blank;
}

void OpenInCity(const std::string& name) {
  if (!engine::HasLayout(name)) {
    const auto at = FindToTap(name);
    if (!at)
      throw std::runtime_error("There is no window " + name +
                               ", and nothing to tap with that name or text");
    engine::TouchDown(0, *at);
    engine::Frame(0);
    engine::TouchUp(0, *at);
    return WaitUntilIdle();
  }
  const Ref<Object> window = PelmCmn::OpenWindow(name);
  const auto refuse_if_empty = [&](bool started) {
    if (!window || CannotFillItself(*window, started))
      throw std::runtime_error(name +
                               " does not open by itself; name what to tap on the way to it");
  };
  refuse_if_empty(false);
  for (size_t i = 0; window && i < window->parts().size(); i++)
    window->parts()[i]->Call("InitialData");
  WaitUntilIdle();
  refuse_if_empty(true);
}
