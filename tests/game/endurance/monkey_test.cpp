// Random play through every feature: no crash, no hang, no storm of requests, nothing that the
// onlooker minds, and in the end the client believes what the server holds.
#include <filesystem>

#include "engine/scene/desktop.h"
#include "game/endurance/at_random.h"
#include "game/endurance/round.h"
#include "game/guide/newcomer.h"
#include "server/world/player.h"

namespace {

class RandomPlay : public AtRandom {
 protected:
  using AtRandom::AtRandom;

  // The monkey is let in at each door in turn. If its earlier moves have shut one, it plays
  // wherever it is.
  void Tour(const Doors& doors, int rounds, int moves) {
    for (int round = 0; round < rounds && !GivenUp(); ++round) {
      line_breaks = round % 2 == 0;  // a new login would repair what the client got wrong
      Provide();
      for (const Door& door : doors) {
        Enter(door);
        Play(moves);
      }
      Compare();
    }
  }

  void PlayBehind(const Doors& doors) {
    Begin();
    for (const Door& door : doors) EXPECT_TRUE(Enter(door)) << "no way to " << door.window;
    Tour(doors, LongRound() ? 6 : 2, LongRound() ? 50 : 10);
    EXPECT_GT(monkey.windows_seen.size(), doors.size()) << "it finds nothing by itself";
  }
};

TEST_F(RandomPlay, InTheCity) { PlayBehind(DoorsOfTheCity()); }
TEST_F(RandomPlay, AmongPeople) { PlayBehind(DoorsToPeople()); }
TEST_F(RandomPlay, ForRewards) { PlayBehind(DoorsToRewards()); }
TEST_F(RandomPlay, InBattles) { PlayBehind(DoorsToBattles()); }
TEST_F(RandomPlay, OnTheMap) { PlayBehind(DoorsOfTheMap()); }

// Only the long round has the time to find the windows that lie deep.
TEST_F(RandomPlay, Everywhere) {
  if (!LongRound()) GTEST_SKIP();
  Begin();
  Tour(RareDoors(), 3, 30);
  Tour(AllDoors(), 3, 50);

  // The first is part of the main screen, the second is for players who have given no address yet;
  // nothing opens the others.
  const std::set<std::string> never{"Quest/RewardPromptWin",
                                    "Setting/RegisterAccountWin",
                                    "PopWindow/PopLackDiamondWin",
                                    "AllianceCrystal/AllianceCrystalWin",
                                    "BT/BTResultWin",
                                    "Chat/SelectCharWin",
                                    "CityWall/CityWallWin",
                                    "Guild/GuildAbdicateWin",
                                    "VP/VPBattleResultWin"};
  std::vector<std::string> missed;
  for (const auto& file : std::filesystem::recursive_directory_iterator("resources/prefab")) {
    const auto path = file.path().lexically_relative("resources/prefab").replace_extension();
    if (path.has_parent_path() && path.string().ends_with("Win") && !never.contains(path) &&
        !monkey.windows_seen.contains(path))
      missed.push_back(path);
  }
  EXPECT_LE(missed.size(), 12u) << testing::PrintToString(missed);  // chance misses a few
}

class RandomBeginner : public RandomPlay {
 protected:
  RandomBeginner() : RandomPlay(server::World::kNorthGate) {}
};

// The beginner mostly does as the guide says.
TEST_F(RandomBeginner, InTheGuide) {
  game().Get<server::Player>().guide_step = 0;
  Begin();
  for (int round = 0; round < (LongRound() ? 15 : 1) && !GivenUp(); ++round) {
    for (int turn = 0; turn < 60; ++turn) {
      if (monkey.OneIn(4)) Play(3);
      if (const auto at = newcomer::NextTap()) {
        hands::TapAt(*at);
      } else if (monkey.OneIn(2)) {
        engine::PressEscape();
      } else if (!TakeStep("skip_btn", [] {})) {
        TakeStep("NiebieQuest", [] {});
      }
      Rest(.5);
    }
    Compare();
  }
  EXPECT_GT(game().Get<server::Player>().guide_step, 0u) << "the beginner never got anywhere";
}

TEST_F(RandomBeginner, AtEveryDoor) {
  Begin();
  Tour(AllDoors(), LongRound() ? 4 : 1, LongRound() ? 30 : 3);
  if (LongRound()) Tour(RareDoors(), 2, 30);
}

}  // namespace
