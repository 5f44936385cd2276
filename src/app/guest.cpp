#include "app/guest.h"

#include <chrono>
#include <stdexcept>
#include <thread>

#include "login/login_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/window.h"

// Steps frames until something holds; servers and files answer in real time.
template <class Holds>
static void WaitUntil(const char* what, Holds holds) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!holds()) {
    if (const Object* warning = engine::Find(PopWarnWin::kPath))
      throw std::runtime_error("The game says: " + warning->Get<PopWarnWin>()->pop_text->text());
    if (std::chrono::steady_clock::now() > end)
      throw std::runtime_error(std::string("Waited in vain for ") + what);
    engine::Frame(1 / 60.);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
}

void EnterCity() {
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

void OpenInCity(const std::string& name) {
  if (const Object* thing = engine::Find(name)) {
    const auto* button = thing->Below<Button>();  // its ground may lie behind a neighbour
    const Vec middle = (button ? &button->object() : thing)->OnScreen().at;
    engine::TouchDown(0, middle);
    engine::Frame(0);
    return engine::TouchUp(0, middle);
  }
  Object* window = PelmCmn::OpenWindow(name);
  if (!window) throw std::runtime_error("There is no window " + name);
  window->Call("InitialData");
}
