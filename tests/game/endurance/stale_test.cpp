// Finds open windows that show old news, without knowing any of them: after taps, gifts, attacks
// and hours everything is closed, and the same taps lead back in. What reads differently then was
// old. QUENDIRT_TELL=1 also reports windows that are not on the list, and QUENDIRT_DOOR=Market
// tries only the ways into those windows.
#include <fstream>
#include <iostream>
#include <regex>

#include "engine/scene/world.h"
#include "engine/widgets/check_box.h"
#include "game/endurance/at_random.h"
#include "game/endurance/round.h"
#include "protocol/enums.h"
#include "replay/battle_scene.h"
#include "server/world/rewards.h"

namespace {

// These must never show old news. Others show what other rulers do without any push, or have yet to
// be added.
constexpr std::string_view kAlwaysUpToDate[] = {"AircraftCarrier/",
                                                "AllianceCrystal/",
                                                "Arena/",
                                                "Army/BarrackWin",
                                                "Army/Upgrade",
                                                "BT/",
                                                "Building/",
                                                "Champion/",
                                                "CharInfo/CharInfoWin",
                                                "Destroyer/",
                                                "DragonSummon/",
                                                "DragonTamer/",
                                                "Equip/",
                                                "Favorite/",
                                                "FreeGem/",
                                                "Guild/",
                                                "HolyGrailWar/",
                                                "Items/",
                                                "March/",
                                                "Market/",
                                                "Mech/",
                                                "Message/",
                                                "Quest/",
                                                "RechargeWin/",
                                                "Technology/",
                                                "VIP/",
                                                "VP/",
                                                "VevuruZovivi/",
                                                "Workshop/"};

// Differences that are no news. These change without a push: scores, the title and the number of
// pages of their board, the power of members and of the guild, its log, what others offer, who
// challenges the player in the arena, which dragons others hunt, and what a siege costs them. The
// number of free caravans comes only with a page of offers. And the letter that is open may be
// another one. The workshop goes on showing what one piece costs that could not be paid at first.
const std::regex kNoNews(
    ">(rank_grid|rank_desc|rank_obj#0>turn_page_obj|my_rank|my_rank_label|member_grid)#|"
    "^Guild/.*>(force_label|event_grid)#|^DragonTamer/.*>(force_label|medal_num_label)#|"
    "trade_obj#|>offering_amount#|caravan_label#|capacity_label#|"
    ">challenge_grid#|ChallengeLogWin>|>mail_detail_panel#|"
    "^March/MarchDetailWin>.*>(position_obj|transport_label)#|"
    "^Workshop/.*>make_.*>(need_label|make_time_label)#");

// Buttons that are not tapped again on the way back. "All" and "Strongest" would choose from what
// there is by then. A chosen number is reset once it is used, and troops are chosen in a window
// that closes then.
constexpr std::string_view kTappedOnlyOnce[] = {"close",  "all_btn",  "MaxForce", "max_force_obj",
                                                "ok_btn", "load_btn", "step_up",  "step_down"};

using Looks = std::map<std::string, std::string>;  // what each object shows, by its path

void Walk(Object& object, const std::string& path,
          const std::function<void(Object&, const std::string&)>& visit) {
  if (!object.alive() || !object.shown()) return;
  visit(object, path);
  std::map<std::string, int> like;
  for (const auto& child : object.children()) {
    if (!child->alive()) continue;
    const std::string& name = child->name();
    Walk(*child, path + ">" + name + "#" + std::to_string(like[name]++), visit);
  }
}

std::string LookOf(const Object& object) {
  static const std::regex time(R"((\d+[dhms])+|\d+:\d\d(:\d\d)?)");
  std::string look;
  const auto* label = object.Get<Label>();
  if (label && !object.Get<engine::TextField>())
    look = '"' + std::regex_replace(label->text(), time, "TIME") + '"';
  const auto* sprite = object.Get<Sprite>();
  if (sprite && !object.Get<engine::AnimatedSprite>()) look += " " + sprite->art();
  if (const auto* button = object.Get<Button>()) look += button->enabled() ? "" : " (off)";
  if (const auto* box = object.Get<CheckBox>()) look += box->on() ? " (chosen)" : "";
  return look;
}

class OldNews : public AtRandom {
 protected:
  struct Control {
    Object* object;
    std::string path, words;
  };
  struct Step {
    std::string path, words;
    std::string in, opened;  // the window that it is in, and the one that it opened
  };

