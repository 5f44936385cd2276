#include "support/playing.h"

#include <chrono>
#include <thread>

#include "config/text_format.h"
#include "engine/platform/chance.h"
#include "engine/platform/clock.h"
#include "engine/platform/settings.h"
#include "login/account/account.h"
#include "login/relogin_manager.h"
#include "login/selected_server.h"
#include "net/game_logic.h"
#include "net/logic_deal.h"
#include "player/player_record.h"
#include "protocol/login.h"
#include "server/world/player.h"
#include "shell/scene/scene_manager.h"
#include "shell/scene/session.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/window.h"
#include "support/beliefs.h"
#include "support/samples.h"
#include "support/whole_game.h"

namespace {

constexpr const char* kCredential = "secret";

// The server answers in order, and sends an empty reply to a number that it doesn't know. So once
// this reply has come, no other is on its way.
struct Echo {
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = 0xEC40EC40;
};

bool Veiled() {
  const auto* loading = engine::FindFirst<LoadingManager>();
  return loading && loading->shown();
}

// Whether something is opening or closing. What moves for longer, or for ever, is scenery.
bool Moves(const Object& object) {
  if (!object.shown()) return false;
  for (const auto& part : object.parts()) {
    const auto* tween = dynamic_cast<const Tween*>(part.get());
    if (tween && tween->running() && tween->repeat == engine::Repeat::kOnce && tween->time <= .5f)
      return true;
  }
  return std::ranges::any_of(object.children(), [](auto& child) { return Moves(*child); });
}

const char* Notice() {
  for (const char* path : {"PopWindow/PopWarnWin", "PopWindow/PromptWin", "PopWindow/LackVipWin"}) {
    if (engine::Find(path)) return path;
  }
  return nullptr;
}

}  // namespace

Playing::Playing(server::World world)
    : world_(world), server((LoadWholeGame(), StartServer())), hooks_before_(net_hooks) {
  engine::settings::Reload();
  engine::Chance().seed(1);
  engine::SetWallClock([this] { return now(); });
  engine::on_message_step = [this] {
    server.Step();
    TcpManager::Step();
  };
  HookMessages();
  CommonData::own_server = true;
  SignUp();
  server::Player& player = server.game(world).Get<server::Player>();
  player.guide_step = server::Player{}.guide_step;  // past the guide, until a test says otherwise
  if (world != server::World::kIronhold) return;
  player.level = 24;
  player.exp = 21000;
}

Playing::~Playing() {
  CommonData::own_server = false;
  engine::on_message_step = {};
  net_hooks = hooks_before_;
  LogicDeal::intercept = {};
  LoadWholeGame();
  engine::SetWallClock({});
}

void Playing::TearDown() {
  if (!in_game_ || HasFailure()) return;
  Settle();
  if (!pretends_ && client.InSession()) CompareBeliefs();
}

void Playing::CompareBeliefs() {
  const auto look = [this] {
    Beliefs shown = WhatOpenWindowsBelieve();
    AskWhatWindowsAsk();
    HearAll();
    shown.merge(WhatTheClientBelieves());
    return shown;
  };
  StopTheClock();  // nothing falls due between the two looks
  const Beliefs before = look();
  onlooker.takes_pictures = false;
  RestartAfter(0);
  Beliefs after = look();
  StartTheClock();
  for (const auto& [what, value] : before) after.try_emplace(what, "nothing");
  std::string differences;
  for (const auto& [what, truth] : after) {
    const auto believed = before.find(what);
    const std::string belief = believed == before.end() ? "nothing" : believed->second;
    if (belief != truth) differences += FormatText("\n  {0}: {1}, not {2}", what, truth, belief);
  }
  if (!differences.empty()) {
    ADD_FAILURE() << "After a restart the server says other than the client believed; Pretend() "
                  << "if the test made that up." << differences;
  }
}

void Playing::HookMessages() {
  LogicDeal::intercept = [](Body message) {
    TakeSample(message, /*made_up=*/false);
    return message;
  };
  net_hooks.Sending = [this](Body record) {
    if (record[0] != 6 || DataConvert::ByteToStruct<Echo>(record).nGameCmd2 == Echo{}.nGameCmd2)
      return;
    ++messages_;
    sent.emplace_back(record.begin(), record.end());
  };
  net_hooks.ReplyArrived = [this](uint32_t number) {
    if (number == Echo{}.nGameCmd2) {
      echoed_ = true;
      --GameLogicMsg::messages;  // no such reply in real play, so no window may refresh
    } else {
      ++messages_;
      hooks_before_.ReplyArrived(number);
    }
  };
}

std::vector<uint32_t> Playing::SentNumbers() const {
  std::vector<uint32_t> numbers;
  for (const Bytes& record : sent)
    numbers.push_back(DataConvert::ByteToStruct<Echo>(record).nGameCmd2);
  return numbers;
}

// ---- coming and going

server::LocalServer& Playing::StartServer() {
  return server_.emplace(engine::DataFolder(), [this] { return now(); });
}

