// The workshop's three production lines, played by taps and checked byte by byte.
#include "city/building_manager.h"
#include "city/speed_up/accelerate_manager.h"
#include "city/speed_up/accelerate_win.h"
#include "game/items/with_bag.h"
#include "items/buy_items_win.h"
#include "items/items_win.h"
#include "items/workshop/workshop_manager.h"
#include "items/workshop/workshop_win.h"
#include "server/features/city/city.h"
#include "server/world/rewards.h"
#include "shell/windows/shortcuts.h"

namespace {

class InTheWorkshop : public WithBag {
 protected:
  InTheWorkshop() {
    for (auto& [slot, building] : server.game().Get<server::City>().buildings) {
      if (building.type == BuildingSort::WORKSHOP) building.level = 5;
    }
    bag().items = {{ItemExcelID::MEDAL, 30}, {53002, 7}, {ItemExcelID::CRYSTAL, 25}, {1001, 1}};
  }
  static WorkshopManager& workshop() { return WorkshopManager::instance(); }
  void OpenWorkshop() {
    EnterGame();
    Tap("WorkShopObj");
  }
  void Make(const std::string& tab, const std::string& row, uint32_t count) {
    Tap(tab + "_tab", WorkshopWin::kPath);
    Tap(row, tab + "_grid");
    The("num_chooser").Get<CountChooser>()->Set(count);
    Tap("make_btn");
  }
  void StopOrder(const std::string& row, int32_t question) {
    Tap(*The(row, "making_grid").FindChild("cancel_btn"));
    EXPECT_EQ(TextOf("Text1"), Tip(question));
    Tap("Button1");
  }
  static std::vector<std::string> Orders(const char* label) {
    return Column(The("making_grid"), label);
  }
  static std::string Bubble() {
    Object& bubble = *BuildingManager::instance().WorkShopObj->produce_obj;
    return bubble.shown() ? bubble.Child<Sprite>("Icon")->art() : "";
  }
};

TEST_F(InTheWorkshop, EquipmentIsOrderedSpedUpAndComesIntoTheBag) {
  OpenWorkshop();
  Tap("equip_tab");
  Tap("item03", "equip_grid");
  Tap("item01", "equip_root");
  Tap("make_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::MAKE_ITEM_NUM_IS_NULL));
  hands::Type("field", "999");
  EXPECT_EQ(TextOf("field"), "1") << "chips for one";
  EXPECT_EQ(TextOf("make_time_label"), "23m4s");
  sent.clear();
  Tap("make_btn");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_MAKE_EQUIPMENT, 204, 1}));
  EXPECT_EQ(workshop().MakingEquipsEvent.total, 23u * 60 + 4);
  EXPECT_THAT((std::array{Have(ItemExcelID::MEDAL), Have(53002), player_online_info.Iron,
                          player_online_info.Oil}),
              ElementsAre(16, 2, 87000, 100000));
  EXPECT_EQ(Bubble(), "equip_radar_2");

  Make("equip", "item00", 1);
  EXPECT_EQ(Told(), Tip(MB_TEXT::EQUIP_ONLY_ONE_QUEUE));
  Tap("back_btn");
  Tap("making_tab");
  Tap("speedup_btn");
  Tap("use_btn", AccelerateWin::kPath);
  EXPECT_NEAR(workshop().MakingEquipsEvent.end - now(), 484, 8);
  Tap("instant_btn", AccelerateWin::kPath);
  if (IsOpen("Button1")) Tap("Button1");
  EXPECT_EQ(Told(), Tip(MB_TEXT::MAKE_ITEM_OK, "Steel radar"));
  EXPECT_EQ(ItemsManager::instance().GetEquipNum(204), 1u);
  EXPECT_TRUE(IsOpen("no_orders_obj"));
  EXPECT_EQ(Bubble(), "");
}

