// A lottery's nine prizes follow from the number of draws so far, so they stay the same until the
// next draw.
#include "protocol/lottery.h"

#include "protocol/enums.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/store/store.h"
#include "server/world/bag.h"
#include "server/world/deeds.h"
#include "server/world/player.h"

namespace server {

namespace {

struct Lottery {
  std::map<uint32_t, uint32_t> draws{};  // by DrawType
};

// Each box holds one of three things: of `plain` in the free lottery, of `high` in the other.
struct PrizeBox {
  uint32_t percent;
  lottery_type kind;
  std::array<uint32_t, 3> plain, high;
};
constexpr PrizeBox kBoxes[] = {
    {18, lottery_award_item, {2021, 2121, 2221}, {2022, 2122, 2222}},
    {16, lottery_award_item, {1001, 1001, 9001}, {1002, 1002, 8006}},
    {12, lottery_award_item, {2022, 2122, 2322}, {2024, 2124, 2324}},
    {16, lottery_award_item, {53001, 53002, 50000}, {8001, 100001, 50000}},
    {3, lottery_award_equipment, {102, 202, 302}, {104, 304, 404}},
    {14, lottery_award_item, {8000, 8001, 100001}, {1030, 1032, 1038}},
    {9, lottery_award_item, {1020, 1022, 1024}, {3001, 3002, 3010}},
    {7, lottery_award_item, {1002, 1101, 4001}, {1102, 9002, 40001}},
    {5, lottery_award_item, {3001, 3010, 3011}, {1003, 3003, 3004}},
};

bool IsLottery(uint32_t type) {
  return type == DrawType::NORMAL_DRAW || type == DrawType::HIGH_DRAW;
}

std::vector<LotteryUnit> PrizesOf(Game& game, uint32_t type) {
  Dice dice{uint64_t{game.Get<Lottery>().draws[type]} * 2 + type};
  std::vector<LotteryUnit> prizes;
  for (const PrizeBox& box : kBoxes) {
    const uint32_t id = dice.OneOf(type == DrawType::HIGH_DRAW ? box.high : box.plain);
    prizes.push_back({static_cast<uint32_t>(prizes.size() + 1), box.kind, id});
  }
  return prizes;
}

size_t LuckyBox(Game& game) {
  size_t box = 0;
  for (uint32_t thrown = Luck(game).Below(100);
       box + 1 < std::size(kBoxes) && thrown >= kBoxes[box].percent; ++box) {
    thrown -= kBoxes[box].percent;
  }
  return box;
}

void ListPrizes(Game& game, const CTS_GAMECMD_GET_LOTTERY_CONTENT_T& request) {
  using Reply = STC_GAMECMD_GET_LOTTERY_CONTENT_T;
  if (!IsLottery(request.nType3)) return game.Reply(Reply{Reply::REFRESH_AWARD_FAIL});
  game.Reply(Reply{Reply::RST_OK, request.nType3}, PrizesOf(game, request.nType3));
}

void DrawPrize(Game& game, const CTS_GAMECMD_DRAW_LOTTERY_T& request) {
  using Reply = STC_GAMECMD_DRAW_LOTTERY_T;
  const uint32_t type = request.nType3;
  if (!IsLottery(type)) return game.Reply(Reply{Reply::ERR_LOTTERY_TYPE});
  const LotteryMBInfo& price = PelmCmn::GetLotteryInfo(type, GameTables());
  Reply reply;
  std::vector<ItemUnit> paid;
  if (type == DrawType::HIGH_DRAW) {
    if (request.bUseDiamond4 == 0) return game.Reply(Reply{Reply::ONLY_DIAMOND});
    if (!Charge(game, {.diamonds = price.DiamondPrice}))
      return game.Reply(Reply{Reply::DIAMOND_NOT_ENOUGH});
    reply = {.nDiamond6 = price.DiamondPrice, .bUseDiamond7 = 1};
  } else {
    paid = {{ItemExcelID::DRAW_POINT, price.DrawPointNum}};
    if (!TakeItems(game, paid)) return game.Reply(Reply{Reply::ITEM_NOT_ENOUGH});
  }

  const LotteryUnit prize = PrizesOf(game, type)[LuckyBox(game)];
  reply.nAwardChanceType2 = prize.nChanceType1;
  reply.nAwardType3 = prize.nAwardType2;
  reply.nAwardID4 = prize.nAwardID3;
  if (prize.nAwardType2 == lottery_award_equipment)
    reply.nEquipID5 = PutPiece(game, prize.nAwardID3).nEquipID1;
  else
    PutItems(game, {{prize.nAwardID3, 1}});
  ++game.Get<Lottery>().draws[type];
  ReportDeed(game, {.deed = Deed::kDrew, .what = type});
  game.Reply(reply, paid);
}

}  // namespace

void AddLottery(Game& game) {
  game.Keep<Lottery>("lottery");
  game.On(ListPrizes);
  game.On(DrawPrize);
}

}  // namespace server
