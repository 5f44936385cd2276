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
  EXPECT_THAT(asked(), ElementsAre(10039, 10027, 10034, 10037, 10003));
  sent.clear();
  LogInAgain();
  EXPECT_THAT(asked(), ElementsAre(10034, 10037, 10003, 10039));
}

TEST_F(Replies, EachRefusalHasItsOwnWords) {
  Visit();
  const struct {
    uint32_t number;
    int32_t code, tip;
  } cases[] = {{10009, -11, 412}, {10009, -3, 188},   {10009, -2, 0},   {10008, -11, 411},
               {10008, -3, 0},    {10006, -4, 300},   {10006, -3, 0},   {10010, -3, 189},
               {10010, -11, 413}, {10013, -3, 193},   {10015, -2, 187}, {10015, -1, 0},
               {10016, -220, 0},  {10007, -220, 113}, {10007, -3, 33},  {10007, -2, 176},
               {10011, -4, 299},  {10011, -3, 0},     {10021, -3, 474}, {10021, -10, 0},
               {10022, -10, 200}, {10021, -20, 34},   {10022, -20, 34}};
  for (const auto& [number, code, tip] : cases) {
    Hear(number, code, Bytes(40));
    Settle();
    if (tip == 34) {
      EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"), Tip(34));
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
  dropped(10001, 0, Bytes(115));
  dropped(10002, STC_GAMECMD_GET_GUILD_MEMBER_T{0, 2}, Bytes(119));
  dropped(10003, STC_GAMECMD_GET_GUILD_JOIN_EVENT_T{0, 0xffffffff});
  dropped(10025, STC_GAMECMD_GET_GUILD_LIST_T{0, 500, -1});
  dropped(10023, STC_GAMECMD_GET_GUILD_EVENT_T{0, 500, 1}, std::vector{0, 0, 0, -1});
  dropped(10030, STC_GAMECMD_GET_GUILD_COMMENT_T{0, 500, 1}, Bytes(51));
  dropped(10021, STC_GAMECMD_GUILD_DONATE_T{.nResType2 = 1, .nResCost7 = 5, .nItemUnitNum9 = 1});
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
