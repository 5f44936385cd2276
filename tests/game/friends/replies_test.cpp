// Sizes, codes, and replies that the local server never gives.
#include "engine/layout/layout.h"
#include "game/friends/among_friends.h"
#include "protocol/world.h"

namespace {

template <class T>
constexpr int32_t kSize = PelmCmn::GetSizeofSimpleStructure<T>();

TEST(FriendRecords, HaveTheirSizes) {
  EXPECT_THAT(
      (std::vector{kSize<FriendUnit>, kSize<FriendApplyUnit>, kSize<BlackListUnit>,
                   kSize<WishTreeLog>, kSize<STC_GAMECMD_GET_WISH_TREE_T>,
                   kSize<STC_GAMECMD_GET_OTHER_WISH_TREE_T>, kSize<STC_GAMECMD_WATER_WISH_TREE_T>,
                   kSize<STC_GAMECMD_APPROVE_FRIEND_T>, kSize<STC_GAMECMD_BUY_FRIEND_LIST_T>}),
      ElementsAre(89, 52, 88, 77, 14, 50, 12, 12, 8));
}

using FriendReplies = AmongFriends;

TEST_F(FriendReplies, EachRefusalHasItsOwnWordsOrNone) {
  EnterGame();
  OpenFromDrawer("friends_dock");
  sent.clear();
  using namespace MB_TEXT;
  const uint32_t diamonds = player().Diamond;
  const struct {
    uint32_t number;
    int32_t code, tip;
  } cases[] = {
      {GAMECMD_BLACK_LIST_ADD, -1, 0},
      {GAMECMD_BLACK_LIST_ADD, -2, ADD_BLACKLIST_OK},
      {GAMECMD_BLACK_LIST_DEL, -1, 0},
      {GAMECMD_BLACK_LIST_GET, -1, 0},
      {GAMECMD_GET_FRIEND_APPLY, -1, 0},
      {GAMECMD_GET_FRIEND_LIST, -1, 0},
      {GAMECMD_APPROVE_FRIEND, -2, YOU_FRIEND_LIST_FULL},
      {GAMECMD_APPROVE_FRIEND, -3, TARGET_FRIEND_LIST_FULL},
      {GAMECMD_APPROVE_FRIEND, -4, 0},
      {GAMECMD_APPLY_FRIEND, -1, HE_IS_FRIEND},
      {GAMECMD_APPLY_FRIEND, -2, APPLY_OK},
      {GAMECMD_APPLY_FRIEND, -3, 0},
      {GAMECMD_APPLY_FRIEND, -4, YOU_FRIEND_LIST_FULL},
      {GAMECMD_APPLY_FRIEND, -5, TARGET_FRIEND_LIST_FULL},
      {GAMECMD_DELETE_FRIEND, -1, 0},
      {GAMECMD_BUY_FRIEND_LIST, -2, 0},
      {GAMECMD_WATER_WISH_TREE, -3, 0},
      {GAMECMD_FETCH_WISH_TREE, -1, 0},
      {GAMECMD_GET_WISH_TREE_LOG, -1, 0},
  };
  for (const auto& [number, code, tip] : cases) {
    const bool has_rows = number == GAMECMD_BLACK_LIST_GET || number == GAMECMD_GET_FRIEND_APPLY ||
                          number == GAMECMD_GET_FRIEND_LIST || number == GAMECMD_GET_WISH_TREE_LOG;
    Hear(number, code, Bytes(8, has_rows ? 0 : 1));
    Settle();
    EXPECT_EQ(Told(), tip == 0 ? "" : Tip(tip)) << number << " " << code;
  }
  EXPECT_THAT(SentNumbers(), testing::Each(GAMECMD_BROWSE_WORLD))
      << "only the map, for rulers who have become friends";
  EXPECT_EQ(friends().friend_list.size(), 10);
  EXPECT_EQ(friends().friend_apply_list.size(), 2);
  EXPECT_THAT(friends().black_list, IsEmpty());
  EXPECT_EQ(player().Diamond, diamonds);
  EXPECT_FALSE(Shown("OceanTrade/ShippingLogWin"));
}

TEST_F(FriendReplies, OneThatHoldsLessThanItSaysChangesNothing) {
  EnterGame();
  OpenFromDrawer("friends_dock");
  const auto dropped = [&](const auto&... parts) {
    EXPECT_THROW(Hear(parts...), std::runtime_error);
  };
  dropped(GAMECMD_GET_FRIEND_LIST, STC_GAMECMD_GET_FRIEND_LIST_T{0, 99, 2}, Bytes(177));
  dropped(GAMECMD_GET_FRIEND_APPLY, STC_GAMECMD_GET_FRIEND_APPLY_T{0, 0, 0xffffffff});
  dropped(GAMECMD_BLACK_LIST_ADD, 0, Bytes(87));
  dropped(GAMECMD_GET_WISH_TREE_LOG, STC_GAMECMD_GET_WISH_TREE_LOG_T{0, 1}, Bytes(76));
  EXPECT_EQ(friends().friend_total_num, 12);
  EXPECT_EQ(friends().apply_total_num, 2);
  EXPECT_THAT(friends().black_list, IsEmpty());
  EXPECT_EQ(Told(), "");
}

TEST_F(FriendReplies, RowsSayWhenFriendsWereLastSeenAndTenAreDrawn) {
  EnterGame();
  OpenFromDrawer("friends_dock");
  Tap("next_btn", kList);
  std::vector<FriendUnit> rows;
  for (const uint32_t away :
       {0u, 86400u, 86401u, 172800u, 604800u, 604801u, 2592000u, 2592001u, 0x80000000u, 1u, 1u})
    rows.push_back({.szName3 = "[ff0000]Red", .nLastLoginTime7 = away});
  Hear(GAMECMD_GET_FRIEND_LIST, STC_GAMECMD_GET_FRIEND_LIST_T{0, 7, 11}, rows);
  Settle();
  EXPECT_THAT(
      Column("friend_grid", "login_label"),
      ElementsAre(Tip(MB_TEXT::HOURS_24), Tip(MB_TEXT::HOURS_24), "1d ago", "2d ago", "7d ago",
                  Tip(MB_TEXT::ONE_WEEK_AGO), Tip(MB_TEXT::ONE_WEEK_AGO),
                  Tip(MB_TEXT::ONE_MONTH_AGO), Tip(MB_TEXT::HOURS_24), Tip(MB_TEXT::HOURS_24)));
  EXPECT_EQ(TextOf("page_label", kList), "1/1");

  Tap("apply_btn", kList);
  Hear(GAMECMD_GET_FRIEND_APPLY, STC_GAMECMD_GET_FRIEND_APPLY_T{0, 12, 12},
       std::vector<FriendApplyUnit>(12));
  EXPECT_EQ(Column("apply_grid", "name_label").size(), 10);
}

TEST_F(FriendReplies, APushBeforeTheMainSceneLeavesNoSecondManager) {
  Hear(GAMECMD_NEW_FRIEND_APPLY, STC_GAMECMD_NEW_FRIEND_APPLY_T{});
  const Ref<FriendManager> bare(friends());
  engine::BuildLayout("scenes/mainscene", engine::Canvas());
  EXPECT_FALSE(bare);
  Hear(GAMECMD_NEW_FRIEND_APPLY, STC_GAMECMD_NEW_FRIEND_APPLY_T{});
  EXPECT_TRUE(engine::Root().FindChild("friend_prompt_icon")->shown());
}

}  // namespace
