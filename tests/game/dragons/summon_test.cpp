// The guild's own dragon: donations, the dragon on the map, its board.
#include "game/dragons/among_dragons.h"
#include "modes/dragon_summon/dragon_summon_manager.h"
#include "social/mail/announce_win.h"

namespace {

class Calling : public AmongDragons {
 protected:
  static constexpr const char* kDonateWin = "DragonSummon/DragonSummonDonateWin";
  using AmongDragons::AmongDragons;
  static auto& status() { return DragonSummonManager::instance().status; }
  void Open() {
    EnterGame();
    OpenEvent("Call the dragon");
  }
  void GiveAllThatIsNeeded() {
    Tap("donate_btn");
    Enter("res_donate_input", "999999");
    Tap("give_btn");
  }
  static Wire Row(Wire wire, int64_t rank, int64_t id, const std::string& name) {
    return wire.U32({rank}).U64({id}).U32({1500}).Name(name).Name("Guild");
  }
};

TEST_F(Calling, DonationsBringTheDragonAndItsFallTheNextCall) {
  OpenMap();  // its tiles are known before the dragon comes
  Tap("view_btn");
  OpenEvent("Call the dragon");
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_CALL_BOSS_GET_STATUS}),
                                Asked({GAMECMD_CALL_BOSS_GET_GUILD_STATUS})));
  const uint32_t by_mates = status().nCurResNum8;
  EXPECT_GT(by_mates, 0u);
  Tap("donate_btn");
  Tap("oil_check");
  hands::The("res_donate_input").Get<TextField>()->SetText("");
  hands::Type("res_donate_input", "1234");
  EXPECT_EQ(TextOf("cost_label"), "1.2K");
  sent.clear();
  Tap("give_btn");
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_CALL_BOSS_DONATE, 2, 1200})));
  EXPECT_FALSE(engine::Find(kDonateWin));
  EXPECT_EQ(TextOf("own_score_label"), "12");
  EXPECT_EQ(Share("donation_progress"), (by_mates + 1200) / 100000.f);
  EXPECT_EQ(CommonData::player_online_info.Oil, 371000u - 1200);
  Tap("record_btn");
  EXPECT_EQ(Rows("rank_grid", "DragonSummon/DragonDonationRecordWin").back(),
            "9|Marshal Ada|24|1.2K");
  Tap("close", "DragonSummon/DragonDonationRecordWin");

  Skip(100);  // two guild mates donate as well
  const uint32_t iron_before = CommonData::player_online_info.Iron;
  GiveAllThatIsNeeded();
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_CALL_BOSS_GET_GUILD_STATUS})));
  const uint32_t iron = iron_before - CommonData::player_online_info.Iron;
  EXPECT_LT(iron, 100000 - by_mates - 1200) << "only what was still needed";
  EXPECT_EQ(Medals(kSummonEvent), 12 + iron / 100);
  EXPECT_EQ(TextOf("coords_label"), "202,186");
  Tap("locate_btn");
  EXPECT_EQ(Seen(202, 186), "ruins");

  RestartAfter(300);
  TapTile(202, 186);
  EXPECT_EQ(sent.back(), Asked({GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER, 202, 186, 0, 10}));
  EXPECT_EQ(Rows("rank_grid").size(), 4u) << "mates have fought it";
  EXPECT_EQ(Words(hands::The("my_rank")), "0|Marshal Ada|IronDawn|0");
  const uint32_t left = std::stoul(TextOf("medal_label"));
  Tap("attack_btn");
  SendStrongest();
  TapTile(202, 186);  // another look at it
  MarchAndReturn();
  EXPECT_FALSE(engine::Find("DragonSummon/DragonInfoSummonWin"));
  EXPECT_EQ(Seen(202, 186), "");
  EXPECT_EQ(MedalsInLastBattle(12), left);
  Tap("view_btn");
  OpenEvent("Call the dragon");
  EXPECT_EQ(TextOf("res_need_label"), "0/200K");
  Tap("reward_tab");
  Tap("personal_tab");
  EXPECT_THAT(Words(hands::The("my_rank")), EndsWith(FormatText("|{0}", 12 + iron / 100 + left)));
}

