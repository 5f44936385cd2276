// Every message that the client knows comes damaged: at the login, while the city starts, in the
// city, and with its windows open. What the client then shows may be nonsense, but it must not
// crash, hang or flood the server. The sanitizers do most of the judging.
//
// The last line printed names the message in hand; QUENDIRT_MESSAGE=1006 tries that one alone and
// prints each lie.
#include <sys/time.h>

#include <csignal>
#include <cstdio>

#include "engine/draw/painter.h"
#include "game/endurance/damage.h"
#include "game/endurance/round.h"
#include "net/game_logic.h"
#include "net/logic_deal.h"
#include "protocol/login.h"
#include "shell/windows/pop_up.h"
#include "shell/windows/window.h"
#include "support/at_login.h"
#include "support/playing.h"
#include "support/samples.h"
#include "world/tile_cache.h"

namespace {

constexpr int kHostileShares = 2;  // the messages are divided among this many tests

const Samples& AllSamples() {
  static const Samples samples = ReadSamples();
  return samples;
}

Bytes GameMessage(uint32_t number, const Bytes& body) {
  Bytes message = DataConvert::StructToByte(TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T{.nGameCmd2 = number});
  message.insert(message.end(), body.begin(), body.end());
  return message;
}

// The number of a game message; nullopt for the messages of the login.
std::optional<uint32_t> GameNumber(Body message) {
  if (message[0] != TTY_LPGAMEPLAY_CLIENT_GAME_CMD) return {};
  return DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T>(message).nGameCmd2;
}

// Delivers a message as the connection does. Returns why it was dropped, if it was.
std::string Deliver(const Bytes& message) {
  try {
    LogicDeal::DealCmdIn_Logic(message);
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

// Ends a test that hangs. It counts CPU time, so a busy machine doesn't matter.
class HangWatch {
 public:
  HangWatch() {
    std::signal(SIGVTALRM, [](int) {
      constexpr std::string_view kWords = "The client hangs.\n";
      std::ignore = write(STDERR_FILENO, kWords.data(), kWords.size());
      std::abort();
    });
    Allow(10);
  }
  ~HangWatch() { Allow(0); }

 private:
  static void Allow(int seconds) {
    const itimerval timer{.it_interval = {}, .it_value = {.tv_sec = seconds, .tv_usec = 0}};
    setitimer(ITIMER_VIRTUAL, &timer, nullptr);
  }
};

// One sample, and the lies made of it.
struct Trial {
  uint32_t number;
  const Sample& sample;
  std::vector<Bytes> lies;

  void ForEachLie(const std::function<void(const Bytes& message)>& tell) const {
    std::cout << "message " << number << std::endl;
    SCOPED_TRACE(number);
    for (const Bytes& lie : lies) {
      if (std::getenv("QUENDIRT_MESSAGE")) {
        for (size_t at = 0; at < lie.size(); ++at) std::printf(at % 4 ? "%02x" : " %02x", lie[at]);
        std::cout << std::endl;
      }
      const HangWatch watch;
      tell(GameMessage(number, lie));
    }
  }
};

// How many trials share a login. What one lie leaves behind may hide what the next would do, but a
// fresh start takes its time.
int TrialsOfALogin() { return LongRound() ? 1 : 25; }

enum Place { kAtLogin, kInCity, kInWindow };

// The lies about a message depend on its number alone, so a new message doesn't change the others'.
std::vector<Trial> Trials(Place place, int share) {
  const char* only = std::getenv("QUENDIRT_MESSAGE");
  std::vector<Trial> trials;
  for (const auto& [number, samples] : AllSamples()) {
    if (static_cast<int>(number % kHostileShares) != share) continue;
    if (only && std::to_string(number) != only) continue;
    std::mt19937 dice(ChosenSeed() * 1'000'000 + number * 3 + place);
    for (const Sample& sample : samples) {
      if (place == kInWindow && sample.windows.empty()) continue;
      Trial trial{number, sample, {sample.body}};  // the true message may come at a bad time too
      const bool first = trials.empty() || trials.back().number != number;
      if (!first && !LongRound()) break;
      for (int i = 0; i < (LongRound() ? 21 : 5); ++i)
        trial.lies.push_back(Damaged(sample.body, i, dice));
      if (first) trial.lies.push_back(Refused(sample.body));
      if (first && LongRound())
        std::ranges::move(WithEachFieldExtreme(sample.body), std::back_inserter(trial.lies));
      trials.push_back(trial);
    }
  }
  return trials;
}

// ---- at the login, where none of the managers has begun

class HostileAtLogin : public AtLogin, public testing::WithParamInterface<int> {
 protected:
  HostileAtLogin() {
    onlooker.Allow("");
    LogicDeal::intercept = {};  // a lie is no sample
  }
};

TEST_P(HostileAtLogin, MessagesOfTheGame) {
  OpenAndLoad();
  int tried = 0;
  for (const Trial& trial : Trials(kAtLogin, GetParam())) {
    trial.ForEachLie([](const Bytes& message) {
      Deliver(message);
      hands::Frames(1, .25);
    });
    if (++tried % TrialsOfALogin() != 0) continue;
    Open();
    hands::Frames(2);
  }
}

TEST_P(HostileAtLogin, ResultsOfTheLogin) {
  const Bytes results[] = {
      DataConvert::StructToByte(TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T{.szAccount6 = "ada"}),
      DataConvert::StructToByte(TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T{
          .nRst2 = TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T::TTY_LOGIN_RST_GROUP_ERR}),
      DataConvert::StructToByte(TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T{}),
      DataConvert::StructToByte(TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T{.szAccount4 = "ada"})};
  std::mt19937 dice(ChosenSeed() * kHostileShares + GetParam());
  OpenAndLoad();
  for (int i = 0; i < (LongRound() ? 200 : 8); ++i) {
    const HangWatch watch;
    const Bytes& result = results[i % std::size(results)];
    Bytes message = Damaged({result.begin() + 1, result.end()}, i + GetParam(), dice);
    message.insert(message.begin(), result[0]);
    Deliver(message);
    hands::Frames(3, .25);
    Open();
    hands::Frames(2);
  }
}

INSTANTIATE_TEST_SUITE_P(Share, HostileAtLogin, testing::Range(0, kHostileShares));

// ---- in the game

class Hostile : public Playing, public testing::WithParamInterface<int> {
 protected:
  Hostile() {
    Pretend();
    onlooker.Allow("");
    onlooker.takes_pictures = false;
    // The server stands by its lie: a client that asks again hears it again.
    LogicDeal::intercept = [this](Body message) {
      return !lie_.empty() && GameNumber(message) == GameNumber(lie_) ? Body(lie_) : message;
    };
    setenv("PATH", "/nowhere", 1);  // a tap on a link finds no browser
  }
  ~Hostile() override { setenv("PATH", path_.c_str(), 1); }

  void TellLie(const Bytes& message) {
    lie_ = message;
    Deliver(message);
    ExpectCalm();
    if (!engine::Find("skip_btn")) return;
    hands::Frames(LongRound() ? 60 : 4, .25);  // the lie has begun a replay
    CloseWindows();
    if (Object* skip = engine::Find("skip_btn")) hands::Tap(*skip);
  }

  // A lie may lead to a few requests, but not to some in every frame.
  void ExpectCalm() {
    sent.clear();
    hands::Frames(1, .25);
    if (sent.empty()) return;
    HearAll();
    EXPECT_LT(sent.size(), 50u) << testing::PrintToString(SentNumbers());
    int asking = 0;
    for (; asking < 10 && !sent.empty(); ++asking) {
      sent.clear();
      hands::Frames();
      HearAll();
    }
    EXPECT_LT(asking, 10) << "it keeps asking for " << testing::PrintToString(SentNumbers());
  }

  void CloseWindows(const std::vector<std::string>& but = {}) {
    std::vector<Ref<Object>> open;
    for (const auto& child : engine::Canvas().children()) {
      if (child->shown() && std::ranges::count(but, child->name()) == 0) open.emplace_back(&*child);
    }
    for (const auto& object : open) {
      if (!object) continue;
      if (auto* window = object->Get<Window>()) {
        window->DismissPanel();
      } else if (object->Get<PopUp>() || object->Below<engine::WindowFrame>()) {
        object->Destroy();
      }
    }
  }

  // Windows that need data from their opener get none, and are filled by the messages alone.
  void OpenWindows(const std::vector<std::string>& paths) {
    for (const std::string& path : paths) {
      if (engine::Find(path)) continue;
      const Ref<Object> window = PelmCmn::OpenWindow(path);
      for (size_t i = 0; window && i < window->parts().size(); ++i) {
        Component& part = *window->parts()[i];
        const engine::Class* known = engine::FindClass(typeid(part));
        if (known && !known->with_argument.contains("InitialData")) part.Call("InitialData");
      }
      HearAll();
    }
  }

  // A row that a lie has filled may go wrong only when it is tapped.
  void TapSomethingIn(const std::string& path, std::mt19937& dice) {
    const Object* window = engine::Find(path);
    std::vector<Vec> places;
    const std::function<void(const Object&)> look = [&](const Object& object) {
      if (!object.shown()) return;
      const auto* button = object.Get<Button>();
      if (button && object.name() != "close" && button->click != "QuitGame")
        places.push_back(hands::Middle(object));
      for (const auto& child : object.children()) look(*child);
    };
    if (window) look(*window);
    if (places.empty()) return;
    hands::TapAt(places[dice() % places.size()]);
    HearAll();
  }

  void StartAfresh() {
    lie_.clear();
    EnterGame();
  }

  void Try(Place place, const std::function<void(const Trial&, const Bytes& message)>& tell) {
    int tried = 0;
    for (const Trial& trial : Trials(place, GetParam())) {
      if (tried++ % TrialsOfALogin() == 0) StartAfresh();
      trial.ForEachLie([&](const Bytes& message) { tell(trial, message); });
      const HangWatch watch;
      if (LongRound()) {
        OpenWindows(trial.sample.windows);
        for (int i = 0; i < 5; ++i) ExpectCalm();  // countdowns tick
      }
      lie_.clear();
      CloseWindows();
    }
    StartAfresh();
  }

  // Damages every other reply of the server, from the first one on. Everything is drawn here, which
  // would take too long in most of the other tests.
  void PlayAgainstALiar(const std::function<void(std::mt19937& dice)>& play) {
    std::mt19937 dice;
    LogicDeal::intercept = [&](Body message) {
      const auto number = GameNumber(message);
      if (!number || !AllSamples().contains(*number) || dice() % 2) return message;
      DataConvert::Take<TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T>(message);
      const size_t turn = dice();
      lie_ = GameMessage(*number, Damaged({message.begin(), message.end()}, turn, dice));
      return Body(lie_);
    };
    engine::OpenScreen({480, 320, false});
    for (int round = 0; round < (LongRound() ? 30 : 1); ++round) {
      std::cout << "round " << round << std::endl;
      dice.seed((ChosenSeed() * 1000 + round) * kHostileShares + GetParam());
      {
        const HangWatch watch;
        EnterGame();
      }
      play(dice);
    }
    engine::CloseScreen();
    LogicDeal::intercept = {};
    EnterGame();
  }

 private:
  const std::string path_ = std::getenv("PATH") ? std::getenv("PATH") : "";
  Bytes lie_;
};

TEST_P(Hostile, InTheCity) {
  Try(kInCity, [this](const Trial&, const Bytes& message) { TellLie(message); });
}

TEST_P(Hostile, WithItsWindowsOpen) {
  if (LongRound()) engine::OpenScreen({480, 320, false});
  Try(kInWindow, [this](const Trial& trial, const Bytes& message) {
    const auto& windows = trial.sample.windows;
    OpenWindows(windows);  // the previous lie may have closed them
    TellLie(message);
    if (!LongRound()) return;
    std::seed_seq seed(message.begin(), message.end());
    std::mt19937 dice(seed);
    CloseWindows(/*but=*/windows);
    TapSomethingIn(windows.back(), dice);
    CloseWindows(/*but=*/windows);
  });
  if (LongRound()) engine::CloseScreen();
}

// Here windows also open with what other messages have left behind.
TEST_P(Hostile, FromTheStartAndThroughTheWindows) {
  std::set<std::vector<std::string>> ways;
  for (const auto& [number, samples] : AllSamples()) {
    for (const Sample& sample : samples) ways.insert(sample.windows);
  }
  PlayAgainstALiar([&](std::mt19937& dice) {
    for (const auto& windows : ways) {
      if (windows.empty() || dice() % (LongRound() ? 2 : 16) != 0) continue;
      SCOPED_TRACE(testing::PrintToString(windows));
      const HangWatch watch;
      OpenWindows(windows);
      ExpectCalm();
      TapSomethingIn(windows.back(), dice);
      CloseWindows();
    }
  });
}

TEST_P(Hostile, FromTheStartAndOverTheMap) {
  PlayAgainstALiar([&](std::mt19937& dice) {
    for (int look = 0; look < 8; ++look) {
      const HangWatch watch;
      const auto near = [&](int32_t middle) { return middle - 4 + static_cast<int>(dice() % 9); };
      SceneManager::instance().OpenGlobalMapLocation(near(203), near(187));  // the player's city
      TiledStorgeCacheData::instance().GPSRefreshAllUnit();
      HearAll();
      ExpectCalm();
      hands::TapAt(engine::ScreenSize() * .5f);
      ExpectCalm();
      CloseWindows();
    }
  });
}

INSTANTIATE_TEST_SUITE_P(Share, Hostile, testing::Range(0, kHostileShares));

// ---- the samples themselves; support/samples.h says how to take new ones

TEST_F(Playing, EveryRoutedMessageHasAValidSample) {
  Pretend();
  onlooker.Allow("");
  EnterGame();
  for (uint32_t number = 0; number <= kHighestMessage; ++number) {
    if (!GameLogicMsg::Handles(number)) continue;
    const auto found = AllSamples().find(number);
    if (found == AllSamples().end()) {
      ADD_FAILURE() << "No sample of " << number << ". Run a test in which it comes, with "
                    << "QUENDIRT_SAMPLES=1, and commit tests/game/endurance/samples.txt.";
    } else {
      EXPECT_EQ(Deliver(GameMessage(number, found->second.front().body)), "") << number;
    }
  }
  EnterGame();
}

}  // namespace
