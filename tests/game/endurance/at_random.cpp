#include "game/endurance/at_random.h"

#include <gmock/gmock.h>

#include <iostream>

#include "app/after_login.h"
#include "engine/platform/platform.h"
#include "engine/scene/desktop.h"
#include "game/endurance/round.h"
#include "protocol/world.h"
#include "server/world/rewards.h"
#include "shell/scene/scene_hooks.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/depth.h"

namespace {

// More requests than these are a storm. Healing everybody takes two for each kind of troops, and
// midnight may come during a rest.
constexpr size_t kMostRequestsPerMove = 50, kMostRequestsPerLogin = 80, kMostRequestsAtRest = 12;

const testing::TestInfo& ThisTest() {
  return *testing::UnitTest::GetInstance()->current_test_info();
}
int Faults() { return ThisTest().result()->total_part_count(); }

uint64_t Seed() {
  uint64_t seed = ChosenSeed();
  for (const char letter : std::string_view(ThisTest().name())) seed = seed * 31 + letter;
  return seed;
}

}  // namespace

AtRandom::AtRandom(server::World world) : Playing(world), monkey(Seed()), world_(world) {
  engine::browser = [](const std::string&) {};
  for (const char* number : {"troop_num_label", "hurt_label"})
    onlooker.Allow(number);  // a battle never stands still for the onlooker
  server::Luck(game()).state = monkey.dice.Next();
  scene_hooks.LoggedInAgain = [this] {
    dialled_at_login_ = line_.dialled;
    AfterNewLogin();
  };
  Pretend();  // Compare() does the comparing
}

AtRandom::~AtRandom() {
  scene_hooks.LoggedInAgain = AfterNewLogin;
  client = TcpMsger();  // the client must not outlive the line
  engine::browser = {};
  NameLastMoves();
}

void AtRandom::Begin() {
  EnterGame();
  TakeTheLine();
}

void AtRandom::Compare() {
  if (GivenUp()) return;
  hands::Pass(2);  // a new day is requested after a pause
  Settle();
  CompareBeliefs();
  TakeTheLine();
}

void AtRandom::TakeTheLine() {
  client = TcpMsger(line_.Over(client.dial));
  LogInAgain();
}

bool AtRandom::Follow(const Steps& steps) {
  CloseAll();
  SceneManager::instance().BackToMainCity();
  Settle();
  return std::ranges::all_of(steps, [this](const std::string& step) {
    Note("(is led to " + step + ")");
    if (step.ends_with(" seconds")) {
      Skip(std::stoi(step));
      return true;
    }
    return TakeStep(step, [this] { Settle(); });
  });
}

bool AtRandom::Enter(const Door& door) {
  if (door.before) door.before(game());
  if (!Follow(door.steps)) return false;
  if (door.then) {
    door.then(game());
    Settle();
  }
  return engine::Find(door.window) != nullptr;
}

void AtRandom::Play(int moves) {
  for (; moves > 0 && !GivenUp(); --moves) Turn();
}

// Messages travel only while the monkey and game time stand still; otherwise a seed wouldn't always
// play alike.
void AtRandom::Turn() {
  sent.clear();
  const int dialled = line_.dialled;
  const size_t moves = monkey.OneIn(10) ? monkey.dice.Between(2, 5) : 1;  // made before any reply
  line_.held = true;
  for (size_t i = 0; i < moves; ++i) Note(monkey.Move());
  const double moved = engine::Now();

  if (line_breaks && monkey.OneIn(sent.empty() ? 60 : 10)) {
    if (monkey.OneIn(2)) {
      Note("(the server gets it, but its answer is lost)");
      line_.held = false;
      client.Update(engine::Now());
      server.Step();
    }
    Note("(the line breaks)");
    line_.Cut();
    line_.held = true;
    hands::Frames(3);
    if (monkey.OneIn(3)) {
      Note("(and stays dead)");
      hands::Pass(monkey.dice.Between(1, 8));
      Note(monkey.Move());
    }
  }
  LetAllThrough();
  ExpectAtMost(moves * kMostRequestsPerMove +
               (line_.dialled == dialled ? 0 : kMostRequestsPerLogin));

  if (monkey.OneIn(8) && engine::Now() < moved + .3) ClickAgain();  // a later click is a new wish
  if (monkey.OneIn(40)) Rest(3);
  if (monkey.OneIn(60)) {
    const uint32_t seconds = 10u << monkey.dice.Below(11);
    Note("(" + std::to_string(seconds) + " seconds pass)");
    Skip(seconds);
  }
}

