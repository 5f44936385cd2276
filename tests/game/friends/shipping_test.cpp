#include "server/features/social/friends/shipping.h"

#include "game/friends/among_friends.h"

namespace {

class Shipping : public AmongFriends {
 protected:
  using Own = STC_GAMECMD_GET_WISH_TREE_T;
  using Other = STC_GAMECMD_GET_OTHER_WISH_TREE_T;

  static int Crates() {
    int crates = 0;
    for (int i = 1; i <= 6; i++) {
      const Object* slot = engine::Find(FormatText("Goods{0}", i));
      crates += slot && slot->Get<Sprite>()->art() == "goods";
    }
    return crates;
  }
  // Those of `names` that are on the screen.
  static std::string Seen(std::initializer_list<std::string> names) {
    std::string seen;
    for (const std::string& name : names)
      if (Shown(name)) seen.append(seen.empty() ? "" : " ").append(name);
    return seen;
  }
  static std::string AtThePier() {
    return Seen({"ship_obj", "ship_loading_obj", "ship_trading_obj"});
  }
  static std::string InTheWindow() {
    return Seen({"port_obj", "langhua_anim", "gem_obj", "add_goods_btn", "claim_gem_btn",
                 "shipping_time_obj", "trade_time_obj", "home_btn"});
  }
  void PassAndSettle(double seconds) {
    hands::Pass(seconds);
    Settle();
  }
};

TEST_F(Shipping, AVoyageFromTheFirstCrateToTheDiamonds) {
  EnterGame();
  EXPECT_EQ(AtThePier(), "ship_obj ship_loading_obj");
  sent.clear();
  Tap("trade_ship");
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_GET_FRIEND_LIST, GAMECMD_GET_WISH_TREE));
  Tap("add_goods_btn");
  EXPECT_THAT(sent, Contains(Wire(GAMECMD_WATER_WISH_TREE).U64({server::kPlayerId}).bytes));
  EXPECT_EQ(Crates(), 1);
  EXPECT_EQ(InTheWindow(), "port_obj shipping_time_obj");
  EXPECT_EQ(AtThePier(), "ship_obj");

  Skip(26);  // two friends load the ship meanwhile
  EXPECT_EQ(Crates(), 3);
  Skip(35);
  PassAndSettle(2.5);
  Tap("add_goods_btn");
  EXPECT_EQ(hands::The("goods_anim").position().x, hands::The("Goods4").position().x);
  Tap("close", kHarbour);

  Skip(26);  // two more friends load it
  EXPECT_EQ(AtThePier(), "ship_obj ship_trading_obj");
  for (int i = 0; i < 4; i++) PassAndSettle(4);
  EXPECT_LT(hands::The("ship_obj").position().x, -1200);
  PassAndSettle(10);
  EXPECT_EQ(AtThePier(), "ship_trading_obj");

  RestartAfter(60);
  EXPECT_EQ(AtThePier(), "ship_trading_obj");
  Tap("ship_trading_obj");
  EXPECT_EQ(InTheWindow(), "langhua_anim trade_time_obj");
  EXPECT_THAT(TextOf("trade_time_label"), ::testing::StartsWith("8m"));
  Tap("log_btn");
  EXPECT_EQ(Column("log_grid", "name_label").size(), 4);
  Tap("close", "OceanTrade/ShippingLogWin");
  Tap("close", kHarbour);

  Skip(9 * 60);
  EXPECT_EQ(AtThePier(), "ship_obj ship_loading_obj");
  EXPECT_EQ(hands::The("ship_obj").position().x, 0);
  Tap("ship_loading_obj");
  EXPECT_EQ(InTheWindow(), "port_obj gem_obj claim_gem_btn");
  const uint32_t diamonds = player().Diamond;
  Tap("claim_gem_btn");
  EXPECT_EQ(player().Diamond, diamonds + 2);
  EXPECT_EQ(InTheWindow(), "port_obj add_goods_btn");
  EXPECT_EQ(Crates(), 0);
  friends().GatherReward();
  Settle();
  EXPECT_EQ(player().Diamond, diamonds + 2);
}