TEST_F(InTheWorkshop, WhatWasMissingCanBeUsedOnceItHasCome) {
  bag().items.erase(53002);
  OpenWorkshop();
  Tap("equip_tab");
  Tap("item03", "equip_grid");
  Tap("item01", "equip_root");
  EXPECT_FALSE(The("make_btn").Get<Button>()->enabled());
  EXPECT_EQ(The("slider").Get<Slider>()->value(), 1) << "this one piece is all that it shows";
  server::Give(server.game(), {.items = {{53002, 1207}}});
  Settle();
  EXPECT_EQ(Column(The("material_root"), "now_label"), (std::vector<std::string>{"1207"}));
  Tap("make_btn");
  EXPECT_EQ(Have(53002), 1202u);
  Tap("equip_tab");
  Tap("item03", "equip_grid");
  Skip(3600);
  EXPECT_EQ(Column(The("equip_root"), "own_label").at(1), "On hand 1");
}

TEST_F(InTheWorkshop, EquipmentThatIsStoppedNeverComes) {
  OpenWorkshop();
  workshop().ReqMakeEquip(204, 1);
  Settle();
  Tap("making_tab");
  StopOrder("item00", 47);
  EXPECT_TRUE(IsOpen("no_orders_obj"));
  Skip(3600);
  EXPECT_EQ(ItemsManager::instance().GetEquipNum(204), 0u);
}

TEST_F(InTheWorkshop, SeveralSpeedUpsAtOnceAllCount) {
  bag().items = {{ItemExcelID::CRYSTAL, 10000}, {1001, 3}};
  EnterGame();
  workshop().ReqMakeGem(1000);
  Settle();
  const WorkshopOrder before = workshop().MakingGemEvent;
  AccelerateManager::instance().AccUseItem(before.event, 22, 1001, 3, false);
  Settle();
  EXPECT_EQ(workshop().MakingGemEvent.end, before.end - 2700);
  EXPECT_EQ(Have(1001), 0u);
  LogInAgain();
  EXPECT_NEAR(workshop().MakingGemEvent.end, before.end - 2700, 2);
}

TEST_F(InTheWorkshop, WhatCannotBeMadeSaysWhy) {
  bag().items = {{ItemExcelID::MEDAL, 30}, {53002, 8}, {53001, 2}};
  OpenWorkshop();
  Tap("equip_tab");
  EXPECT_EQ(Column(The("equip_grid"), "equip_desc").size(), 8u);
  EXPECT_EQ(Column(The("equip_grid"), "equip_desc").at(2), "1.5-star equipment");
  EXPECT_EQ(Column(The("equip_grid"), "props_desc").at(4), Tip(MB_TEXT::WORK_SHOP_LEVEL_LIMIT, 6));
  Tap("item04", "equip_grid");
  EXPECT_FALSE(Enabled("make_btn"));
  EXPECT_EQ(TextOf("level_limit_label"), Tip(MB_TEXT::WORK_SHOP_LEVEL_LIMIT, 6));
  Tap("back_btn");
  Tap("props_tab");
  Tap("item00", "props_grid");
  EXPECT_FALSE(Enabled("make_btn"));
  EXPECT_EQ(TextOf("field"), "1");
  EXPECT_EQ(TextOf("need_label", "crystal_obj"), "10");
  Tap("back_btn");
  Tap("item01", "props_grid");
  EXPECT_TRUE(Enabled("make_btn"));
}

TEST_F(InTheWorkshop, WaitingOrdersTakeTheirTurnsEvenAcrossARestart) {
  server.game().Get<server::Player>().vip = 4;
  OpenWorkshop();
  for (const uint32_t count : {1, 2, 3, 4, 5}) Make("props", "item01", count);
  EXPECT_THAT(Orders("make_num_label"), ElementsAre("1", "2", "3", "4", "5"));
  EXPECT_EQ(Orders("make_time_label").at(2), Tip(MB_TEXT::WAITING));
  EXPECT_FALSE(IsOpen("speedup_btn"));
  EXPECT_EQ(Bubble(), "item_speed_1");
  Make("props", "item01", 1);
  EXPECT_EQ(TextOf("pop_text", LackVipWin::kPath), Tip(MB_TEXT::MAKE_QUEUE_FULL));
  Tap("close", LackVipWin::kPath);

  Skip(60);
  EXPECT_EQ(Told(), Tip(MB_TEXT::MAKE_ITEM_OK, "Quick hands"));
  EXPECT_TRUE(IsOpen("make_btn")) << "the order in hand stays";
  Tap("back_btn");
  Tap("making_tab");
  EXPECT_EQ(Have(1001), 2u);
  StopOrder("item03", 48);
  EXPECT_EQ(Have(ItemExcelID::MEDAL), 20u) << "what has not begun is paid back";
  StopOrder("item00", 47);
  EXPECT_THAT(Orders("make_num_label"), ElementsAre("3", "4"));
  EXPECT_THAT(workshop().MakingWaitPropsMap, IsEmpty());

  Make("props", "item01", 6);
  RestartAfter(200);
  EXPECT_EQ(Have(1001), 5u);
  EXPECT_EQ(workshop().MakingPropsMap.size(), 2u);
  RestartAfter(400);
  EXPECT_EQ(Have(1001), 15u);
}

