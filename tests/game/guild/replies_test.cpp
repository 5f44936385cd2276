// Bytes, codes, and replies that don't hold what they say.
#include "game/guild/in_guild.h"

namespace {

template <class T>
constexpr int32_t kSize = PelmCmn::GetSizeofSimpleStructure<T>();

TEST(GuildRecords, HaveTheirSizes) {
  EXPECT_THAT((std::vector{kSize<GuildUnit>, kSize<GuildMemberUnit>, kSize<GuildJoinEvent>,
                           kSize<GuildSmpInfo>, kSize<GuildCard>, kSize<GuildComment>,
                           kSize<GuildEvent>, kSize<GuildCombatStatus>, kSize<RechargeGuildAward>}),
              ElementsAre(116, 60, 52, 93, 105, 52, 16, 84, 13));
  EXPECT_THAT(
      (std::vector{kSize<STC_GAMECMD_CREATE_GUILD_T>, kSize<STC_GAMECMD_GUILD_DONATE_T>,
                   kSize<STC_GAMECMD_GUILD_DONATE_TECH_T>, kSize<CTS_GAMECMD_ABDICATE_GUILD_T>,
                   kSize<CTS_GAMECMD_SET_GUILD_POSITION_T>,
                   kSize<STC_GAMECMD_FETCH_RECHARGE_GUILD_AWARD_T>}),
      ElementsAre(16, 33, 37, 37, 17, 16));
}

using Replies = AboutGuilds;

TEST_F(Replies, EachLoginAsksForNewsAndTheGiftSwitchAndTheFirstForTechnologiesToo) {
  const auto asked = [&] {
    std::vector<uint32_t> numbers = SentNumbers();
    std::erase_if(numbers, [](uint32_t number) { return number / 1000 != 10; });
    return numbers;
  };
  EnterGame();
  EXPECT_THAT(asked(),
              ElementsAre(GAMECMD_GET_IS_RECHARGE_GUILD_AWARD, GAMECMD_GET_GUILD_TECH,
                          GAMECMD_IS_GUILD_MEMBER_IN_COMBAT, GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD,
                          GAMECMD_GET_GUILD_JOIN_EVENT));
  sent.clear();
  LogInAgain();
  EXPECT_THAT(asked(),
              ElementsAre(GAMECMD_IS_GUILD_MEMBER_IN_COMBAT, GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD,
                          GAMECMD_GET_GUILD_JOIN_EVENT, GAMECMD_GET_IS_RECHARGE_GUILD_AWARD));
}

TEST_F(Replies, EachRefusalHasItsOwnWords) {
  using namespace MB_TEXT;
  Visit();
  const struct {
    uint32_t number;
    int32_t code, tip;
  } cases[] = {
      {GAMECMD_EXIT_GUILD, -11, CAN_NOT_LEAVE_ALLIANCE_IN_CRYSTAL},
      {GAMECMD_EXIT_GUILD, -3, GUILD_QUIT_AFTER24HOURS},
      {GAMECMD_EXIT_GUILD, -2, 0},
      {GAMECMD_DISMISS_GUILD, -11, CAN_NOT_DISMISS_ALLIANCE_IN_CRYSTAL},
      {GAMECMD_DISMISS_GUILD, -3, 0},
      {GAMECMD_ACCEPT_GUILD_MEMBER, -4, MY_GUILD_FULL},
      {GAMECMD_ACCEPT_GUILD_MEMBER, -3, 0},
      {GAMECMD_EXPEL_GUILD_MEMBER, -3, GUILD_FIRE_AFTER24HOURS},
      {GAMECMD_EXPEL_GUILD_MEMBER, -11, CAN_NOT_KICK_MEMBER_IN_CRYSTAL},
      {GAMECMD_SET_GUILD_POSITION, -3, GUILD_POST_IS_FULL},
      {GAMECMD_ABDICATE_GUILD, -2, GUILD_HAVE_NO_THIS_MEMBER},
      {GAMECMD_ABDICATE_GUILD, -1, 0},
      {GAMECMD_SET_GUILD_INTRO, -220, 0},
      {GAMECMD_CREATE_GUILD, -220, BAD_CHAR},
      {GAMECMD_CREATE_GUILD, -3, GOLD_NOT_ENOUGH},
      {GAMECMD_CREATE_GUILD, -2, GUILD_NAME_DUPLICATE},
      {GAMECMD_JOIN_GUILD, -4, OTHER_GUILD_FULL},
      {GAMECMD_JOIN_GUILD, -3, 0},
      {GAMECMD_GUILD_DONATE, -3, ALLIANCE_TOP_LEVEL},
      {GAMECMD_GUILD_DONATE, -10, 0},
      {GAMECMD_GUILD_DONATE_TECH, -10, GUILD_TECH_LIMIT_LEVEL},
      {GAMECMD_GUILD_DONATE, -20, DIAMOND_NOT_ENOUGH},
      {GAMECMD_GUILD_DONATE_TECH, -20, DIAMOND_NOT_ENOUGH},
  };
  for (const auto& [number, code, tip] : cases) {
    Hear(number, code, Bytes(40));
    Settle();
    if (tip == DIAMOND_NOT_ENOUGH) {
      EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"), Tip(DIAMOND_NOT_ENOUGH));
      while (!Told().empty()) continue;
    } else {
      EXPECT_EQ(Told(), tip == 0 ? "" : Tip(tip)) << number << " " << code;
    }
  }
  EXPECT_TRUE(Shown(kHall));
  EXPECT_EQ(guild().my_guild_info.nMemberNum10, 24);
  EXPECT_EQ(guild().apply_list.size(), 2);
}

TEST_F(Replies, OneThatHoldsLessThanItSaysChangesNothing) {
  Visit();
  Tap("event_tab");
  Tap("guild_info_tab");
  Tap("comment_btn");
  const auto held = [] {
    const GuildManager& all = guild();
    return std::vector<size_t>{all.member_list.size(), all.my_guild_info.nMemberNum10,
                               all.guild_list.size(),  all.guild_num_max,
                               all.event_list.size(),  all.guild_event_max,
                               all.apply_list.size(),  all.total_comment_num,
                               player().Iron,          all.my_guild_info.nLevel12};
  };
  const auto before = held();
  const auto dropped = [&](const auto&... parts) {
    EXPECT_THROW(Hear(parts...), std::runtime_error);
  };
  dropped(GAMECMD_GET_GUILD_INFO, 0, Bytes(115));
  dropped(GAMECMD_GET_GUILD_MEMBER, STC_GAMECMD_GET_GUILD_MEMBER_T{0, 2}, Bytes(119));
  dropped(GAMECMD_GET_GUILD_JOIN_EVENT, STC_GAMECMD_GET_GUILD_JOIN_EVENT_T{0, 0xffffffff});
  dropped(GAMECMD_GET_GUILD_LIST, STC_GAMECMD_GET_GUILD_LIST_T{0, 500, -1});
  dropped(GAMECMD_GET_GUILD_EVENT, STC_GAMECMD_GET_GUILD_EVENT_T{0, 500, 1},
          std::vector{0, 0, 0, -1});
  dropped(GAMECMD_GET_GUILD_COMMENT, STC_GAMECMD_GET_GUILD_COMMENT_T{0, 500, 1}, Bytes(51));
  dropped(GAMECMD_GUILD_DONATE,
          STC_GAMECMD_GUILD_DONATE_T{.nResType2 = 1, .nResCost7 = 5, .nItemUnitNum9 = 1});
  EXPECT_EQ(held(), before);
}

TEST_F(Replies, MoreRowsThanAPageAndFewerMembersThanNoneDoNoHarm) {
  Visit();
  Tap("guild_list_tab");
  Hear(GAMECMD_GET_GUILD_LIST, STC_GAMECMD_GET_GUILD_LIST_T{0, 0xffffffff, 12},
       std::vector<GuildSmpInfo>(12));
  EXPECT_EQ(Column("guild_list_grid", "rank_label").size(), 10);
  Tap("member_tab");
  Hear(GAMECMD_GET_GUILD_MEMBER, STC_GAMECMD_GET_GUILD_MEMBER_T{});
  Hear(GAMECMD_EXPEL_GUILD_MEMBER, STC_GAMECMD_EXPEL_GUILD_MEMBER_T{0, 77});
  EXPECT_EQ(guild().my_guild_info.nMemberNum10, 0);
  EXPECT_EQ(TextOf("page_label"), "1/1");
}

}  // namespace
