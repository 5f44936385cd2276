#include "engine/scene/desktop.h"
#include "game/friends/among_friends.h"
#include "protocol/player.h"
#include "server/features/social/chat.h"
#include "shell/windows/loading_manager.h"
#include "social/chat/chat_manager.h"
#include "world/tile_cache.h"

namespace {

using Friendship = AmongFriends;

bool RequestBadge() { return engine::Root().FindChild("friend_prompt_icon")->shown(); }

TEST_F(Friendship, EveryLoginAsksForBlackListRequestsAndShip) {
  const auto asked = [&] {
    std::vector<uint32_t> numbers = SentNumbers();
    std::erase_if(numbers, [](uint32_t number) { return number < 8100 || number > 8306; });
    return numbers;
  };
  EnterGame();
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_GET_FRIEND_APPLY, 0, 10})));
  EXPECT_TRUE(RequestBadge());
  LogInAgain();
  EXPECT_THAT(asked(),
              ElementsAre(GAMECMD_BLACK_LIST_GET, GAMECMD_GET_FRIEND_APPLY, GAMECMD_GET_WISH_TREE,
                          GAMECMD_BLACK_LIST_GET, GAMECMD_GET_FRIEND_APPLY, GAMECMD_GET_WISH_TREE));
}

TEST_F(Friendship, RemovingTheLastOfAPageTurnsBack) {
  const uint64_t last = held().all.back().id;
  EnterGame();
  OpenFromDrawer("friends_dock");
  EXPECT_EQ(Column("friend_grid", "name_label").size(), 10);
  EXPECT_EQ(TextOf("member_num_label"), "(12/20)");
  Tap("next_btn", kList);
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_FRIEND_LIST, 0, 10}),
                                Asked({GAMECMD_GET_FRIEND_LIST, 1, 10})));
  Tap("item01", kList);
  const server::Ruler ruler = server::GetRuler(game(), last);
  EXPECT_EQ(TextOf("name_label", "Friend/FriendMemberWin"),
            FormatText("{0} (Lv{1})", ruler.name, ruler.level));
  Tap("delete_btn", "Friend/FriendMemberWin");
  EXPECT_THAT(sent, Contains(Wire(GAMECMD_DELETE_FRIEND).U64({last}).bytes));
  EXPECT_FALSE(Shown("Friend/FriendMemberWin"));
  EXPECT_EQ(TextOf("page_label", kList), "2/2");

  Tap("item00", kList);
  sent.clear();
  Tap("delete_btn", "Friend/FriendMemberWin");
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_GET_FRIEND_LIST, 0, 10})));
  EXPECT_EQ(TextOf("page_label", kList), "1/1");
  RestartAfter(1);
  OpenFromDrawer("friends_dock");
  EXPECT_EQ(TextOf("member_num_label"), "(10/20)");
}

TEST_F(Friendship, TheCardOfAFriendRemovedUnheardCloses) {
  EnterGame();
  OpenFromDrawer("friends_dock");
  Tap("item01", kList);
  LogInAgain();
  EXPECT_TRUE(Shown("Friend/FriendMemberWin"));
  held().all.clear();
  LogInAgain();
  EXPECT_FALSE(Shown("Friend/FriendMemberWin"));
}

TEST_F(Friendship, ThePageNumberIsThatOfTheRowsShown) {
  const auto read = [] {
    return TextOf("page_label", kList) + " " + Column("friend_grid", "name_label").at(0);
  };
  EnterGame();
  OpenFromDrawer("friends_dock");
  const std::string first = read();
  Tap("next_btn", kList);
  const std::string second = read();
  EXPECT_THAT(first, ::testing::StartsWith("1/2"));
  EXPECT_THAT(second, ::testing::StartsWith("2/2"));

  auto& pager = *engine::Find(kList)->Below<Pager>();
  pager.PrevPage();
  LoadingManager::instance().HideLoading();  // a warning hides it too
  Hear(GAMECMD_GET_FRIEND_LIST, STC_GAMECMD_GET_FRIEND_LIST_T{-1});
  EXPECT_EQ(read(), second) << "refused";
  Settle();
  EXPECT_EQ(read(), first) << "late";
  pager.NextPage();
  LogInAgain();
  EXPECT_EQ(read(), second) << "the connection was lost before the answer came";

  Tap("apply_btn", kList);
  Tap("item00", kRequests);
  engine::SendMessage("CharInfo/PlayerSmpInfoWin", "LoadGoods");
  Settle();
  Tap("close", kHarbour);
  Tap("close", kRequests);
  EXPECT_EQ(read(), first) << "the harbour lists them too, from the start";
  Tap("next_btn", kList);
  EXPECT_EQ(read(), second);
}