TEST_F(InTheWorkshop, CrystalsFromTheBagBecomeDiamonds) {
  bag().items = {{ItemExcelID::CRYSTAL, 45}};
  EnterGame();
  Tap("bag_dock");
  Tap("use_btn");
  Tap("item00", "props_grid");
  hands::Type("field", "2");
  Tap("make_btn");
  EXPECT_EQ(Bubble(), "diamond_icon");
  Make("props", "item00", 1);
  EXPECT_EQ(Told(), Tip(MB_TEXT::GEM_CRAFT_ONE_QUEUE));
  Skip(20);
  EXPECT_EQ(Told(), Tip(MB_TEXT::MAKE_ITEM_OK, "Diamonds"));
  EXPECT_EQ(TextOf("diamond_label", WorkshopWin::kPath), "1002");
  Tap("make_btn");
  StopOrder("item00", 378);
  Skip(20);
  EXPECT_EQ(player_online_info.Diamond, 1002u);
  EXPECT_EQ(Have(ItemExcelID::CRYSTAL), 15u);
}

TEST_F(InTheWorkshop, MaterialsLeadHereAndTheHelpBackToTheShop) {
  bag().items = {{53002, 1}};
  EnterGame();
  Tap("bag_dock");
  Tap("use_btn");
  Tap(*The(WorkshopWin::kPath).FindChild("equip_grid")->FindChild("item00"));
  Tap("help_btn");
  Tap("shop_btn");
  Tap("buy_btn", ItemsWin::kPath);
  EXPECT_EQ(TextOf("title_label", BuyEquipMaterialWin::kPath), "Medal");
}