TEST_F(Calling, AnOpenWindowAndTheMapFollowWhatMatesGiveAndFight) {
  OpenMap();
  Tap("view_btn");
  OpenEvent("Call the dragon");
  uint32_t given = status().nCurResNum8;
  Skip(2 * 24 * 3600);
  EXPECT_GT(status().nCurResNum8, given) << "a little each day";
  Tap("donate_btn");
  Enter("res_donate_input", "100");
  Tap("give_btn");
  given = status().nCurResNum8;
  Skip(100);
  EXPECT_GT(status().nCurResNum8, given);
  GiveAllThatIsNeeded();
  EXPECT_EQ(Share("blood_progress"), 1);
  Skip(241);
  EXPECT_LT(Share("blood_progress"), 1);
  Tap("close", "DragonSummon/DragonSummonWin");
  Tap("close", "Event/EventWin");
  Tap("view_btn");
  EXPECT_EQ(Seen(202, 186), "ruins");
}

TEST_F(Calling, TheEndOfTheEventReloadsItOnceAndRemovesTheDragon) {
  EnterGame();
  ComeAMinuteBeforeEndOf(kSummonEvent);
  OpenEvent("Call the dragon");
  GiveAllThatIsNeeded();
  ASSERT_TRUE(engine::Find("dragon_obj"));
  sent.clear();
  Skip(60);
  hands::Pass(5);
  Settle();
  EXPECT_EQ(std::ranges::count(SentNumbers(), GAMECMD_CALL_BOSS_GET_STATUS), 1);
  EXPECT_EQ(std::ranges::count(SentNumbers(), GAMECMD_CALL_BOSS_GET_GUILD_STATUS), 1);
  EXPECT_EQ(TextOf("event_end_desc", "DragonSummon/DragonSummonWin"), "This event is over.");
  EXPECT_EQ(server::TileAt(game(), {202, 186}).stands, server::Stands::kNothing);
  PelmCmn::SendMessage(AnnounceWin::kPath, "DismissPanel");
  Settle();
  Tap("donate_btn");
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::EVENT_NOT_START));
  Dismiss();
  Skip(ToNextRoundOf(kSummonEvent));
  Tap("donate_btn");
  EXPECT_TRUE(engine::Find(kDonateWin)) << "the next round runs";
}

TEST_F(Calling, TheAmountGoesInStepsOfOneMedal) {
  player().made = {};
  player().owned.iron = 1050;
  Open();
  Hear(Wire(GAMECMD_CALL_BOSS_GET_GUILD_STATUS).U32({0, 0, 0, 0, 0, 0, 20000, 15000}).U8({0}));
  Tap("donate_btn");
  const auto chosen = [] { return TextOf("res_donate_input") + " " + TextOf("medal_label"); };
  Slide("res_donate_slider", .5f);
  EXPECT_EQ(chosen(), "500 5");
  Slide("res_donate_slider", 1);
  EXPECT_EQ(chosen(), "1000 10");
  for (const auto& [typed, amount] :
       std::vector<std::array<std::string, 2>>{{"1000", "1000 10"},
                                               {"2000", "1050 10"},
                                               {"1050", "1000 10"},
                                               {"-5", "0 0"},
                                               {"99999999999", "1050 10"},
                                               {"", "0 0"},
                                               {"7", "0 0"}}) {
    Enter("res_donate_input", typed);
    EXPECT_EQ(chosen(), amount) << typed;
  }
  Slide("res_donate_slider", 1);
  Tap("gold_check");
  EXPECT_EQ(chosen(), "0 0");
  Enter("res_donate_input", "1234");
  EXPECT_EQ(Share("res_donate_slider"), .24f) << "of the 5000 that are needed";
  Settle();

  Tap("close", "DragonSummon/DragonSummonDonateWin");
  Hear(Wire(GAMECMD_CALL_BOSS_GET_GUILD_STATUS).U32({0, 0, 0, 0, 0, 0, 20000, 19950}).U8({0}));
  Tap("donate_btn");
  EXPECT_EQ(chosen(), "0 0");
  Slide("res_donate_slider", 1);
  EXPECT_EQ(chosen(), "50 0") << "all that is lacking, though it earns no medal";
  for (const char* typed : {"7", "0"}) {
    Enter("res_donate_input", typed);
    EXPECT_EQ(chosen(), *typed == '7' ? "50 0" : "0 0");
  }

  CommonMB::tables.DragonMedalResRate = 0;
  Slide("res_donate_slider", 1);
  sent.clear();
  Tap("give_btn");
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::RES_DONATE_IS_NULL));
  EXPECT_THAT(sent, IsEmpty());
}

