
#include <gmock/gmock.h>

#include "army/soldier_manager.h"
#include "config/count_text.h"
#include "player/player_record.h"
#include "server/features/modes/campaign.h"
#include "server/world/deeds.h"
#include "server/world/people.h"
#include "social/ranks/rank_manager.h"
#include "support/playing.h"
#include "support/reading.h"

namespace {

using hands::Column;
using hands::Shown;
using hands::TextOf;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

class Ranking : public Playing {
 protected:
  static constexpr const char* kWindow = "Rank/RankWin";
  static RankManager& ranks() { return RankManager::instance(); }

  void OpenRanking() {
    sent.clear();
    Tap(*hands::The("max_force_label").parent());
  }
  void Back() { Tap(hands::The("back_btn")); }
  static int OwnRank(const std::string& row) { return std::stoi(TextOf("rank_label", row)); }
};

TEST(RankRecords, HaveTheirSizes) {
  using PelmCmn::GetSizeofSimpleStructure;
  EXPECT_EQ(GetSizeofSimpleStructure<RankArmyForceUnit>(), 84);
  EXPECT_EQ(GetSizeofSimpleStructure<RankVictorPathStarUnit>(), 84);
  EXPECT_EQ(GetSizeofSimpleStructure<RankKilledArmyForceUnit>(), 88);
  EXPECT_EQ(GetSizeofSimpleStructure<RankChampion>(), 52);
}

TEST_F(Ranking, EachBoardIsLedByItsChampionAndShowsThePlayersOwnNumber) {
  EnterGame();
  OpenRanking();
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_GET_RANK_ALL_CHAMPION));
  const server::Ruler own = server::GetRuler(server.game(), server::kPlayerId);
  const struct {
    const char *tab, *grid, *own_row, *label;
    uint16_t number;
    uint32_t value;
  } boards[] = {{"Rank1MaxForce", "force_grid", "my_force_item", "force_label",
                 GAMECMD_GET_RANK_ARMY_FORCE, own.force},
                {"Rank1TotalForce", "force_grid", "my_force_item", "force_label",
                 GAMECMD_GET_RANK_TOTAL_ARMY_FORCE, own.total_force},
                {"Rank3Campaign", "vp_grid", "my_vp_item", "star_label",
                 GAMECMD_GET_RANK_VICTOR_PATH_STAR, server::CampaignStars(server.game())},
                {"Rank4TroopKill", "troop_kill_grid", "my_troop_kill_item", "force_label",
                 GAMECMD_GET_RANK_KILLED_FORCE_ALL, 48200}};
  for (const auto& [tab, grid, own_row, label, number, value] : boards) {
    SCOPED_TRACE(tab);
    const std::string champion = TextOf("champion_name", tab);
    sent.clear();
    Tap(tab);
    EXPECT_EQ(Column(grid, "name_label").at(0), champion);
    EXPECT_EQ(Shown("max_force_title"), number == GAMECMD_GET_RANK_ARMY_FORCE);
    EXPECT_EQ(Shown("total_force_title"), number == GAMECMD_GET_RANK_TOTAL_ARMY_FORCE);
    Tap("next_btn", kWindow);
    EXPECT_THAT(sent, ElementsAre(Asked({number, 0, 10}), Asked({number, 1, 10})));
    EXPECT_EQ(TextOf("page_label", kWindow), "2/20");
    EXPECT_EQ(Column(grid, "rank_label").at(0), "11");
    EXPECT_EQ(TextOf("name_label", own_row), own.name);
    EXPECT_EQ(TextOf(label, own_row), PelmCmn::GetNumStr(value));

    const std::string name = Column(grid, "name_label").at(2);
    Tap("item02", grid);
    EXPECT_THAT(TextOf("char_name_label", "CharInfo/PlayerSmpInfoWin"),
                ::testing::StartsWith(name));
    Tap("close", "CharInfo/PlayerSmpInfoWin");
    Back();
  }
  Tap("help_btn", kWindow);
  EXPECT_TRUE(Shown("Setting/SettingWin"));
}

TEST_F(Ranking, ThePlayerRisesByTrainingTroops) {
  server.game().Get<server::Player>().owned = {2000000, 2000000, 2000000, 2000000};
  EnterGame();
  OpenRanking();
  Tap("Rank1TotalForce");
  const int before = OwnRank("my_force_item");
  Back();
  for (int i = 0; i < 5; i++) {
    SoldierManager::instance().TrainSoldier(1, 4, 1, 100);
    Settle();
    Skip(3600);
  }
  Tap("Rank1TotalForce");
  const int after = OwnRank("my_force_item");
  EXPECT_LT(after, before);
  for (int page = 0; page < (after - 1) / 10; page++) Tap("next_btn", kWindow);
  EXPECT_EQ(Column("force_grid", "name_label").at((after - 1) % 10),
            CommonData::player_online_info.CharName);
}