TEST_F(InTheWorkshop, OrdersAreReadAtTheirOffsets) {
  EnterGame();
  Hear(Wire(GAMECMD_GET_MAKE_ITEM_QUEUE)
           .U32({0, 1, 2, /**/ 12, 0, 1001, 3, 300, 900, /**/ 3, 1002, 4, /**/ 1, 2022, 5}));
  Hear(Wire(GAMECMD_GET_MAKE_EQUIPMENT_QUEUE).U32({0, 20, 0, 101, 2, 50, 60}));
  Hear(Wire(GAMECMD_GET_MAKE_DIAMOND_QUEUE).U32({0, 21, 0, 6, 70, 80}));
  EXPECT_NEAR(workshop().MakingPropsMap.at(12).end - now(), 300, 3);
  EXPECT_EQ(workshop().MakingPropsMap.at(12).total, 900u);
  EXPECT_NEAR(workshop().MakingGemEvent.end - now(), 70, 3);
  WorkshopWin::OpenAt(WorkshopWin::MAKING_TAB);
  Settle();
  EXPECT_THAT(Orders("make_num_label"), ElementsAre("2", "6", "3", "5", "4"));
  EXPECT_EQ(Bubble(), "equip_awacs_1");

  EXPECT_THROW(
      Hear(Wire(GAMECMD_MAKE_ITEM).U32({0, 1001, 1, 30, 0, 0, 60, 0, 0, 0, 0, 2, 8000, 1})),
      std::runtime_error);
  EXPECT_EQ(workshop().MakingPropsMap.size() + workshop().MakingWaitPropsMap.size(), 3u);

  Hear(Wire(GAMECMD_CANCEL_TE_MAKE_ITEM).U32({0, 12, 0, /**/ 13, 0, 1, 77, 2022, 5}));
  EXPECT_EQ(workshop().MakingPropsMap.at(13).total, 77u);
  Hear(Wire(GAMECMD_TE_MAKE_ITEM).U32({13, 0, 2022, 5, /**/ 3, 1002, 4, 0, 0, 88}));
  EXPECT_EQ(Have(ItemExcelID::ORE_ITEM_30K), 5u);
  EXPECT_THAT(workshop().MakingPropsMap, IsEmpty()) << "no event, no successor";
  Hear(Wire(GAMECMD_TE_MAKE_ITEM).U32({99, 0, 2022, 1, /**/ 3, 1002, 4, 14, 0, 88}));
  EXPECT_EQ(workshop().MakingPropsMap.at(14).total, 88u);

  Hear(Wire(GAMECMD_TE_MAKE_EQUIPMENT).U32({20, 0, 101, 2}));
  EXPECT_EQ(Bubble(), "diamond_icon");
  Hear(Wire(GAMECMD_TE_MAKE_DIAMOND).U32({21, 0, 6}));
  EXPECT_EQ(Bubble(), "item_speed_2");
  EXPECT_EQ(player_online_info.Diamond, 1000u);

  Hear(Wire(GAMECMD_GET_MAKE_EQUIPMENT_QUEUE).U32({0, 20, 0, 101, 2, 50, 60}));
  EXPECT_EQ(Bubble(), "equip_awacs_1");
  Hear(Wire(GAMECMD_GET_MAKE_EQUIPMENT_QUEUE).U32({-1}));
  EXPECT_EQ(workshop().MakingEquipsEvent.event, 0u);
  EXPECT_EQ(Bubble(), "equip_awacs_1") << "until the next order";

  for (const Wire& senseless : {Wire(GAMECMD_GET_MAKE_ITEM_QUEUE).U32({0, 0, 0, 7}),
                                Wire(GAMECMD_GET_MAKE_ITEM_QUEUE).U32({0, 1, 0})}) {
    Hear(Wire(GAMECMD_GET_MAKE_ITEM_QUEUE)
             .U32({0, 1, 1, /**/ 12, 0, 1001, 3, 300, 900, /**/ 3, 1002, 4}));
    EXPECT_EQ(Bubble(), "item_speed_1");
    EXPECT_THROW(Hear(senseless), std::runtime_error);
    EXPECT_TRUE(workshop().MakingPropsMap.empty() && workshop().MakingWaitPropsMap.empty());
    EXPECT_EQ(Bubble(), "");
  }
}

TEST_F(InTheWorkshop, OrdersAreListedFromTheStartAfterWhatThePlayerDoes) {
  EnterGame();
  Wire orders = Wire(GAMECMD_GET_MAKE_ITEM_QUEUE).U32({0, 1, 12, /**/ 30, 0, 1001, 1, 300, 900});
  for (int id = 1; id <= 12; ++id) orders.U32({id, 1001, 1});
  Hear(orders);
  Hear(Wire(GAMECMD_GET_MAKE_DIAMOND_QUEUE).U32({0, 21, 0, 6, 70, 80}));
  WorkshopWin::OpenAt(WorkshopWin::MAKING_TAB);
  Settle();
  Scroll& list = *The("making_panel").Get<Scroll>();
  const auto place_after = [&](const std::function<void()>& act) {
    list.SetValue(1);
    act();
    Settle();
    return list.value();
  };
  EXPECT_EQ(place_after([&] {
              Hear(Wire(GAMECMD_TE_MAKE_ITEM).U32({30, 0, 1001, 1, 0, 0, 0, 0, 0, 0}));
            }),
            1);
  EXPECT_EQ(place_after([&] { Hear(Wire(GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE).U32({0, 12})); }), 0);
  EXPECT_EQ(place_after([&] {
              Hear(Wire(GAMECMD_CANCEL_TE_MAKE_ITEM).U32({0, 30, 0, 0, 0, 0, 0, 0, 0}));
            }),
            0);
  EXPECT_EQ(place_after([&] { workshop().AccGemCDRst(10); }), 0);
  EXPECT_EQ(place_after([&] { Tap("props_tab"), Tap("making_tab"); }), 0);
}

}  // namespace