TEST_F(Calling, ARefusedDonationKeepsItsWindow) {
  Open();
  Tap("donate_btn");
  for (const int code : {-4, -10, -1, -2, -3, -5, -11, 77}) {
    const bool summoned = code == -4 || code == -10;
    sent.clear();
    Hear(Wire(GAMECMD_CALL_BOSS_DONATE).U32({code}).U8({1}).U32({9, 9, 9}));
    Settle();
    EXPECT_EQ(Said(), summoned ? PelmCmn::FormatTip(MB_TEXT::DRAGON_BEEN_SUMMONED) : "") << code;
    using Numbers = std::vector<uint32_t>;
    EXPECT_EQ(SentNumbers(), summoned ? Numbers{GAMECMD_CALL_BOSS_GET_GUILD_STATUS}
                                      : (Numbers{GAMECMD_CALL_BOSS_GET_STATUS,
                                                 GAMECMD_CALL_BOSS_GET_GUILD_STATUS}));
    EXPECT_TRUE(engine::Find(kDonateWin));
    Dismiss();
  }
  Hear(Wire(GAMECMD_CALL_BOSS_DONATE).U32({0}).U8({2}).U32({120, 5000, 20000}));
  EXPECT_EQ(TextOf("res_need_label"), "5K/20K");
  EXPECT_EQ(TextOf("own_score_label"), "120");

  Hear(Wire(GAMECMD_CALL_BOSS_GET_GUILD_STATUS).U32({0, 7, 8, 2, 30, 120, 9, 9}).U8({1}));
  EXPECT_EQ(TextOf("coords_label"), "7,8");
  EXPECT_EQ(Share("blood_progress"), .25f);
  Hear(Wire(GAMECMD_CALL_BOSS_GET_GUILD_STATUS).U32({-1, 7, 8, 2, 30, 120, 0, 0}).U8({1}));
  EXPECT_EQ(TextOf("res_need_label"), "0/0");
}

TEST_F(Calling, TheEventsBoardTakesWholeRowsAndOnlyAFirstRowAsOwn) {
  Score(kSummonEvent, 5);
  Open();
  Tap("personal_tab");
  Hear(Row(Row(Wire(GAMECMD_CALL_BOSS_GET_RANK_PLAYER).U32({0, 3, 3}), 1, 7, "First"), 2, kAda,
           "Ada")
           .U32({3, 3}));
  EXPECT_THAT(Rows("rank_grid"), ElementsAre("01|First|Guild|1500", "02|Ada|Guild|1500"));
  EXPECT_EQ(Words(hands::The("my_rank")), "00|Marshal Ada|IronDawn|0");
}

TEST_F(Calling, TheDragonsBoardFindsTheOwnRowAnywhereAndBeginsAtPageOne) {
  OpenMap();
  const Wire dragon =
      Wire(GAMECMD_CALL_BOSS_GET_CITY).U32({0}).Name("Anvil", 33).U32({9, 399, 1, 5, 0, 1500, 0});
  Hear(dragon);
  Settle();
  EXPECT_EQ(TextOf("medal_label"), "1.5K");
  EXPECT_EQ(Share("force_slider"), 0);
  const Wire page = Row(Row(Row(Wire(GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER).U32({0, 11, 3}), 1, 7,
                                std::string(32, 'W')),
                            2, kAda, "Ada"),
                        3, kAda, "Twin");
  Hear(page);
  Settle();
  EXPECT_EQ(Words(hands::The("my_rank")), "2|Ada|Guild|1500");
  EXPECT_THAT(Rows("rank_grid"), ElementsAre(StartsWith("1|W"), "3|Twin|Guild|1500"));
  Tap("next_btn", "turn_page_obj");
  EXPECT_EQ(sent.back(), Asked({GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER, 9, 399, 1, 10}));
  Hear(page);
  Settle();

  Hear(dragon);
  EXPECT_EQ(sent.back(), Asked({GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER, 9, 399, 0, 10}));
  Hear(page);
  Settle();
  EXPECT_EQ(TextOf("page_label", "turn_page_obj"), "1/2");
  Hear(Wire(GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER).U32({0, 0, 0}));
  Settle();
  EXPECT_FALSE(engine::Find("turn_page_obj"));
  EXPECT_TRUE(engine::Find("empty_label"));

  LogInAgain();
  EXPECT_FALSE(engine::Find("empty_label")) << "no dragon stands there";
}

class CallingAlone : public Calling {
 protected:
  CallingAlone() : Calling(server::World::kNorthGate) {}
};

TEST_F(CallingAlone, NeedsAGuild) {
  Open();
  sent.clear();
  for (const char* button : {"donate_btn", "record_btn"}) {
    Tap(button);
    EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::JOIN_EVENT_NEED_ALLIANCE));
    Dismiss();
  }
  EXPECT_THAT(sent, IsEmpty());
}

}  // namespace
