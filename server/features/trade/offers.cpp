// The open market: the player's offers and the other rulers'.
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/trade/trade.h"

namespace server {

namespace {

constexpr uint32_t kOthersOffers = 24;
constexpr float kFairRate = 1;  // nobody takes an offer that gives less for what it wants
constexpr uint32_t kSecondsToTakeOffer = 60;

struct OfferSeen {
  uint64_t id = 0;
};
struct OfferLapses {
  uint64_t id = 0;
};

// Replaces the others' offers after an hour, mostly in amounts that the player's market can carry.
void RenewOffers(Game& game) {
  Market& market = game.Get<Market>();
  if (!ClearForNewDeals(game, market.offers)) return;
  const MarketInfo& own = OwnMarket(game);
  const uint32_t most_thousands = std::max(LoadOf(own.CaravanNum, own) / 1000, 10u) * 11 / 10;
  const std::vector<const Ruler*> others = Others(game);
  Dice dice{market.last_id};
  for (uint32_t made = 0, tries = 0; made < kOthersOffers && tries < 500; ++tries) {
    const Cargo wanted{dice.Between(1, 4), dice.Between(3, most_thousands) * 1000};
    const Cargo offered{dice.Between(1, 4),
                        WholeThousands(wanted.amount / 100 * dice.Between(75, 130))};
    const Ruler& seller = *dice.OneOf(others);
    if (offered.type == wanted.type || !Owns(seller, offered)) continue;
    market.offers.deals.push_back({++market.last_id, seller.id, offered, wanted});
    ++made;
  }
}

void BrowseOffers(Game& game, const CTS_GAMECMD_MARKET_RESOURCE_BROWSE_T& request) {
  RenewOffers(game);
  std::vector<Deal> deals = game.Get<Market>().offers.deals;
  std::erase_if(deals, [&](const Deal& deal) {
    return (request.nOfferResType3 != 0 && deal.offered.type != request.nOfferResType3) ||
           (request.nRequireResType4 != 0 && deal.wanted.type != request.nRequireResType4) ||
           (request.bSelf7 == 1 && deal.owner != kPlayerId);
  });
  std::vector<MarketResourceDeal_Browse> rows;
  for (const Deal& deal : PageOf(deals, request.nPage5, request.nPageSize6)) {
    rows.push_back({.nEventID1 = deal.id,
                    .nAccountID2 = deal.owner,
                    .nToolNum3 = CaravansFor(deal.offered.amount, OwnMarket(game)),
                    .nResType4 = deal.offered.type,
                    .nResNum5 = deal.offered.amount,
                    .nRequireResType6 = deal.wanted.type,
                    .nRequireResNum7 = deal.wanted.amount,
                    .fBenefit8 = ExchangeRate(deal.offered.amount, deal.wanted.amount),
                    .nTradeTime9 = JourneySeconds(game)});
  }
  game.Reply(
      STC_GAMECMD_MARKET_RESOURCE_BROWSE_T{.nLeftToolNum2 = FreeCaravans(game),
                                           .nTotalNum3 = static_cast<uint32_t>(deals.size())},
      rows);
}

void MakeOffer(Game& game, const CTS_GAMECMD_MARKET_RESOURCE_ADD_DEAL_T& request) {
  using Reply = STC_GAMECMD_MARKET_RESOURCE_ADD_DEAL_T;
  const MarketConfig& config = GameTables().MarketConfig_Cfg;
  const Cargo offered{request.nResType3, request.nResNum4};
  const Cargo wanted{request.nRequireResType5, request.nRequireResNum6};
  const AmountRange allowed = WantedRange(offered.amount, config);
  if (!IsTraded(offered.type)) return game.Reply(Reply{Reply::RES_TYPE_ERR});
  if (!IsTraded(wanted.type)) return game.Reply(Reply{Reply::REQUIRE_RES_TYPE_ERR});
  if (offered.type == wanted.type) return game.Reply(Reply{Reply::RES_SAME_TYPE});
  if (allowed.empty() || wanted.amount < allowed.least || wanted.amount > allowed.most) {
    return game.Reply(Reply{Reply::BENEFIT_ERR});
  }
  if (offered.amount > LoadOf(FreeCaravans(game), OwnMarket(game))) {
    return game.Reply(Reply{Reply::TOOL_NOT_ENOUGH});
  }
  if (!Charge(game, GoodsIn(offered))) return game.Reply(Reply{Reply::DEL_RES_FAIL});

  Market& market = game.Get<Market>();
  const Deal deal{++market.last_id, kPlayerId, offered, wanted,
                  CaravansFor(offered.amount, OwnMarket(game))};
  market.offers.deals.insert(market.offers.deals.begin(), deal);
  game.At(game.Now() + kSecondsToTakeOffer, OfferSeen{deal.id});
  game.At(game.Now() + config.SysCancelTime, OfferLapses{deal.id});
  game.Reply(Reply{});
}

bool ReturnOffer(Game& game, uint64_t id) {
  const auto deal = WithdrawOwnDeal(game.Get<Market>().offers, id);
  if (deal) Grant(game, GoodsIn(deal->offered));
  return deal.has_value();
}

void CancelOffer(Game& game, const CTS_GAMECMD_MARKET_RESOURCE_CANCEL_DEAL_T& request) {
  using Reply = STC_GAMECMD_MARKET_RESOURCE_CANCEL_DEAL_T;
  const uint64_t id = request.nEventID3;
  game.Reply(Reply{ReturnOffer(game, id) ? Reply::RST_OK : Reply::DEAL_NOT_EXISTS, id});
}

void LetOfferLapse(Game& game, const OfferLapses& event) {
  if (!ReturnOffer(game, event.id)) return;
  game.Push(GAMECMD_MARKET_RESOURCE_SYSTEM_CANCEL_DEAL,
            STC_GAMECMD_MARKET_RESOURCE_SYSTEM_CANCEL_DEAL_T{event.id});
}

void TakeOthersOffer(Game& game, const CTS_GAMECMD_MARKET_RESOURCE_TRADE_T& request) {
  game.Reply(AcceptDeal<STC_GAMECMD_MARKET_RESOURCE_TRADE_T>(game, game.Get<Market>().offers,
                                                             request.nEventID3));
}

void TakeFairOffer(Game& game, const OfferSeen& event) {
  DealBoard& offers = game.Get<Market>().offers;
  const Deal* const open = FindDeal(offers, event.id);
  if (!open || ExchangeRate(open->offered.amount, open->wanted.amount) < kFairRate) return;
  std::vector<const Ruler*> buyers = Others(game);
  std::erase_if(buyers, [&](const Ruler* ruler) { return !Owns(*ruler, open->wanted); });
  if (buyers.empty()) return game.At(game.Now() + kRetrySeconds, event);
  const Deal deal = *WithdrawOwnDeal(offers, event.id);
  BeginExchange(game, Luck(game).OneOf(buyers)->id, deal.offered, deal.wanted, deal.caravans);
  game.Push(GAMECMD_MARKET_RESOURCE_TRADE_NOTIFY,
            STC_GAMECMD_MARKET_RESOURCE_TRADE_NOTIFY_T{deal.id});
}

}  // namespace

void AddMarketOffers(Game& game) {
  game.On(BrowseOffers);
  game.On(MakeOffer);
  game.On(CancelOffer);
  game.On(TakeOthersOffer);
  game.OnTime("offer seen", TakeFairOffer);
  game.OnTime("offer lapses", LetOfferLapse);
}

}  // namespace server
