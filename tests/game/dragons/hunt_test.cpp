// Wild dragons and eggs.
#include "game/dragons/among_dragons.h"
#include "items/items_manager.h"
#include "modes/dragon_tamer/use_dragon_egg_win.h"
#include "protocol/dragon_tamer.h"
#include "protocol/world.h"
#include "server/world/bag.h"

namespace {

class Hunt : public AmongDragons {
 protected:
  server::Dragon& Nearest() { return server::DragonOn(game(), server::TileAt(game(), {206, 186})); }
  auto& Bag() { return game().Get<server::Bag>().items; }
  static uint32_t Held(uint32_t item) { return ItemsManager::instance().GetItem(item).nNum2; }
  static Wire Dragon(Wire wire, const std::string& name, int64_t left, int64_t full) {
    return wire.Name(name, 33).U32({120, 245, 5, left, full});
  }
  void UseEgg() {
    ItemsManager::instance().UseItem(PelmCmn::GetItemInfo(ItemExcelID::NORMAL_DRAGON_EGG), false);
    Settle();
  }
};

TEST_F(Hunt, ADragonIsFoundFromTheListSlainAndComesAgain) {
  EnterGame();
  OpenEvent("Dragon hunt");
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_WORLD_BOSS_GET_STATUS}),
                                Asked({GAMECMD_WORLD_BOSS_GET_CITY_LIST, 0, 10})));
  EXPECT_EQ(TextOf("dragon_refresh_label"), "New dragons every 2 hours");
  EXPECT_EQ(Rows("dragon_grid").size(), 10u);
  Tap("next_btn", "dragon_pager");
  EXPECT_EQ(sent.back(), Asked({GAMECMD_WORLD_BOSS_GET_CITY_LIST, 1, 10}));
  EXPECT_EQ(Rows("dragon_grid").size(), 2u);
  Tap("previous_btn", "dragon_pager");
  Tap("item01", "dragon_grid");
  LogInAgain();
  EXPECT_EQ(TextOf("chosen_name"), "Tidescale") << "fresh news of the dragons changes no choice";
  Tap("item00", "dragon_grid");
  const uint32_t listed = std::stoul(TextOf("medal_num_label", "dragon_grid"));
  Tap("locate_btn");
  EXPECT_FALSE(engine::Find("Event/EventWin"));

  sent.clear();
  Tap(Slot(206, 186).object());
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_WORLD_BOSS_GET_CITY, 206, 186}),
                                Asked({GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD, 206, 186, 3})));
  EXPECT_EQ(TextOf("pos_label"), "206,186");
  EXPECT_THAT(Rows("rank_grid"), Contains(EndsWith("|+27"))) << "a fifth of its 136 medals";
  Tap("attack_btn");
  SendStrongest();
  EXPECT_FALSE(engine::Find("DragonTamer/DragonInfoWin"));
  TapTile(206, 186);
  MarchAndReturn();
  EXPECT_FALSE(engine::Find("DragonTamer/DragonInfoWin")) << "it has been slain";
  EXPECT_EQ(Seen(206, 186), "");
  EXPECT_EQ(Medals(kHuntEvent), listed + 27);
  EXPECT_EQ(MedalsInLastBattle(11), listed + 27);
  EXPECT_THAT(Awards("Dragon hunt"), ElementsAre(StartsWith("Dragon hunt: 50 reached")));

  RestartAfter(7200);
  OpenEvent("Dragon hunt");
  EXPECT_EQ(TextOf("own_score_label"), std::to_string(listed + 27));
  EXPECT_THAT(Rows("dragon_grid").at(0), StartsWith("Emberwing|"));
  Tap("achieve_tab");
  Tap("rank_tab");
  OpenMap();
  TapTile(206, 186);
  EXPECT_THAT(Rows("rank_grid"), Contains(testing::HasSubstr("|+"))) << "others hunt it again";
}