TEST_F(Shipping, TheShipThatThePlayerFillsLeavesOnceTheCityIsInSight) {
  game().Get<server::TradeShip>().loads.assign(5, server::kPlayerId);
  EnterGame();
  OpenFromDrawer("shipping_dock");
  Tap("add_goods_btn");
  PassAndSettle(3);
  EXPECT_EQ(hands::The("ship_obj").position().x, 0);
  Tap("close", kHarbour);
  PassAndSettle(3);
  EXPECT_LT(hands::The("ship_obj").position().x, -200);

  Hear(GAMECMD_TE_WISH_TREE, STC_GAMECMD_TE_WISH_TREE_T{});
  PassAndSettle(25);
  EXPECT_EQ(AtThePier(), "ship_obj ship_loading_obj");
  EXPECT_EQ(hands::The("ship_obj").position().x, 0);
  EXPECT_EQ(hands::The("ship_sprite").alpha(), 1);
}

TEST_F(Shipping, AShipThatComesBackDuringAVisitStaysAtThePier) {
  game().Get<server::TradeShip>().loads.assign(5, server::kPlayerId);
  EnterGame();
  OpenFromDrawer("shipping_dock");
  Tap("add_goods_btn");
  Tap("item00", kHarbour);
  Skip(601);
  Tap("close", kHarbour);
  PassAndSettle(26);
  EXPECT_EQ(AtThePier(), "ship_obj ship_loading_obj");
}

TEST_F(Shipping, WhatFriendsLoadShowsInTheOpenHarbour) {
  EnterGame();
  OpenFromDrawer("shipping_dock");
  Tap("add_goods_btn");
  Skip(11);
  EXPECT_EQ(Crates(), 2);
  Tap("item00", kHarbour);
  Skip(20);  // a friend's load doesn't end the visit
  EXPECT_TRUE(Shown("home_btn"));
  Tap("home_btn");
  EXPECT_EQ(Crates(), 3);
}

TEST_F(Shipping, AFriendsShipIsLoadedOnceAndTheFavourIsReturned) {
  EnterGame();
  OpenFromDrawer("shipping_dock");
  const auto& rows = friends().friend_list;
  const size_t index = std::ranges::find(rows, 1, &FriendUnit::bCanWater6) - rows.begin();
  ASSERT_LT(index, 7);
  const uint64_t id = rows[index].nAccountID1;
  Object& row = hands::The(FormatText("item{0:D2}", index), kHarbour);
  Tap(row);
  EXPECT_EQ(row.FindChild("bg")->alpha(), 1);
  EXPECT_THAT(TextOf("state_label"), testing::StartsWith("This ship "));
  const int before = Crates();
  sent.clear();
  Tap("add_goods_btn");
  EXPECT_THAT(sent, ElementsAre(Wire(GAMECMD_WATER_WISH_TREE).U64({id}).bytes,
                                Wire(GAMECMD_GET_OTHER_WISH_TREE).U64({id}).bytes));
  EXPECT_EQ(Crates(), before + 1);
  EXPECT_FALSE(Shown("add_goods_btn") || row.FindChild("water_icon")->shown());

  Skip(16);
  Tap("home_btn");
  EXPECT_EQ(Crates(), 1);
  Tap("log_btn");
  EXPECT_THAT(Column("log_grid", "name_label"), ElementsAre(server::GetRuler(game(), id).name));
  EXPECT_FALSE(hands::The("Log0").FindChild("water_icon")->shown());
  Tap("close", "OceanTrade/ShippingLogWin");

  while (!server::MayLoadShipOf(game(), id)) Skip(600);  // until the friend's next voyage
  Tap("log_btn");
  Tap("water_icon", "Log0");
  EXPECT_FALSE(Shown("OceanTrade/ShippingLogWin"));
  EXPECT_EQ(InTheWindow(), "port_obj add_goods_btn home_btn");
  EXPECT_EQ(row.FindChild("bg")->alpha(), 1) << "this friend is shown as chosen";

  Tap("home_btn");
  Tap("log_btn");
  engine::SendMessage(kHarbour, "DismissPanel");
  Tap("water_icon", "Log0");
  EXPECT_FALSE(Shown(kHarbour));
}

TEST_F(Shipping, ACardLeadsToAShipThatANewcomerMayNotLoad) {
  game().Get<server::Player>().level = 4;
  game().Get<server::Player>().exp = 0;
  EnterGame();
  for (const uint64_t id : Strangers(20)) {
    if (!server::MayLoadShipOf(game(), id)) continue;
    OpenCard(id);
    engine::SendMessage("CharInfo/PlayerSmpInfoWin", "LoadGoods");
    Settle();
    EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_FRIEND_LIST, 0, 10}),
                                  Wire(GAMECMD_GET_OTHER_WISH_TREE).U64({id}).bytes));
    break;
  }
  sent.clear();
  Tap("add_goods_btn");
  EXPECT_EQ(Told(), "You can load friends' ships from player level 5.");
  EXPECT_THAT(sent, IsEmpty());
  Tap("home_btn");
  Tap("add_goods_btn");
  EXPECT_EQ(Crates(), 1);
}