// Lets through all that has waited on the line, after a new login if need be.
void AtRandom::LetAllThrough() {
  line_.held = false;
  const auto in = [this] { return client.InSession() && dialled_at_login_ == line_.dialled; };
  const auto asked = [] { return engine::Find("NetErrWin") != nullptr; };
  ASSERT_TRUE(Await([&] { return in() || asked(); }))
      << "neither a new login nor a word about the lost connection";
  if (asked()) {
    line_.held = true;
    hands::Pass(.5);
    hands::Tap("reconnect_btn", "NetErrWin");
    hands::Pass(.5);
    line_.held = false;
    ASSERT_TRUE(Await(in)) << "trying again doesn't help";
  }
  Settle();
}

// Makes the last tap a double click. The server has answered its first press before the second, but
// whatever lies there now, one wish is one request.
void AtRandom::ClickAgain() {
  if (!monkey.tapped) return;
  const Object* under = engine::TouchedAt(*monkey.tapped);
  const auto* button = under ? under->Get<Button>() : nullptr;
  // A second tap on these costs nothing.
  if ((button && button->quick) || (under && under->Get<engine::Tab>())) return;
  Note("(it was a double click)");
  sent.clear();
  engine::TouchDown(0, *monkey.tapped);
  hands::Frames(1, 0);  // nothing falls due meanwhile
  engine::TouchUp(0, *monkey.tapped);
  hands::Frames(1, 0);
  std::vector<uint32_t> wishes = SentNumbers();
  std::erase(wishes, GAMECMD_BROWSE_WORLD);  // the map asks for what it shows once a press stops it
  EXPECT_THAT(wishes, testing::IsEmpty());
}

// Left alone, the game sends next to no requests.
void AtRandom::Rest(double seconds) {
  Note("(rests)");
  sent.clear();
  for (double left = seconds; left > 0; left -= .25) {
    hands::Frames(1, .25);
    HearAll();
  }
  Settle();
  ExpectAtMost(kMostRequestsAtRest);
}

// Escape leads out of every window.
void AtRandom::CloseAll() {
  for (int tries = 0; tries < 60 && !OpenWindows().empty(); ++tries) {
    Note("presses Escape in " + OpenWindows().back());
    engine::PressEscape();
    hands::Frames(1, .25);
    Settle();
  }
  EXPECT_THAT(OpenWindows(), testing::IsEmpty()) << "Escape doesn't lead out";
  EXPECT_EQ(CommonData::GetMaxDepth(), 0) << "a window has gone and kept its depth";
}

void AtRandom::Provide() {
  server::Give(game(), {.goods = {200'000, 200'000, 200'000, 200'000, 3000}, .energy = 10});
  Settle();
}

bool AtRandom::GivenUp() const { return HasFatalFailure() || Faults() > 9; }

void AtRandom::NameLastMoves() {
  if (std::exchange(faults_, Faults()) == Faults()) return;
  std::cout << "The moves before it:\n";
  for (const std::string& move : last_moves_) std::cout << "  " << move << "\n";
}

void AtRandom::Note(const std::string& move) {
  NameLastMoves();
  static const bool tells = std::getenv("QUENDIRT_MOVES") != nullptr;
  if (tells) std::cout << move << std::endl;
  last_moves_.push_back(move);
  if (last_moves_.size() > 10) last_moves_.pop_front();
}

void AtRandom::ExpectAtMost(size_t requests) {
  EXPECT_LE(sent.size(), requests) << "a storm: " << testing::PrintToString(SentNumbers());
}
