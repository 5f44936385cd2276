// Six offers, with new ones every eight hours. They are derived from the time; only what the player
// has bought is saved.
#include "config/find.h"
#include "protocol/store.h"
#include "server/core/dice.h"
#include "server/features/store/store.h"
#include "server/world/bag.h"
#include "server/world/rewards.h"

namespace server {

namespace {

constexpr uint32_t kRoundSeconds = 8 * 60 * 60;

struct TimedStore {
  uint32_t round = 0;
  std::map<uint32_t, uint32_t> bought{};  // in that round, by the goods' id
};

// Each shelf has one of its wares on offer.
struct Shelf {
  struct Ware {
    uint32_t id, price;
  };
  uint32_t type, stock, limit;
  std::array<Ware, 3> wares;
};
constexpr uint32_t kItem = TimedStoreUnit::ts_type_item, kPiece = TimedStoreUnit::ts_type_equip;
constexpr Shelf kShelves[] = {
    {kItem, 20, 2, {{{3004, 190}, {3003, 95}, {3002, 60}}}},
    {kPiece, 5, 1, {{{104, 320}, {204, 320}, {304, 320}}}},
    {kItem, 200, 30, {{{53001, 8}, {53002, 7}, {50000, 10}}}},
    {kItem, 40, 5, {{{1003, 150}, {1002, 28}, {1102, 70}}}},
    {kItem, 60, 0, {{{2024, 42}, {2124, 42}, {2224, 42}}}},
    {kItem, 30, 3, {{{1031, 100}, {1039, 100}, {9002, 85}}}},
};

std::vector<TimedStoreUnit> OffersNow(Game& game) {
  TimedStore& store = game.Get<TimedStore>();
  const uint32_t round = game.Now() / kRoundSeconds, gone = game.Now() % kRoundSeconds;
  if (store.round != round) store = {round};
  Dice dice{round};
  std::vector<TimedStoreUnit> offers;
  for (const Shelf& shelf : kShelves) {
    const auto [id, price] = dice.OneOf(shelf.wares);
    const uint32_t own = Find(store.bought, id);
    const uint32_t by_others = dice.Below(shelf.stock) * gone / kRoundSeconds;
    offers.push_back({.nType1 = shelf.type,
                      .nExcelID2 = id,
                      .nLeftNum3 = shelf.stock - std::min(own + by_others, shelf.stock),
                      .nMaxNum4 = shelf.stock,
                      .nBoughtNum5 = own,
                      .nLimitNum6 = shelf.limit,
                      .nLeftTime7 = kRoundSeconds - gone,
                      .Price8 = price,
                      .Flag9 = offers.size() < 2});
  }
  return offers;
}

void ListOffers(Game& game, const CTS_GAMECMD_GET_TIMED_STORE_T&) {
  const auto offers = OffersNow(game);
  game.Reply(STC_GAMECMD_GET_TIMED_STORE_T{}, offers);
}

void BuyOffer(Game& game, const CTS_GAMECMD_BUY_IN_TIMED_STORE_T& request) {
  using Reply = STC_GAMECMD_BUY_IN_TIMED_STORE_T;
  const uint32_t id = request.nExcelID4, num = request.nNum5;
  const auto offers = OffersNow(game);
  const auto offer = std::ranges::find(offers, id, &TimedStoreUnit::nExcelID2);
  if (offer == offers.end() || num == 0) return game.Reply(Reply{Reply::NOT_IN_STORE});
  if (offer->nType1 != request.nType3) return game.Reply(Reply{Reply::TYPE_ERR});
  if (num > offer->nLeftNum3) return game.Reply(Reply{Reply::LEFT_NUM_NOT_ENOUGH});
  if (offer->nLimitNum6 != 0 && offer->nBoughtNum5 + num > offer->nLimitNum6)
    return game.Reply(Reply{Reply::REACH_BUY_LIMIT});
  const uint32_t price = Times(offer->Price8, num);
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::DIAMOND_NOT_ENOUGH});

  game.Get<TimedStore>().bought[id] += num;
  Reward goods;
  (offer->nType1 == kItem ? goods.items : goods.equipment).push_back({id, num});
  Give(game, goods);
  game.Reply(Reply{.nRst1 = Reply::RST_OK,
                   .nDiamond2 = price,
                   .nType3 = offer->nType1,
                   .nExcelID4 = id,
                   .nNum5 = num});
}

}  // namespace

void AddTimedStore(Game& game) {
  game.Keep<TimedStore>("timed_store");
  game.On(ListOffers);
  game.On(BuyOffer);
}

}  // namespace server