TEST_F(Shipping, EachStateHasItsView) {
  EnterGame();
  OpenFromDrawer("shipping_dock");
  const struct {
    Own ship;
    const char *window, *pier;
    int crates;
  } own[] = {{{1, 0, 9, 0, 0}, "port_obj add_goods_btn", "ship_obj ship_loading_obj", 6},
             {{1, 1, 4, 0, 0}, "port_obj gem_obj claim_gem_btn", "ship_obj ship_loading_obj", 0},
             {{0, 1, 6, 300, 0}, "port_obj gem_obj claim_gem_btn", "ship_obj ship_trading_obj", 0},
             {{0, 0, 2, 90, 50}, "langhua_anim trade_time_obj", "ship_obj ship_trading_obj", 6},
             {{0, 0, 2, 0, 50}, "port_obj shipping_time_obj", "ship_obj", 2},
             {{2, 2, 2, 0, 0}, "port_obj", "ship_obj", 0}};
  for (const auto& [ship, window, pier, crates] : own) {
    Hear(GAMECMD_GET_WISH_TREE, ship);
    Settle();
    EXPECT_EQ(InTheWindow(), window);
    EXPECT_EQ(AtThePier(), pier) << window;
    EXPECT_EQ(Crates(), crates) << window;
  }
  const struct {
    Other ship;
    const char* window;
    int crates;
  } other[] = {{{7, 1, 1, 3, 0}, "port_obj add_goods_btn home_btn", 3},
               {{7, 0, 1, 6, 9}, "port_obj gem_obj home_btn", 0},
               {{7, 0, 0, 0, 9}, "langhua_anim home_btn", 6},
               {{7, 0, 0, 4, 0}, "port_obj home_btn", 4}};
  for (const auto& [ship, window, crates] : other) {
    Hear(GAMECMD_GET_OTHER_WISH_TREE, ship);
    Settle();
    EXPECT_EQ(InTheWindow(), window);
    EXPECT_EQ(Crates(), crates) << window;
  }
  Hear(GAMECMD_GET_WISH_TREE, own[0].ship);
  Settle();
  EXPECT_EQ(InTheWindow(), own[0].window) << "news of the player's own ship ends a visit";
}

TEST_F(Shipping, CountdownsAskAgainOnceUnlessALaterReplyStopsThem) {
  EnterGame();
  const auto asked_within = [&](double seconds) {
    sent.clear();
    PassAndSettle(seconds);
    return std::ranges::count(SentNumbers(), GAMECMD_GET_WISH_TREE);
  };
  Hear(GAMECMD_GET_WISH_TREE, Own{.nWaterLeftTime5 = 5});
  EXPECT_EQ(asked_within(4), 0);
  EXPECT_EQ(asked_within(5), 1);
  Hear(GAMECMD_GET_WISH_TREE, Own{.nWaterLeftTime5 = 2});
  Hear(GAMECMD_GET_WISH_TREE, Own{.bCanWater1 = 1});
  EXPECT_EQ(asked_within(5), 0);

  OpenFromDrawer("shipping_dock");
  Hear(GAMECMD_GET_WISH_TREE, Own{.nRipeLeftTime4 = 3});
  EXPECT_EQ(TextOf("trade_time_label"), "3s");
  EXPECT_EQ(asked_within(6), 1);
  Hear(GAMECMD_GET_WISH_TREE, Own{.nRipeLeftTime4 = 3});
  Hear(GAMECMD_GET_OTHER_WISH_TREE, Other{});
  EXPECT_EQ(asked_within(6), 0);
}

TEST_F(Shipping, TheEndOfThePauseAfterALoadWaitsForTheEndOfAVisit) {
  EnterGame();
  OpenFromDrawer("shipping_dock");
  Tap("add_goods_btn");
  Tap("item00", kHarbour);
  PassAndSettle(70);
  EXPECT_TRUE(Shown("home_btn"));
  EXPECT_EQ(AtThePier(), "ship_obj");
  Tap("close", kHarbour);
  PassAndSettle(3);
  EXPECT_EQ(AtThePier(), "ship_obj ship_loading_obj");
}

}  // namespace