void Playing::Connect() {
  ForgetLogin();
  client.dial = [this](auto&, uint16_t port) { return server.Connect(port); };
  CommonData::select_server = {.ServerPort = server.Port(world_), .ServerID = server_id};
  client.BeginConnectServer();
  EXPECT_TRUE(Await([this] { return std::exchange(client.enable_login, false); }));
}

void Playing::SignUp() {
  bool signed_up = false;
  net_hooks.TakeLoginAnswer = [&](Body answer) {
    signed_up = answer[0] == TTY_LPGAMEPLAY_CLIENT_LOGIN_RST;
  };
  Connect();
  // A guest, as the server takes its time to check a password, so that it is hard to guess.
  Send(TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T{.szPass5 = kCredential, .bUseRandomName9 = 1});
  Send(TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T{.szName3 = "Marshal Ada", .nHeadID4 = 1});
  EXPECT_TRUE(Await([&] { return signed_up; }));
  net_hooks.TakeLoginAnswer = hooks_before_.TakeLoginAnswer;
  ForgetLogin();
}

void Playing::EnterGame() {
  if (!sees_daily_events) SceneManager::CheckEvent();
  Connect();
  CommonData::player_online_info.AccountName = server::Accounts::kNoName;
  CommonData::player_online_info.AccountPass = kCredential;
  SendLogin();
  in_game_ = Await([] { return engine::Find("SceneManager") != nullptr; });
  ASSERT_TRUE(in_game_) << "the login failed";
  Settle();
}

void Playing::ComeBackAfter(double seconds) {
  ForgetLogin();
  skipped_ += seconds;
  EnterGame();
}

void Playing::RestartAfter(double seconds) {
  ForgetLogin();
  server_.reset();
  skipped_ += seconds;
  StartServer();
  EnterGame();
}

void Playing::GoOffline() { client.Clear(); }

void Playing::LogInAgain() {
  GoOffline();
  engine::FindFirst<ReLoginManager>()->StartLogin();
  ASSERT_TRUE(Await([] { return !Veiled(); })) << "the new login failed";
  Settle();
}

// ---- time

double Playing::now() const {
  return stopped_at_.value_or(1'700'000'000.001 + skipped_ + (engine::Now() - begun_));
}

// Messages travel in real time. Game time stands still meanwhile, so that a test runs the same way
// on a busy machine. Gives up after a minute without any message.
bool Playing::Await(const std::function<bool()>& holds) {
  using namespace std::chrono_literals;
  using Clock = std::chrono::steady_clock;
  auto last = Clock::now();
  uint64_t heard = messages_;
  for (int frame = 0; !holds(); ++frame) {
    if (std::exchange(heard, messages_) != messages_) last = Clock::now();
    if (Clock::now() > last + 60s) return false;
    engine::Frame(0);
    if (frame > 100) std::this_thread::sleep_for(200us);
  }
  return true;
}

void Playing::StartTheClock() {
  const double stopped_at = *std::exchange(stopped_at_, {});
  skipped_ -= now() - stopped_at;
}

bool Playing::HearAll() {
  const uint64_t at_first = messages_;
  const auto offline = [this] { return !client.InSession(); };
  for (int round = 0; round < 100; ++round) {
    const uint64_t before = messages_;
    engine::Frame(0);  // windows that have just opened start here, and may send requests
    if (offline()) return false;
    echoed_ = false;
    Send(Echo{});
    EXPECT_TRUE(Await([&] { return echoed_ || offline(); })) << "the server is silent";
    if (messages_ == before) return messages_ != at_first;
  }
  ADD_FAILURE() << "client and server never stop talking";
  return false;
}

void Playing::Settle() {
  ASSERT_TRUE(in_game_) << "EnterGame() comes first";
  HearAll();
  for (int frame = 0; frame < 30 && (Veiled() || Moves(engine::Root())); frame += 3) {
    hands::Frames(1, 3 / 60.);
    HearAll();
  }
  EXPECT_FALSE(Veiled()) << "the player waits for something that doesn't come";
  onlooker.Look();
  FinishSamples();
}

void Playing::Skip(double seconds) {
  HearAll();
  skipped_ += seconds;
  Settle();
}

bool Playing::Until(const std::function<bool()>& holds) {
  for (int frame = 0; frame < 40 && !holds(); ++frame) {
    if (!HearAll()) hands::Frames(1, 3 / 60.);
  }
  return holds();
}

void Playing::Tap(const std::string& name, const std::string& in) {
  ++GameLogicMsg::messages;  // as if news had come: it must not undo what the player has chosen
  engine::Frame(0);
  Tap(hands::The(name, in));
}

void Playing::Tap(Object& object) {
  hands::Tap(object);
  Settle();
}

std::string Playing::Told() {
  const char* path = Notice();
  if (!path) {
    Settle();
    path = Notice();
  }
  if (!path) return "";
  const std::string text = hands::TextOf("pop_text", path);
  engine::SendMessage(path, "DismissPanel");
  Settle();
  return text;
}

void Playing::Hear(const Wire& message) {
  Pretend();
  TakeSample(message.bytes, /*made_up=*/true);
  GameLogicMsg::DealCmdIn(message.bytes);
  for (const auto& window : PelmCmn::OpenWindows())  // as at the end of a message's frame
    if (window && window->started()) window->LateUpdate();
}