TEST_F(Hunt, ADragonKeepsItsWoundsAndAMateJoinsIn) {
  game().Get<server::Army>().troops = {{1, 3, 12}};
  EnterGame();
  const uint32_t before = server::PowerLeft(game(), Nearest());
  marches().StartDragonMarch(206, 186, {{0, 0, 1, 3, 12}});
  Settle();
  TapTile(206, 186);
  Walk();
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::MARCH_LOSE_RETURN_CITY));
  const uint32_t after = server::PowerLeft(game(), Nearest());
  ASSERT_LT(after, before);
  EXPECT_NEAR(Share("force_slider"), before / 1368.f, .001) << "until the player taps it again";
  EXPECT_EQ(Medals(kHuntEvent), before / 10 - after / 10);

  RestartAfter(300);
  EXPECT_LT(server::PowerLeft(game(), Nearest()), after);
  TapTile(206, 186);
  EXPECT_LT(Share("force_slider"), after / 1368.f);
  Tap("members_btn");
  EXPECT_EQ(sent.back(), Asked({GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER, 206, 186}));
  const Texts rows = Rows("rank_grid", "DragonTamer/DragonAllianceRecordWin");
  EXPECT_GE(rows.size(), 2u);
  EXPECT_THAT(rows, Contains(EndsWith(FormatText("|Marshal Ada|{0}", Medals(kHuntEvent)))));

  RestartAfter(7200);
  EXPECT_FALSE(Nearest().medals.contains(server::kPlayerId)) << "a new one stands there";
}

TEST_F(Hunt, AnOpenMapShowsTheNewDragonWhereOneHasFallen) {
  server::RemoveDragon(game(), {206, 186});
  OpenMap();
  GoTo(206, 186);
  EXPECT_EQ(Seen(206, 186), "");
  Skip(7200);
  EXPECT_NE(Seen(206, 186), "");
}

TEST_F(Hunt, ADragonSaysThatOnlyHuntsBringMedals) {
  EnterGame();
  ComeAMinuteBeforeEndOf(kHuntEvent);
  Skip(62);
  OpenMap();
  TapTile(206, 186);
  EXPECT_THAT(TextOf("desc_1_label"), EndsWith("You win medals only during a hunt."));
  Tap("attack_btn");
  SendStrongest();
  MarchAndReturn();
  EXPECT_EQ(Seen(206, 186), "");
  EXPECT_EQ(Medals(kHuntEvent), 0u);
}

TEST_F(Hunt, TheListTakesAnyNumbers) {
  EnterGame();
  OpenEvent("Dragon hunt");
  CommonMB::tables.DragonMedalRatio = 2.5;
  const std::string longest(33, 'W');
  Hear(Dragon(Dragon(Wire(GAMECMD_WORLD_BOSS_GET_CITY_LIST).U32({0, 11, 2}), longest, 999, 2000),
              "[FF0000]", 5, 0));
  Settle();
  const Texts rows{longest + "|999/2K|399", engine::EscapeMarkup("[FF0000]") + "|5/0|2"};
  EXPECT_EQ(Rows("dragon_grid"), rows);
  EXPECT_EQ(TextOf("page_label", "dragon_pager"), "1/2");

  Hear(Wire(GAMECMD_WORLD_BOSS_GET_CITY_LIST).U32({-1, 0, 7}));
  EXPECT_THROW(
      Hear(Dragon(Wire(GAMECMD_WORLD_BOSS_GET_CITY_LIST).U32({0, 50, 2}), "Cut short", 1, 1)),
      std::runtime_error);
  Tap("achieve_tab");
  Tap("detail_tab");
  EXPECT_EQ(Rows("dragon_grid"), rows);

  CommonMB::tables.DragonMedalRatio = 0;
  Wire eleven = Wire(GAMECMD_WORLD_BOSS_GET_CITY_LIST).U32({0, 11, 11});
  for (int i = 0; i < 11; ++i) eleven = Dragon(eleven, "Many", 7, 7);
  Hear(eleven);
  EXPECT_EQ(Rows("dragon_grid"), Texts(10, "Many|7/7|0"));
  Hear(Wire(GAMECMD_WORLD_BOSS_GET_CITY_LIST).U32({0, 0, 0}));
  Settle();
  EXPECT_TRUE(engine::Find("no_dragon_label"));
  EXPECT_FALSE(engine::Find("locate_btn"));
}