  static void WalkWindows(const std::string& only,
                          const std::function<void(Object&, const std::string&)>& visit) {
    for (const std::string& path : OpenWindows())
      if (Object* window = engine::Find(path); window && (only.empty() || path == only))
        Walk(*window, path, visit);
  }

  static Looks Screen() {
    Looks looks;
    WalkWindows("", [&](Object& object, const std::string& path) {
      if (const std::string look = LookOf(object); !look.empty()) looks[path] = look;
    });
    return looks;
  }

  static std::vector<Control> Controls(const std::string& window) {
    std::vector<Control> controls;
    WalkWindows(window, [&](Object& object, const std::string& path) {
      const auto* button = object.Get<Button>();
      const bool works = object.Get<CheckBox>() || (button && button->enabled());
      if (!works || !object.Visible() || std::ranges::count(kTappedOnlyOnce, object.name()) != 0)
        return;
      std::string words;
      Walk(object, "", [&](Object& part, const std::string&) {
        if (const auto* label = part.Get<Label>()) words += label->text() + " ";
      });
      controls.push_back({&object, path, words});
    });
    return controls;
  }

  void TapControl(Object& object) {
    if (auto* box = object.Get<CheckBox>()) {
      box->Tap();
    } else {
      object.Get<Button>()->Tap();
    }
    Settle();
    while (!Told().empty()) {
    }
  }

  // Returns false if the control has moved or reads differently: what is there now may be a
  // neighbour that looks the same.
  bool Repeat(const Step& step) {
    const std::vector<Control> controls = Controls(step.in);
    const auto found = std::ranges::find_if(controls, [&](const Control& each) {
      return each.path == step.path && each.words == step.words;
    });
    if (found == controls.end()) return false;
    TapControl(*found->object);
    return true;
  }

  std::string State() {
    std::ifstream file(engine::DataFolder() + "/ironhold.json");
    std::string state{std::istreambuf_iterator<char>(file), {}};
    const size_t turn = state.find(R"("timed_store": {"round")");  // which changes by itself
    return turn == std::string::npos ? state : state.erase(turn, state.find(',', turn) - turn);
  }

  std::string Event() {
    switch (monkey.dice.Below(5)) {
      case 0:
        server::Give(game(), {.goods = {5000, 5000, 5000, 5000, 50}});
        return "a gift of goods";
      case 1:
        server::Give(game(),
                     {.exp = 500, .items = {{ItemExcelID::MEDAL, 5}}, .troops = {{1, 1, 10}}});
        return "a gift of items, troops and experience";
      case 2:
        SendNeighbour(game(), combat_type_pvp, 0);
        return "an attack";
      default: {
        const uint32_t seconds = 60u << monkey.dice.Below(8);
        Skip(seconds);
        hands::Pass(5);  // what has run out may be requested after a pause
        return std::to_string(seconds) + " seconds";
      }
    }
  }

  // Once the arena's defence is set or a team is founded, their windows come earlier on the way.
  Steps WayBack(const Door& door) {
    Follow({});
    Steps way;
    for (const std::string& step : door.steps) {
      way.push_back(step);
      if (!TakeStep(step, [this] { Settle(); })) break;
      if (engine::Find(door.window)) return way;
    }
    return {};
  }

  // Returns false if the way in is lost.
  bool LeadBack() {
    return Follow(way_) &&
           std::ranges::all_of(steps_, [this](const Step& step) { return Repeat(step); });
  }

  // What `shown` has that is no longer true. Empty if the two screens differ in what is chosen:
  // that alone may explain all other differences.
  static Looks Old(const Looks& shown, const Looks& truth) {
    Looks old;
    for (const auto& [path, look] : truth) {
      const auto was = shown.find(path);
      if (was == shown.end() || was->second == look) continue;
      if (std::regex_search(path, kNoNews)) continue;
      if (look.ends_with("(chosen)") || was->second.ends_with("(chosen)") ||
          look.ends_with("_on") || was->second.ends_with("_on"))
        return {};
      old[path] = was->second + ", not " + look;
    }
    return old;
  }

