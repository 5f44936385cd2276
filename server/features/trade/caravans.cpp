// Goods on their way between two cities, and the caravans that carry them.
#include "server/core/tables.h"
#include "server/features/city/city.h"
#include "server/features/trade/trade.h"

namespace server {

namespace {

struct CaravansArrive {
  uint64_t exchange = 0;
};

bool IsGuildGift(const Exchange& exchange) {
  return exchange.sent.type == 0 || exchange.expected.type == 0;
}

// The event ids by which the client knows the two sides' caravans.
uint64_t OwnCaravansEvent(const Exchange& exchange) { return exchange.id * 2; }
uint64_t PartnersCaravansEvent(const Exchange& exchange) { return exchange.id * 2 + 1; }

uint32_t SecondsToGo(Game& game, const Exchange& exchange) {
  return exchange.end - std::min(game.Now(), exchange.end);
}

// The other rulers trade through markets of the same level as the player's.
uint32_t PartnersCaravans(Game& game, const Exchange& exchange) {
  return CaravansFor(exchange.expected.amount, OwnMarket(game));
}

void SendCaravans(Game& game, Exchange& exchange, uint32_t leg) {
  exchange.leg = leg;
  exchange.end = game.Now() + exchange.seconds;
  game.At(exchange.end, CaravansArrive{exchange.id});
}

void ReceiveCaravans(Game& game, const CaravansArrive& event) {
  auto& exchanges = game.Get<Market>().exchanges;
  const auto exchange = std::ranges::find(exchanges, event.exchange, &Exchange::id);
  if (exchange == exchanges.end()) return;
  if (IsGuildGift(*exchange)) {
    game.Push(
        GAMECMD_GUILD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY,
        STC_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY_T{
            exchange->caravans > 0 ? OwnCaravansEvent(*exchange) : PartnersCaravansEvent(*exchange),
            exchange->leg});
  } else {
    game.Push(GAMECMD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY,
              STC_GAMECMD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY_T{OwnCaravansEvent(*exchange),
                                                               exchange->leg});
  }
  if (exchange->leg == MarketResourceTrade::GO) {
    Grant(game, GoodsIn(exchange->expected));
    Goods& theirs = MutableRuler(game, exchange->partner).owned;
    for (const auto kind : kGoods) theirs.*kind += GoodsIn(exchange->sent).*kind;
    if (exchange->caravans > 0) return SendCaravans(game, *exchange, MarketResourceTrade::BACK);
  }
  exchanges.erase(exchange);
}

void ListTrades(Game& game, const CTS_GAMECMD_MARKET_RESOURCE_GET_TRADE_T&) {
  std::vector<MarketResourceTrade> legs;
  const uint32_t own_head = GetRuler(game, kPlayerId).head;
  for (const Exchange& each : game.Get<Market>().exchanges) {
    if (IsGuildGift(each)) continue;
    const uint32_t their_head = GetRuler(game, each.partner).head;
    const uint32_t their_caravans = PartnersCaravans(game, each), left = SecondsToGo(game, each);
    legs.push_back({.nEventID1 = OwnCaravansEvent(each),
                    .nTransactionID2 = each.id,
                    .nAccountID3 = kPlayerId,
                    .nMarchType4 = each.leg,
                    .nToolNum5 = each.caravans,
                    .nResType6 = each.sent.type,
                    .nResNum7 = each.sent.amount,
                    .nLeftTime8 = left,
                    .nTotalTime9 = each.seconds,
                    .nHeadID10 = own_head,
                    .nObjHeadID11 = their_head,
                    .nObjResType12 = each.expected.type,
                    .nObjResNum13 = each.expected.amount,
                    .nObjToolNum14 = their_caravans});
    legs.push_back({.nEventID1 = PartnersCaravansEvent(each),
                    .nTransactionID2 = each.id,
                    .nAccountID3 = each.partner,
                    .nMarchType4 = each.leg,
                    .nToolNum5 = their_caravans,
                    .nResType6 = each.expected.type,
                    .nResNum7 = each.expected.amount,
                    .nLeftTime8 = left,
                    .nTotalTime9 = each.seconds,
                    .nHeadID10 = their_head,
                    .nObjHeadID11 = own_head,
                    .nObjResType12 = each.sent.type,
                    .nObjResNum13 = each.sent.amount,
                    .nObjToolNum14 = each.caravans});
  }
  game.Reply(STC_GAMECMD_MARKET_RESOURCE_GET_TRADE_T{}, legs);
}

void ListDeliveries(Game& game, const CTS_GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE_T&) {
  std::vector<GuildMarketResourceTrade> rows;
  for (const Exchange& each : game.Get<Market>().exchanges) {
    if (!IsGuildGift(each)) continue;
    const bool own = each.caravans > 0;
    const Ruler giver = GetRuler(game, own ? kPlayerId : each.partner);
    const Ruler receiver = GetRuler(game, own ? each.partner : kPlayerId);
    const Cargo& cargo = own ? each.sent : each.expected;
    rows.push_back({.nEventID1 = own ? OwnCaravansEvent(each) : PartnersCaravansEvent(each),
                    .nTransactionID2 = each.id,
                    .nCharID3 = giver.id,
                    .nMarchType4 = each.leg,
                    .nToolNum5 = own ? each.caravans : PartnersCaravans(game, each),
                    .nResType6 = cargo.type,
                    .nResNum7 = cargo.amount,
                    .nLeftTime8 = SecondsToGo(game, each),
                    .nTotalTime9 = each.seconds,
                    .nHeadID10 = giver.head,
                    .nObjHeadID11 = receiver.head,
                    .Objname13 = receiver.name});
  }
  game.Reply(STC_GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE_T{}, rows);
}

}  // namespace

const MarketInfo& OwnMarket(Game& game) {
  return PelmCmn::GetMarketInfo(BuildingLevel(game, BuildingSort::MARKET), GameTables());
}

uint32_t FreeCaravans(Game& game) {
  const Market& market = game.Get<Market>();
  uint32_t busy = 0;
  for (const Deal& offer : market.offers.deals) busy += offer.caravans;
  for (const Exchange& exchange : market.exchanges) busy += exchange.caravans;
  const uint32_t all = OwnMarket(game).CaravanNum;
  return all - std::min(busy, all);
}

uint32_t JourneySeconds(Game& game) {
  return RoundToEven<uint32_t>(static_cast<float>(GameTables().MarketConfig_Cfg.TransportTime) /
                               (1 + OwnMarket(game).SpeedUp));
}

void BeginExchange(Game& game, uint64_t partner, const Cargo& sent, const Cargo& expected,
                   uint32_t caravans) {
  Goods& theirs = MutableRuler(game, partner).owned;
  for (const auto kind : kGoods) theirs.*kind -= std::min(GoodsIn(expected).*kind, theirs.*kind);
  Market& market = game.Get<Market>();
  market.exchanges.push_back({.id = ++market.last_id,
                              .partner = partner,
                              .sent = sent,
                              .expected = expected,
                              .caravans = caravans,
                              .seconds = JourneySeconds(game)});
  SendCaravans(game, market.exchanges.back(), MarketResourceTrade::GO);
}

void AddCaravans(Game& game) {
  game.On(ListTrades);
  game.On(ListDeliveries);
  game.OnTime("caravans arrive", ReceiveCaravans);
}

}  // namespace server