TEST_F(Hunt, TheFirstRowWithTheGuildsIdIsTheOwnGuild) {
  OpenMap();
  sent.clear();
  Hear(Wire(GAMECMD_WORLD_BOSS_GET_CITY).U32({-1}));
  Settle();
  EXPECT_THAT(SentNumbers(),
              testing::AllOf(Contains(GAMECMD_BROWSE_WORLD),
                             testing::Not(Contains(GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD))));

  Hear(Dragon(Wire(GAMECMD_WORLD_BOSS_GET_CITY).U32({0}), "abc", 1500, 2000).U32({0}));
  Settle();
  EXPECT_EQ(sent.back(), Asked({GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD, 120, 245, 3}));
  EXPECT_EQ(Share("force_slider"), .75f);
  Wire board = Wire(GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD).U32({0, 3});
  board.U32({1}).U64({9}).U32({70}).Name(std::string(32, 'W')).U32({7});
  board.U32({2}).U64({501}).U32({60}).Name("Ours").U32({5});
  board.U32({3}).U64({501}).U32({50}).Name("Again").U32({0});
  Hear(board);
  Settle();
  EXPECT_THAT(Rows("rank_grid"), ElementsAre(EndsWith("W|70|+7"), "3|Again|50|0"));
  EXPECT_EQ(TextOf("rank_label", "item02"), "3");
  EXPECT_EQ(Words(hands::The("my_rank")), "Ours|60");
  Hear(Wire(GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD).U32({0, 0}));
  Settle();
  EXPECT_EQ(Words(hands::The("my_rank")), "IronDawn|0");
  Tap("collect_btn");
  EXPECT_THAT(Words(hands::The("Favorite/CollectPosWin")), testing::HasSubstr("[120,245]"));
  Tap("save_btn");
  EXPECT_TRUE(engine::Find("collect_ok_btn"));
}

TEST_F(Hunt, ARewardNamesTheRanksThatItIsFor) {
  EnterGame();
  const Tables tables = CommonMB::tables;
  auto& rewards = CommonMB::tables.UniversalPersonalRewardList;
  std::erase_if(rewards, [](const auto& row) { return row.ID == 5; });
  rewards.insert(rewards.end(), {{5, 1, 1, "1*500*0"}, {5, 2, 5, "1*200*0"}});
  OpenEvent("Dragon hunt");
  Tap("rank_tab");
  EXPECT_THAT(Rows("reward_grid", "rank_reward"), ElementsAre("01|+500", "2~5|+200"));
  CommonMB::tables = tables;
}

TEST_F(Hunt, EggsAreHatchedForMedals) {
  Bag()[ItemExcelID::NORMAL_DRAGON_EGG] = 5;
  Bag()[ItemExcelID::MEDAL] = 75;
  OpenMap();
  UseEgg();
  EXPECT_EQ(TextOf("medal_label"), "30/75");
  Slide("num_slider", .1f);
  EXPECT_EQ(TextOf("medal_label"), "75/30");
  for (const auto& [typed, field, label] :
       std::vector<std::array<std::string, 3>>{{"9", "2", "75/60"},
                                               {"001", "1", "75/30"},
                                               {"99999999999999999999", "2", "75/60"},
                                               {"a", "0", "75/0"}}) {
    Enter("num_input", typed);
    EXPECT_EQ(TextOf("num_input"), field);
    EXPECT_EQ(TextOf("medal_label"), label);
  }
  sent.clear();
  Tap("hatch_btn");
  EXPECT_THAT(sent, IsEmpty());

  hands::Type("num_input", "7");
  EXPECT_EQ(TextOf("cost_label"), "60") << "even before the field says 2";
  Slide("num_slider", 1);
  Tap("hatch_btn");
  EXPECT_EQ(sent.at(0),
            Asked({GAMECMD_USE_ITEM_ARMY_WITH_COST, ItemExcelID::NORMAL_DRAGON_EGG, 2}));
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::HATCH_SUCCESS));
  EXPECT_FALSE(engine::Find("Items/UseDragonEggWin"));
  EXPECT_EQ(Held(ItemExcelID::NORMAL_DRAGON_EGG), 3u);
  EXPECT_EQ(Held(ItemExcelID::MEDAL), 15u);
  EXPECT_EQ(Seen(202, 186), "dragon_world");
  EXPECT_EQ(server::Landmarks(game(), server::Stands::kWorldDragon).size(), 14u);

  Dismiss();
  UseEgg();
  EXPECT_FALSE(hands::The("hatch_btn").Get<Button>()->enabled()) << "the player cannot pay for it";

  RestartAfter(7200);
  EXPECT_TRUE(server::DragonOn(game(), server::TileAt(game(), {202, 186})).hatched);
}