TEST_F(Friendship, RequestsAreAnsweredUntilTheBadgeGoes) {
  for (const uint64_t id : Strangers(9)) held().requests.push_back(id);
  const std::vector<uint64_t> asking = held().requests;
  EnterGame();
  OpenFromDrawer("friends_dock");
  EXPECT_TRUE(Shown("apply_prompt") && Shown("tab_apply_prompt"));
  Tap("apply_btn", kList);
  Tap("item00", kRequests);
  EXPECT_THAT(sent, Contains(Wire(GAMECMD_GET_PLAYER_CARD).U64({asking[0]}).bytes));
  Tap("close", "CharInfo/PlayerSmpInfoWin");
  Tap("next_btn", kRequests);
  EXPECT_EQ(TextOf("page_label", kRequests), "2/2");
  sent.clear();
  Tap("agree_btn", kRequests);
  EXPECT_THAT(sent, Contains(Wire(GAMECMD_APPROVE_FRIEND).U64({asking[10]}).bytes));
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_GET_FRIEND_APPLY, 0, 10})));
  EXPECT_EQ(TextOf("page_label", kRequests), "1/1");
  EXPECT_EQ(TextOf("member_num_label"), "(13/20)");

  for (int i = 0; i < 10; i++) Tap("refuse_btn", kRequests);
  EXPECT_THAT(sent, Contains(Wire(GAMECMD_REFUSE_FRIEND_APPLY).U64({asking[9]}).bytes));
  EXPECT_TRUE(Shown("no_apply_label"));
  EXPECT_FALSE(RequestBadge() || Shown("apply_prompt") || Shown("tab_apply_prompt"));
  EXPECT_EQ(held().all.size(), 13);
}

TEST_F(Friendship, ARequestThatIsSettledElsewhereStaysUntilItsPageIsAskedFor) {
  EnterGame();
  OpenFromDrawer("friends_dock");
  Tap("apply_btn", kList);
  held().requests.clear();
  sent.clear();
  // A new request doesn't reload the page either.
  Hear(GAMECMD_NEW_FRIEND_APPLY, STC_GAMECMD_NEW_FRIEND_APPLY_T{});
  for (const char* button : {"agree_btn", "refuse_btn"}) Tap(button, kRequests);
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_APPROVE_FRIEND, GAMECMD_REFUSE_FRIEND_APPLY));
  EXPECT_FALSE(Shown("no_apply_label"));
  Tap("close", kRequests);
  Tap("apply_btn", kList);
  EXPECT_TRUE(Shown("no_apply_label"));
  Hear(GAMECMD_NEW_FRIEND_APPLY, STC_GAMECMD_NEW_FRIEND_APPLY_T{});
  EXPECT_TRUE(Shown("no_apply_label")) << "or the page would be blank";
}

TEST_F(Friendship, AnsweringAPlayerWhoIsAFriendByNowRemovesTheRequest) {
  EnterGame();
  OpenFromDrawer("friends_dock");
  Tap("apply_btn", kList);
  for (const char* button : {"agree_btn", "refuse_btn"}) {
    const uint64_t id = friends().friend_apply_list.at(0).nAccountID1;
    Tap("item00", kRequests);
    Tap("add_friend_btn");
    Tap("add_btn", "Friend/SNSWin");
    Tap("close", "CharInfo/PlayerSmpInfoWin");
    Skip(6);
    Tap(button, kRequests);
    EXPECT_EQ(std::ranges::count(friends().friend_apply_list, id, &FriendApplyUnit::nAccountID1),
              0);
    EXPECT_EQ(std::ranges::count(held().all, id, &server::Friend::id), 1);
  }
}

TEST_F(Friendship, AFullListTakesNobodyUntilPlacesAreBought) {
  for (const uint64_t id : Strangers(8)) held().all.push_back({id});
  game().Get<server::Player>().owned.diamonds = 15;
  EnterGame();
  OpenFromDrawer("friends_dock");
  Tap("apply_btn", kList);
  Tap("agree_btn", kRequests);
  EXPECT_EQ(Told(), Tip(MB_TEXT::YOU_FRIEND_LIST_FULL));

  Tap("expand_btn", kRequests);
  EXPECT_EQ(TextOf("Text1"), "Pay 10 diamonds for 5 more places on your friend list?");
  Tap("Button1", "PopWindow/PopConfirmWin");
  EXPECT_EQ(Told(), Tip(MB_TEXT::BUY_OK));
  EXPECT_EQ(TextOf("diamond_label", kList), "5");
  Tap("agree_btn", kRequests);
  Tap("close", kRequests);
  EXPECT_EQ(TextOf("member_num_label"), "(21/25)");

  Tap("add_friend_list_btn", kList);
  Tap("Button1", "PopWindow/PopConfirmWin");
  EXPECT_EQ(Told(), Tip(MB_TEXT::DIAMOND_NOT_ENOUGH));
  EXPECT_EQ(player().FriendBuyTimes, 1);
}

