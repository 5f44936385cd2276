// The bytes of buying and using items, and what each reply does.
#include "army/soldier_manager.h"
#include "config/tables/store_tables.h"
#include "game/items/with_bag.h"
#include "protocol/items.h"
#include "protocol/use_item.h"
#include "server/world/mail.h"
#include "social/mail/message_manager.h"
#include "store/recharge_win.h"

namespace {

class ItemWire : public WithBag {
 protected:
  // The first request that `act` sends, or nothing.
  Bytes Sends(const std::function<void(ItemsManager&)>& act) {
    sent.clear();
    act(ItemsManager::instance());
    Settle();
    Told();
    return sent.empty() ? Bytes{} : sent.front();
  }
};

TEST_F(ItemWire, EachKindOfItemHasItsRequest) {
  EnterGame();
  const struct {
    uint32_t item;
    int64_t number;
    std::vector<int> behind;  // the fields after the item's id: the count, the flag
  } cases[] = {{ItemExcelID::PROTECT_8_HOURS, GAMECMD_USE_ITEM_STATUS, {1, 1}},
               {ItemExcelID::ORE_ITEM_10K, GAMECMD_USE_ITEM_RESOURCE, {1, 1}},
               {3001, GAMECMD_USE_ITEM_BOX, {1}},
               {4001, GAMECMD_USE_ITEM_MOVE_RAND, {}},
               {3010, GAMECMD_USE_ITEM_BOX_RAND, {1}},
               {3011, GAMECMD_USE_ITEM_ARMY, {1}},
               {9001, GAMECMD_USE_ITEM_EXP, {1, 1}}};
  for (const auto& [item, number, behind] : cases) {
    Bytes bytes = Wire(number).U32({item, 1}).U8({1}).bytes;
    bytes.resize(behind.empty() ? 9 : 12 + behind.size());
    EXPECT_EQ(Sends([&](auto& items) { items.UseItem(PelmCmn::GetItemInfo(item), true); }), bytes);
  }
  for (const uint32_t idle : {1001, 8000}) {
    EXPECT_THAT(Sends([&](auto& items) { items.UseItem(PelmCmn::GetItemInfo(idle), false); }),
                IsEmpty());
  }
  EXPECT_EQ(Sends([](auto& items) { items.AddEnergy(1, true); }),
            Wire(GAMECMD_USE_ITEM_ENERGY).U32({ItemExcelID::ADD_ENERGY, 1}).U8({1}).bytes);
  EXPECT_EQ(Sends([](auto& items) { items.UseChangeHeadItem(3); }),
            Wire(GAMECMD_CHANGE_HEAD_ID).U32({ItemExcelID::MODIFY_HEAD_ICON, 3}).U8({0}).bytes);
  EXPECT_EQ(Sends([](auto& items) { items.BuyItem(ItemExcelID::MEDAL, 3); }),
            Asked({GAMECMD_BUY_ITEM, ItemExcelID::MEDAL, 3}));
  EXPECT_EQ(Sends([](auto& items) {
              items.UseLocateMoveItem(ItemExcelID::LOCATE_MOVE_CITY, UINT32_MAX, 7, false);
            }),
            Wire(GAMECMD_USE_ITEM_MOVE).U32({ItemExcelID::LOCATE_MOVE_CITY, -1, 7}).U8({0}).bytes);
  Bytes rename = Wire(GAMECMD_CHANGE_NAME).U32({2}).U8({'A'}).bytes;
  rename.resize(41);
  EXPECT_EQ(Sends([](auto& items) { items.UseModifyNameItem(2, "A"); }), rename);
}

TEST_F(ItemWire, RefusalsAreReportedAndCostNothing) {
  using namespace MB_TEXT;
  EnterGame();
  const struct {
    uint32_t number;
    int32_t code, tip;  // tip 0: nothing is said
  } cases[] = {
      {GAMECMD_BUY_ITEM, -10, DIAMOND_NOT_ENOUGH},
      {GAMECMD_BUY_ITEM, -20, 0},
      {GAMECMD_USE_ITEM_STATUS, -20, DIAMOND_NOT_ENOUGH},
      {GAMECMD_USE_ITEM_STATUS, -10, 0},
      {GAMECMD_USE_ITEM_RESOURCE, -20, DIAMOND_NOT_ENOUGH},
      {GAMECMD_USE_ITEM_BOX, -20, 0},
      {GAMECMD_USE_ITEM_BOX_RAND, -12, 0},
      {GAMECMD_USE_ITEM_ARMY, -11, 0},
      {GAMECMD_USE_ITEM_EXP, -20, 0},
      {GAMECMD_USE_ITEM_ENERGY, -20, DIAMOND_NOT_ENOUGH},
      {GAMECMD_USE_ITEM_MOVE, -3, THIS_POS_NOT_MOVE},
      {GAMECMD_USE_ITEM_MOVE, -99, NOT_MIGRATE_UNDER_SIEGE},
      {GAMECMD_USE_ITEM_MOVE_RAND, -3, 0},
      {GAMECMD_USE_ITEM_MOVE_RAND, -99, NOT_MIGRATE_UNDER_SIEGE},
      {GAMECMD_CHANGE_NAME, -10, CHAR_NAME_DUPLICATE},
      {GAMECMD_CHANGE_NAME, -20, ONLY_CHIEF_MODIY_NAME},
      {GAMECMD_CHANGE_NAME, -21, GUILD_NAME_DUPLICATE},
      {GAMECMD_CHANGE_NAME, -1000, BAD_CHAR},
      {GAMECMD_CHANGE_NAME, -2, 0},
      {GAMECMD_CHANGE_HEAD_ID, -11, CAN_NOT_SAME_RULER},
      {GAMECMD_CHANGE_HEAD_ID, -20, FAILED_SELECT_RULER},
      {GAMECMD_EQUIP_EQUIPMENT, -1, 0},
      {GAMECMD_FUSE_EQUIPMENT, -5, 0},
  };
  for (const auto& [number, code, tip] : cases) {
    SCOPED_TRACE(testing::Message() << number << " " << code);
    ItemsManager::instance().ItemMap = {{7, {7, 7}}};
    Wire refusal = Wire(number).U32({code});
    for (int i = 0; i < 20; ++i) refusal.U32({7});
    Hear(refusal);
    // A siege, -99, has a warning of its own.
    const char* const label = code == -99 ? "content_text" : "pop_text";
    EXPECT_EQ(tip ? TextOf(label) : Told(), tip ? Tip(tip) : "");
    if (Object* text = engine::Find(label)) text->CallAbove("DismissPanel");
    engine::SendMessage(RechargeWinApple::kPath, "DismissPanel");
    Settle();
    EXPECT_EQ(Have(7), 7u);
    EXPECT_EQ(player_online_info.Diamond, 1000u);
  }
}

TEST_F(ItemWire, DiamondsAreSpentAsTheFlagOfEachReplySays) {
  bag().items = {{ItemExcelID::ORE_ITEM_10K, 5},
                 {9001, 5},
                 {ItemExcelID::LOCATE_MOVE_CITY, 5},
                 {ItemExcelID::MODIFY_HEAD_ICON, 5}};
  EnterGame();
  Hear(GAMECMD_USE_ITEM_RESOURCE,
       STC_GAMECMD_USE_ITEM_RESOURCE_T{
           .nExcelID2 = ItemExcelID::ORE_ITEM_10K, .nNum3 = 2, .nDiamond5 = 50});
  EXPECT_EQ(Told(), Tip(MB_TEXT::USE_ITEM_OK, "Iron 10K"));
  EXPECT_EQ(Have(ItemExcelID::ORE_ITEM_10K), 3u);
  EXPECT_EQ(player_online_info.Diamond, 950u);

  Hear(GAMECMD_USE_ITEM_EXP,
       STC_GAMECMD_USE_ITEM_EXP_T{.nExcelID2 = 9001, .nNum3 = 1, .bBuyFirst4 = 2, .nDiamond5 = 50});
  Hear(GAMECMD_CHANGE_HEAD_ID,
       STC_GAMECMD_CHANGE_HEAD_ID_T{.nExcelID2 = ItemExcelID::MODIFY_HEAD_ICON,
                                    .bBuyFirst3 = 1,
                                    .nDiamond4 = 50,
                                    .nHeadID5 = 3});
  Hear(
      GAMECMD_USE_ITEM_MOVE,
      STC_GAMECMD_USE_ITEM_MOVE_T{
          .nExcelID2 = ItemExcelID::LOCATE_MOVE_CITY, .nPosX3 = 11, .nPosY4 = 12, .nDiamond6 = 50});
  EXPECT_EQ(Told(), Tip(MB_TEXT::LOCATE_MOVE_OK, 11, 12));
  EXPECT_EQ(player_online_info.Diamond, 950u);
  EXPECT_THAT((std::array{Have(9001), Have(ItemExcelID::MODIFY_HEAD_ICON),
                          Have(ItemExcelID::LOCATE_MOVE_CITY)}),
              ElementsAre(4, 4, 4));

  Hear(GAMECMD_USE_ITEM_EXP,
       STC_GAMECMD_USE_ITEM_EXP_T{.nExcelID2 = 9001, .nNum3 = 1, .bBuyFirst4 = 1, .nDiamond5 = 50});
  Hear(GAMECMD_USE_ITEM_MOVE,
       STC_GAMECMD_USE_ITEM_MOVE_T{.nExcelID2 = ItemExcelID::LOCATE_MOVE_CITY,
                                   .nPosX3 = 21,
                                   .nPosY4 = 22,
                                   .bBuyFirst5 = 1,
                                   .nDiamond6 = 50});
  EXPECT_EQ(player_online_info.Diamond, 850u);
  EXPECT_EQ(Have(ItemExcelID::LOCATE_MOVE_CITY), 4u);
  EXPECT_EQ(player_online_info.PosY, 22u);

  Told();
  Hear(Wire(GAMECMD_USE_ITEM_MOVE_RAND).U32({0, ItemExcelID::LOCATE_MOVE_CITY, 31, 32}));
  hands::Pass(3);
  EXPECT_EQ(Told(), Tip(MB_TEXT::RANDOM_MOVE_OK, 31, 32)) << "it waits for a tap";
}

TEST_F(ItemWire, TheStockIsReplacedOnlyByACompleteList) {
  bag().items = {{ItemExcelID::MEDAL, 5}};
  server::PutPiece(server.game(), 101);
  EnterGame();
  Hear(Wire(GAMECMD_GET_ITEM).U32({-1, 1, 2021, 3}));
  EXPECT_THROW(Hear(Wire(GAMECMD_GET_ITEM).U32({0, 2, 2021, 3})), std::runtime_error);
  EXPECT_THROW(Hear(Wire(GAMECMD_GET_EQUIPMENT).U32({0, -1})), std::runtime_error);
  EXPECT_EQ(Have(ItemExcelID::MEDAL), 5u);
  EXPECT_EQ(ItemsManager::instance().GetEquipNum(101), 1u);

  Hear(Wire(GAMECMD_GET_ITEM).U32({0, 2, 2021, 3, 2021, 4}));
  EXPECT_THAT((std::array{Have(ItemExcelID::MEDAL), Have(ItemExcelID::ORE_ITEM_10K)}),
              ElementsAre(0, 7));
  Hear(Wire(GAMECMD_NEW_ITEM).U32({2, 2021, -1, 8000, 2}));
  EXPECT_THAT((std::array{Have(ItemExcelID::MEDAL), Have(ItemExcelID::ORE_ITEM_10K)}),
              ElementsAre(2, UINT32_MAX));
  Hear(Wire(GAMECMD_NEW_ITEM).U32({1, 1001, 0}));
  EXPECT_TRUE(ItemsManager::instance().ItemMap.contains(1001)) << "an empty stack is a stack too";

  Hear(Wire(GAMECMD_GET_EQUIPMENT).U32({0, 1, 9, 1, 205, 2, 30}));
  Hear(Wire(GAMECMD_NEW_EQUIPMENT).U32({1, 10, 0, 205, 1, 0}));
  EXPECT_EQ(ItemsManager::instance().GetEquipNum(101), 0u);
  EXPECT_EQ(ItemsManager::instance().GetEquipNum(205), 2u);
  EXPECT_EQ(ItemsManager::instance().GetEquip(0x100000009).nExp4, 30u);
}

TEST_F(ItemWire, EnoughDrawPointsMakeTheLotteryCall) {
  EnterGame();
  const Tween* const call = engine::Root().FindChild("DrawBtn")->Get<Tween>();
  ASSERT_TRUE(call);
  ItemsManager::instance().AddItem(ItemExcelID::DRAW_POINT,
                                   PelmCmn::GetLotteryInfo(1).DrawPointNum - 1);
  EXPECT_FALSE(call->running());
  ItemsManager::instance().AddItem(ItemExcelID::DRAW_POINT, 1);
  EXPECT_TRUE(call->running());
  Pretend();
}

TEST_F(ItemWire, TheServerUsesAsManyItemsAsRequested) {
  bag().items = {
      {ItemExcelID::ORE_ITEM_10K, 2}, {3010, 50}, {3011, 2}, {ItemExcelID::ADD_ENERGY, 3}};
  EnterGame();
  ItemsManager& items = ItemsManager::instance();
  items.UseResourceItem(ItemExcelID::ORE_ITEM_10K, 3, false);
  Settle();
  EXPECT_EQ(Have(ItemExcelID::ORE_ITEM_10K), 2u) << "too few";
  items.UseResourceItem(ItemExcelID::ORE_ITEM_10K, 3, true);
  Settle();
  EXPECT_EQ(player_online_info.Iron, 130000u);
  EXPECT_EQ(player_online_info.Diamond, 995u) << "only the third is bought";

  const uint32_t tanks = SoldierManager::instance().GetMySoldierInfo(1, 1).nNum3;
  const uint32_t energy = player_online_info.Energy;
  items.UseArmyChestItem(3011, 2);
  items.AddEnergy(3, false);
  items.UseRandomChestItem(3010, 50);
  Settle();
  EXPECT_EQ(SoldierManager::instance().GetMySoldierInfo(1, 1).nNum3, tanks + 200);
  EXPECT_EQ(player_online_info.Energy, energy + 15);
  EXPECT_EQ(Have(ItemExcelID::MEDAL), 100u);
  EXPECT_EQ(
      Have(ItemExcelID::DRAW_POINT) / 5 + Have(1002) + Have(53002) / 3 + items.GetEquipNum(205),
      50u);
  EXPECT_GT(Have(ItemExcelID::DRAW_POINT), 0u);
  EXPECT_GT(Have(1002), 0u);
}

TEST_F(ItemWire, ChestsOpenedOneByOneShareALetterUntilItIsRead) {
  bag().items[3010] = 3;
  EnterGame();
  auto& mails = server.game().Get<server::Mailbox>().mails;
  const size_t before = mails.size();
  const auto open = [&] {
    ItemsManager::instance().UseRandomChestItem(3010, 1);
    Settle();
    return DataConvert::BytesToStr(mails.rbegin()->second.unit.szExtData16);
  };
  EXPECT_THAT(open(), testing::HasSubstr("*2*8000"));
  EXPECT_THAT(open(), testing::HasSubstr("*4*8000"));
  EXPECT_EQ(mails.size(), before + 1);
  MessageManager::instance().ReadMail(mails.rbegin()->first);
  Settle();
  EXPECT_THAT(open(), testing::HasSubstr("*2*8000"));
  EXPECT_EQ(mails.size(), before + 2);
}

}  // namespace