TEST_F(Hunt, AnEggIsUsedFromTheBag) {
  Bag() = {{ItemExcelID::HIGH_DRAGON_EGG, 2}, {ItemExcelID::MEDAL, 100}};
  EnterGame();
  Tap("bag_dock");
  Tap("item01", "shelf_grid");
  Tap("use_btn");
  EXPECT_EQ(TextOf("item_name_label", UseDragonEggWin::kPath), "Golden egg");
  Tap("hatch_btn");
  Dismiss();
  EXPECT_THAT(Rows("shelf_grid"), testing::IsSupersetOf({"20", "1"}));
  RestartAfter(7200);
  OpenEvent("Dragon hunt");
  EXPECT_THAT(Rows("dragon_grid").at(0), StartsWith("Sparkling|"));
}

TEST_F(Hunt, ThePriceOfManyEggsDoesNotWrap) {
  Bag() = {{ItemExcelID::NORMAL_DRAGON_EGG, 3}, {ItemExcelID::MEDAL, 4'000'000'000}};
  EnterGame();
  ItemInfo egg = PelmCmn::GetItemInfo(ItemExcelID::NORMAL_DRAGON_EGG);
  egg.ItemStr = "8000*1500000000";
  OpenWindow<UseDragonEggWin>().InitialData(egg);
  Enter("num_input", "3");
  EXPECT_EQ(TextOf("medal_label"), "4000000000/3000000000");
  Settle();
}

TEST_F(Hunt, BothEventsLeadToTheirHelp) {
  for (const auto& [event, help] : std::vector<std::array<std::string, 2>>{
           {"Dragon hunt", "Dragons"}, {"Call the dragon", "Calling the dragon"}}) {
    EnterGame();
    OpenEvent(event);
    Tap("help_btn");
    EXPECT_EQ(TextOf("help_title"), help);
  }
}

TEST_F(Hunt, AnOddEggOrReplyCostsNothing) {
  Bag()[ItemExcelID::MEDAL] = 2'000'000'000;
  EnterGame();
  UseEgg();
  for (const char* text : {"", "8000", "8000*", "8000*x", "8000*-5", "8000*99999999999"}) {
    ItemInfo egg = PelmCmn::GetItemInfo(ItemExcelID::NORMAL_DRAGON_EGG);
    egg.ItemStr = text;
    OpenWindow<UseDragonEggWin>().InitialData(egg);
    Enter("num_input", "1");
    EXPECT_EQ(TextOf("num_input"), "0") << text;
  }
  EXPECT_THROW(Hear(Wire(GAMECMD_USE_ITEM_ARMY_WITH_COST)
                        .U32({0, ItemExcelID::NORMAL_DRAGON_EGG, 1, 2, ItemExcelID::MEDAL, 30})),
               std::runtime_error);
  EXPECT_EQ(Held(ItemExcelID::NORMAL_DRAGON_EGG), 1u);
}

}  // namespace