TEST_F(Friendship, ARulerWhoIsAskedAcceptsAndOthersHearOfIt) {
  held().requests.clear();
  const server::Ruler pip = server::FindRuler(game(), "Pip Farthing");
  const auto visit = [&] {
    SceneManager::instance().OpenGlobalMapLocation(pip.x, pip.y);
    Settle();
    hands::TapAt(engine::ScreenSize() / 2);
    Settle();
  };
  EnterGame();
  visit();
  EXPECT_TRUE(Shown("attack_btn"));
  SceneManager::instance().BackToMainCity();
  Settle();
  // The request is new, then pending, then accepted.
  for (const int32_t tip : {MB_TEXT::APPLY_OK, MB_TEXT::APPLY_OK, MB_TEXT::HE_IS_FRIEND}) {
    if (tip == MB_TEXT::HE_IS_FRIEND) Skip(6);
    OpenCard(pip.id);
    Tap("add_friend_btn");
    Tap("add_btn", "Friend/SNSWin");
    EXPECT_EQ(sent.at(0), Wire(GAMECMD_APPLY_FRIEND).U64({pip.id}).bytes);
    EXPECT_FALSE(Shown("Friend/SNSWin"));
    EXPECT_EQ(Told(), Tip(tip));
  }
  Tap("close", "CharInfo/PlayerSmpInfoWin");
  EXPECT_EQ(held().all.size(), 13);
  EXPECT_FALSE(RequestBadge());
  Skip(45);
  EXPECT_TRUE(RequestBadge());
  EXPECT_EQ(friends().apply_total_num, 0) << "the push fetches nothing";

  visit();
  EXPECT_TRUE(Shown("assist_btn")) << "the map knows the ruler as a friend";
  Tap("friend_btn");
  EXPECT_TRUE(Shown("Friend/SNSWin"));
}

TEST_F(Friendship, TheBlockedAreNotHeardUntilTheyAreUnblocked) {
  const uint64_t loud = server::FindRuler(game(), "Wolfgang Wilhelm Wonnemeyer III").id;
  held().blocked = {server::FindRuler(game(), "Iron Duchess").id};
  const auto heard = [&](const std::string& text) {
    server::SayToWorld(game(), loud, text);
    Settle();
    return ChatManager::instance().WorldChatDataList.back().szText == text;
  };
  EnterGame();
  EXPECT_TRUE(heard("Anybody here?"));
  for (int twice = 0; twice < 2; twice++) {
    OpenCard(loud);
    Tap("add_friend_btn");
    Tap("block_btn", "Friend/SNSWin");
    EXPECT_THAT(sent, ElementsAre(Wire(GAMECMD_BLACK_LIST_ADD).U64({loud}).bytes));
    EXPECT_EQ(Told(), Tip(MB_TEXT::ADD_BLACKLIST_OK));
  }
  EXPECT_FALSE(heard("Boo"));
  EXPECT_EQ(std::ranges::count(ChatManager::instance().AllChatDataList, loud, &CHAT_DATA::nCharID),
            0)
      << "what was said before must be gone too";

  RestartAfter(1);
  EXPECT_NE(ChatManager::instance().WorldChatDataList.back().szText, "Boo");
  OpenFromDrawer("friends_dock");
  sent.clear();
  Tap("black_list_tab");
  EXPECT_THAT(sent, IsEmpty());
  EXPECT_THAT(Column("black_list_grid", "name_label"),
              ElementsAre("Iron Duchess", "Wolfgang Wilhelm Wonnemeyer III"));
  Tap(*hands::The("item01", "black_list_grid").FindChild("unblock_btn"));
  EXPECT_THAT(sent, ElementsAre(Wire(GAMECMD_BLACK_LIST_DEL).U64({loud}).bytes));
  EXPECT_THAT(Column("black_list_grid", "name_label"), ElementsAre("Iron Duchess"));
  EXPECT_TRUE(heard("Hello again"));
  Tap("unblock_btn", "black_list_grid");
  EXPECT_TRUE(Shown("no_black_label"));
}

TEST_F(Friendship, AFriendIsWrittenOrWhisperedTo) {
  EnterGame();
  OpenFromDrawer("friends_dock");
  Tap("item00", kList);
  Tap("mail_btn", "Friend/FriendMemberWin");
  EXPECT_EQ(TextOf("recv_input"), "Nia Sol");
  engine::PressEscape();
  Settle();
  Tap("whisper_btn");
  EXPECT_FALSE(Shown(kList) || Shown("Friend/FriendMemberWin"));
  EXPECT_EQ(ChatManager::instance().to_char_name, "Nia Sol");
  EXPECT_EQ(ChatManager::instance().to_char_id, held().all[0].id);
}

class NewcomerAlone : public AmongFriends {
 protected:
  NewcomerAlone() : AmongFriends(server::World::kNorthGate) {}
};

TEST_F(NewcomerAlone, HasNoFriendsAndAnEmptyShip) {
  auto& guided = server.game(server::World::kNorthGate).Get<server::Player>();
  guided.guide_step = 9;
  EnterGame();
  EXPECT_FALSE(RequestBadge());
  OpenFromDrawer("friends_dock");
  EXPECT_TRUE(Shown("no_friend_label"));
  EXPECT_EQ(TextOf("member_num_label"), "(0/20)");
  Tap("close", kList);
  OpenFromDrawer("shipping_dock");
  EXPECT_EQ(TextOf("state_label"), "Your ship has 0 of the 6 loads that bring diamonds");
  Tap("log_btn");
  EXPECT_TRUE(Shown("no_log_label"));
}

}  // namespace