TEST_F(Ranking, KillsCountForThisWeekAndThenForTheLast) {
  const auto kills_of = [&](const std::string& period) {
    Tap("period_btn");
    sent.clear();
    Tap(period);
    EXPECT_FALSE(Shown("kill_type_obj"));
    EXPECT_EQ(TextOf("kill_type_label"), period);
    return ranks().my_troop_kill_data.nKilledArmyForce7;
  };
  EnterGame();
  OpenRanking();
  Tap("Rank4TroopKill");
  Tap("next_btn", kWindow);
  EXPECT_EQ(kills_of("Current Week"), 0);
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_RANK_KILLED_FORCE_THIS_WEEK, 0, 10})));
  EXPECT_EQ(OwnRank("my_troop_kill_item"), 0);
  EXPECT_EQ(TextOf("guild_label", "my_troop_kill_item"), "IronDawn");
  EXPECT_EQ(Column("troop_kill_grid", "rank_label").at(0), "1");

  server::ReportDeed(server.game(), {server::Deed::kBeat, 100000, 1, 1});
  const uint64_t kills = kills_of("Current Week");
  EXPECT_GE(kills, 100000);
  EXPECT_EQ(OwnRank("my_troop_kill_item"), 1);

  RestartAfter(7 * 86400);
  OpenRanking();
  Tap("Rank4TroopKill");
  EXPECT_EQ(ranks().my_troop_kill_data.nKilledArmyForce7, 48200 + kills);
  EXPECT_EQ(kills_of("Current Week"), 0);
  EXPECT_EQ(kills_of("Last Week"), kills);
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_RANK_KILLED_FORCE_LAST_WEEK, 0, 10})));
  Back();
  Tap("Rank4TroopKill");
  EXPECT_EQ(sent.back(), Asked({GAMECMD_GET_RANK_KILLED_FORCE_ALL, 0, 10}));
  EXPECT_EQ(TextOf("kill_type_label"), "All Time");
}

TEST_F(Ranking, OddRepliesDoNoHarm) {
  EnterGame();
  OpenRanking();
  Hear(GAMECMD_GET_RANK_ALL_CHAMPION, STC_GAMECMD_GET_RANK_ALL_CHAMPION_T{0, 3},
       std::vector<RankChampion>{{2, 7, "Old"}, {2, 7, "New"}, {5, 7, "Weekly"}});
  EXPECT_EQ(TextOf("champion_name", "vp_tab"), "New");
  EXPECT_NE(TextOf("champion_name", "troop_kill_tab"), "Weekly");
  EXPECT_THROW(Hear(GAMECMD_GET_RANK_ALL_CHAMPION, STC_GAMECMD_GET_RANK_ALL_CHAMPION_T{0, -1}),
               std::runtime_error);

  Tap("Rank1MaxForce");
  Tap("next_btn", kWindow);
  const int own = OwnRank("my_force_item");
  Hear(GAMECMD_GET_RANK_ARMY_FORCE, RankPageReply{-1, 5, 0});
  EXPECT_THROW(Hear(GAMECMD_GET_RANK_ARMY_FORCE, RankPageReply{0, 5, 2}, Bytes(167)),
               std::runtime_error);
  EXPECT_EQ(ranks().MaxForceRankList.size(), 10);
  EXPECT_EQ(ranks().froce_total_num, 200);

  sent.clear();
  Hear(GAMECMD_GET_RANK_ARMY_FORCE, RankPageReply{0, 0, 0});
  Settle();
  EXPECT_EQ(TextOf("page_label", kWindow), "1/1");
  EXPECT_TRUE(Shown("no_rank_label"));
  EXPECT_EQ(OwnRank("my_force_item"), own);
  Tap("next_btn", kWindow);
  Tap("previous_btn", kWindow);
  EXPECT_THAT(sent, IsEmpty());

  Hear(GAMECMD_GET_RANK_ARMY_FORCE, RankPageReply{0, 0xffffffff, 13},
       std::vector<RankArmyForceUnit>(13));
  EXPECT_EQ(Column("force_grid", "rank_label").size(), 10);
  EXPECT_EQ(TextOf("page_label", kWindow), "1/20");

  Back();
  hands::The("Rank1TotalForce").Get<engine::Button>()->Tap();
  Hear(GAMECMD_GET_RANK_TOTAL_ARMY_FORCE, RankPageReply{-1});
  EXPECT_FALSE(Shown("force_obj")) << "refused";
  Settle();
  EXPECT_TRUE(Shown("force_obj"));

  Back();
  Tap("Rank4TroopKill");
  Hear(GAMECMD_GET_RANK_KILLED_FORCE_ALL, RankPageReply{0, 1, 1},
       std::vector<RankKilledArmyForceUnit>{{1, "Giant", "", 40, 5'000'000'000, 7}});
  EXPECT_THAT(Column("troop_kill_grid", "force_label"), ElementsAre("5000M"));
}

}  // namespace