  bool Check(const std::string& cause) {
    const Looks shown = Screen();
    const std::string front = OpenWindows().back();
    StopTheClock();
    bool found = LeadBack();
    if (found && OpenWindows().back() == front) {
      const Looks truth = Screen();
      Looks old = Old(shown, truth);
      ++checks[front];
      if (!old.empty()) {
        found = LeadBack();
        const Looks restless = Old(truth, Screen());  // what changes by itself
        std::erase_if(old, [&](const auto& each) { return restless.contains(each.first); });
      }
      if (!old.empty()) Tell(front, cause, old);
    }
    StartTheClock();
    return found;
  }

  void Tell(const std::string& window, const std::string& cause, const Looks& old) {
    finds += old.size();
    std::string what = window + " after " + cause;
    bool clean = false;
    for (const auto& [path, look] : old) {
      what += "\n  " + path + ": " + look;
      clean |=
          std::ranges::any_of(kAlwaysUpToDate, [&](auto name) { return path.starts_with(name); });
    }
    if (clean) ADD_FAILURE() << what;
    if (std::getenv("QUENDIRT_TELL")) std::cout << what << std::endl;
  }

  void PlayIn(const Door& door, int moves) {
    std::string news;  // what happened since everything was opened anew
    std::string state;
    const auto enter = [&] {
      steps_.clear();
      news.clear();
      const bool in = !way_.empty() && Follow(way_) && engine::Find(door.window);
      state = State();
      return in;
    };
    Enter(door);
    way_ = WayBack(door);
    if (!enter()) return;
    for (; moves > 0 && !GivenUp(); --moves) {
      const std::vector<std::string> before = OpenWindows();
      if (std::ranges::count(before, door.window) == 0 && !enter()) return;
      const std::vector<Control> controls = Controls(OpenWindows().back());
      if (controls.empty() || monkey.OneIn(6)) {
        news += Event() + ", ";
        Settle();
        state = State();
      } else {
        const Control& control = controls[monkey.dice.Below(controls.size())];
        Step step{control.path, control.words, OpenWindows().back(), ""};
        StopTheClock();  // what changes now is due to the tap
        TapControl(*control.object);
        StartTheClock();
        const std::vector<std::string> open = OpenWindows();
        if (open.size() > before.size()) step.opened = open.back();
        if (std::exchange(state, State()) != state) {
          news += step.words + "(" + step.path + "), ";
        } else {
          steps_.push_back(step);
        }
        std::erase_if(steps_, [&](const Step& past) {
          return std::ranges::count(open, past.in) == 0 ||
                 (!past.opened.empty() && std::ranges::count(open, past.opened) == 0);
        });
        if (std::ranges::count(open, door.window) == 0) continue;
      }
      if (OpenWindows().empty()) continue;            // the window's time was over
      if (news.empty() || monkey.OneIn(3)) continue;  // look at another page first
      if (!Check(news) && !enter()) return;
      news.clear();
      state = State();
    }
  }

  Steps way_;                // through the door
  std::vector<Step> steps_;  // that lead from the door to what is open, and changed nothing
  std::map<std::string, int> checks;  // how many, by the window in front
  size_t finds = 0;
};

TEST_F(OldNews, StandsInNoOpenWindow) {
  Begin();
  const char* only = std::getenv("QUENDIRT_DOOR");
  for (int round = 0; round < (LongRound() ? 2 : 1); ++round) {
    Provide();
    for (const Doors& doors : {AllDoors(), RareDoors()}) {
      for (const Door& door : doors) {
        if (only && door.window.find(only) == std::string::npos) continue;
        const bool leads_back = !door.then && door.window != BattleScene::kPath;
        if (leads_back) PlayIn(door, LongRound() ? 40 : 4);
      }
    }
  }
  int all = 0;
  for (const auto& [window, checked] : checks) {
    all += checked;
    if (std::getenv("QUENDIRT_TELL")) std::cout << checked << " times " << window << "\n";
  }
  std::cout << finds << " old looks in " << all << " checks of " << checks.size() << " windows\n";
}

}  // namespace
