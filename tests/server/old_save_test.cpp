// Cities that players have from earlier: one save of each world, in which every feature has
// something to remember, and every kind of event is pending in at least one of them. If you change
// what a save holds, leave these files as they are and only add what is new.
#include <gmock/gmock.h>

#include <boost/json/parse.hpp>
#include <fstream>

#include "protocol/calendar.h"
#include "protocol/guild_instance.h"
#include "server/core/days.h"
#include "server/features.h"
#include "server/features/army/defense.h"
#include "server/features/attacks/war.h"
#include "server/features/modes/guild_instance.h"
#include "server/features/quests/calendar.h"
#include "server/world/people.h"
#include "support/data_folder.h"
#include "support/time_zone.h"

namespace server {
namespace {

boost::json::value Read(const std::filesystem::path& file) {
  std::ifstream in(file);
  return boost::json::parse(std::string(std::istreambuf_iterator<char>(in), {}));
}

// Adds to `lost` the path of everything that `old` holds and `now` doesn't.
void Compare(const boost::json::value& old, const boost::json::value& now, const std::string& path,
             std::vector<std::string>& lost) {
  if (old.is_object() && now.is_object()) {
    for (const auto& [name, value] : old.as_object()) {
      const auto* const found = now.as_object().if_contains(name);
      const std::string place = path + "/" + std::string(name);
      found ? Compare(value, *found, place, lost) : lost.push_back(place);
    }
  } else if (old.is_array() && now.is_array() && old.as_array().size() == now.as_array().size()) {
    for (size_t i = 0; i < old.as_array().size(); ++i)
      Compare(old.as_array()[i], now.as_array()[i], path + "/" + std::to_string(i), lost);
  } else if (old != now) {
    lost.push_back(path);
  }
}

struct Nobody {};

// What old saves hold for rules that no longer exist.
constexpr std::string_view kNoLongerNeeded[] = {
    "/grudges/mate_besieged", "/map/helpers", "/sieges/at_home", "dragon_returns", "host rallies"};

class OldSave : public testing::TestWithParam<std::pair<World, const char*>> {};

TEST_P(OldSave, KeepsAllThatItHeld) {
  const auto& [world, name] = GetParam();
  const DataFolderForTest folder;
  const std::string file = folder.File("world");
  std::filesystem::copy_file(std::string("tests/server/saves/") + name, file);
  const auto old = Read(file).as_object();

  Game game(world);
  AddFeatures(game);
  ASSERT_EQ(game.Load(file), Game::Loaded::kWhole);
  game.Save();
  std::vector<std::string> lost;
  Compare(old, Read(file), "", lost);
  EXPECT_THAT(lost, testing::IsSubsetOf(kNoLongerNeeded))
      << "has one of these fields got another name or type?";

  // A part that no feature knows any more is only carried along. Claiming its name again must
  // throw, as a feature has it.
  for (const auto& [part, value] : old)
    EXPECT_THROW(game.Keep<Nobody>(part), std::logic_error) << part;
  for (const auto& once : old.at("begun").at("names").as_array())
    EXPECT_THROW(game.Once(once.as_string(), nullptr), std::logic_error) << once;
  for (const auto& event : old.at("events").as_array()) {
    const std::string_view kind = event.at(1).as_string();
    if (std::ranges::count(kNoLongerNeeded, kind) != 0) continue;
    EXPECT_THROW(game.OnTime(
                     kind, +[](Game&, const Nobody&) {}),
                 std::logic_error)
        << kind;
  }
  game.Step(1'700'000'000 + 7 * kSecondsADay);  // nothing in it keeps the city from going on
}

INSTANTIATE_TEST_SUITE_P(Worlds, OldSave,
                         testing::Values(std::pair(World::kNorthGate, "north_gate.json"),
                                         std::pair(World::kIronhold, "ironhold.json")));

// By now auto_assist lets the strongest ally defend the city. An ally whom the player had chosen
// while it was off goes on defending. Ironhold's players had it on from the start, so it stays off
// for those who turned it off; on North Gate it is turned on for everybody.
TEST(OldDefence, StaysAsItsRulerWantedIt) {
  constexpr uint32_t kChosen = 7;
  for (const World world : {World::kNorthGate, World::kIronhold}) {
    for (const bool ticked : {false, true}) {
      Game game(world);
      AddFeatures(game);
      game.Get<Wall>().auto_assist = ticked;
      game.Get<Reinforcements>() = {.arrived = {{kChosen, {}}}, .defender = kChosen};
      game.Enter();
      EXPECT_EQ(game.Get<Wall>().auto_assist, ticked || world == World::kNorthGate);
      EXPECT_EQ(game.Get<Reinforcements>().defender, ticked ? 0 : kChosen);
    }
  }
}

TEST(OldChests, ArePaidOnceEvenIfAnEarlierVersionHasRun) {
  constexpr uint64_t kOther = 502;
  Game game(World::kIronhold);
  AddFeatures(game);
  game.Get<Player>().guild = kIronDawn;
  Trials& trials = game.Get<Trials>();
  const auto open = [&](uint32_t stage) {
    const CTS_GAMECMD_FETCH_ELITE_CHALLENGE_AWARD_T request{.nStage3 = stage};
    game.Answer(request.nGameCmd2, DataConvert::StructToByte(request));
  };
  trials = {.guilds = {{kIronDawn, {.finished = 3}}, {kOther, {.finished = 1}}}, .fetched = {1, 2}};
  open(3);
  EXPECT_THAT(trials.guilds.at(kIronDawn).opened, testing::ElementsAre(1, 2, 3));
  EXPECT_THAT(trials.guilds.at(kOther).opened, testing::ElementsAre(1));
  trials = {.guilds = {{kIronDawn, {.finished = 4}}}, .fetched = trials.fetched};
  open(4);
  EXPECT_THAT(trials.guilds.at(kIronDawn).opened, testing::ElementsAre(1, 2, 3, 4));
}

// In old saves, troops that had set out were taken out of their ruler's army.
TEST(OldMarch, IsMissedForAnHourAtMost) {
  constexpr uint32_t kNow = 1'700'000'000;
  Game game;
  AddFeatures(game);
  game.Step(kNow);
  const uint64_t ruler = Others(game).back()->id;
  const std::vector<ArmyDeploy> army = GetRuler(game, ruler).army;
  Weaken(game, ruler, army);
  SendIncoming(game, {.combat_type = combat_type_pvp, .ruler = ruler, .army = army, .seconds = 60});
  EXPECT_THAT(GetRuler(game, ruler).army, testing::IsEmpty());
  game.Step(kNow + 60 + 3600);
  EXPECT_EQ(GetRuler(game, ruler).army.size(), army.size());
}

// Old saves noted the day of the player's last visit in UTC.
TEST(OldCalendar, GoesOnForAPlayerWhoComesTheNextDay) {
  constexpr uint32_t kQuarter = kSecondsADay / 4;
  Game game;
  AddFeatures(game);
  // In the last two zones summer time begins on the first day, or ends on the second.
  for (const char* zone :
       {"EST5", "UTC", "JST-9", "NZDT-13", "EST5EDT,J319,J50", "EST5EDT,J50,J320"}) {
    const TimeZone there(zone);
    const uint32_t first = NextMidnight(1'700'000'000), second = NextMidnight(first);
    for (const uint32_t came : {first, first + kQuarter, first + 3 * kQuarter, second - 1}) {
      for (const uint32_t comes :
           {second, second + kQuarter, second + 3 * kQuarter, NextMidnight(second) - 1}) {
        game.Get<Calendar>() = {.last_seen = came / kSecondsADay, .reached = 3};
        game.Step(comes);
        const CTS_GAMECMD_GET_ONLINE_QUEST_T request;
        game.Answer(request.nGameCmd2, DataConvert::StructToByte(request));
        EXPECT_EQ(game.Get<Calendar>().reached, 4u) << zone << ' ' << came << ' ' << comes;
      }
    }
  }
}

}  // namespace
}  // namespace server
