// The guild's market: members who ask for resources are sent them, and give nothing in return.
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/trade/trade.h"

namespace server {

namespace {

constexpr size_t kOthersRequests = 5;
constexpr uint32_t kSecondsToAnswerRequest = 30;

struct RequestSeen {
  uint64_t id = 0;
};
struct RequestLapses {
  uint64_t id = 0;
};

std::vector<Ruler> FellowMembers(Game& game) {
  const uint64_t guild = game.Get<Player>().guild;
  if (guild == 0) return {};
  std::vector<Ruler> members = Members(game, guild);
  std::erase_if(members, [](const Ruler& member) { return member.id == kPlayerId; });
  return members;
}

uint32_t& AnsweredToday(Game& game) {
  Market& market = game.Get<Market>();
  if (NewDays(game, market.day) != 0) market.answered = 0;
  return market.answered;
}

uint32_t OpenRequests(Game& game) {
  return static_cast<uint32_t>(
      std::ranges::count(game.Get<Market>().requests.deals, kPlayerId, &Deal::owner));
}

void RenewRequests(Game& game) {
  Market& market = game.Get<Market>();
  if (!ClearForNewDeals(game, market.requests)) return;
  const uint32_t most_thousands = std::max(OwnMarket(game).AllianceTradeCapacity / 1000, 2u);
  std::vector<Ruler> members = FellowMembers(game);
  Dice dice{market.last_id};
  for (size_t made = 0; made < kOthersRequests && !members.empty(); ++made) {
    const auto member = members.begin() + dice.Below(members.size());
    const Cargo wanted{dice.Between(1, 4), dice.Between(2, most_thousands) * 1000};
    market.requests.deals.push_back(
        {.id = ++market.last_id, .owner = member->id, .wanted = wanted});
    members.erase(member);
  }
}

void BrowseRequests(Game& game, const CTS_GAMECMD_GUILD_MARKET_RESOURCE_BROWSE_T& request) {
  RenewRequests(game);
  std::vector<Deal> deals = game.Get<Market>().requests.deals;
  std::erase_if(deals, [&](const Deal& deal) {
    return (request.nRequireResType3 != 0 && deal.wanted.type != request.nRequireResType3) ||
           (request.bSelf6 == 1 && deal.owner != kPlayerId);
  });
  std::vector<GuildMarketResourceDeal_Browse> rows;
  for (const Deal& deal : PageOf(deals, request.nPage4, request.nPageSize5)) {
    rows.push_back({deal.id, deal.owner, deal.wanted.type, deal.wanted.amount, JourneySeconds(game),
                    GetRuler(game, deal.owner).name});
  }
  game.Reply(
      STC_GAMECMD_GUILD_MARKET_RESOURCE_BROWSE_T{.nLeftToolNum2 = FreeCaravans(game),
                                                 .nCurDealNum3 = OpenRequests(game),
                                                 .nTradedNum4 = AnsweredToday(game),
                                                 .nTotalNum5 = static_cast<uint32_t>(deals.size())},
      rows);
}

void MakeRequest(Game& game, const CTS_GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL_T& request) {
  using Reply = STC_GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL_T;
  const Cargo wanted{request.nRequireResType3, request.nRequireResNum4};
  if (!IsTraded(wanted.type) || game.Get<Player>().guild == 0) {
    return game.Reply(Reply{Reply::REQUIRE_RES_TYPE_ERR});
  }
  if (wanted.amount == 0 || wanted.amount > OwnMarket(game).AllianceTradeCapacity) {
    return game.Reply(Reply{Reply::REQUIRE_RES_NUM_TOO_MUCH});
  }
  if (OpenRequests(game) + AnsweredToday(game) >= OwnMarket(game).AllianceTradeNum) {
    return game.Reply(Reply{Reply::TODAY_REQUIRE_FULL});
  }
  Market& market = game.Get<Market>();
  const Deal deal{.id = ++market.last_id, .owner = kPlayerId, .wanted = wanted};
  market.requests.deals.insert(market.requests.deals.begin(), deal);
  game.At(game.Now() + kSecondsToAnswerRequest, RequestSeen{deal.id});
  game.At(game.Now() + GameTables().MarketConfig_Cfg.SysCancelTime, RequestLapses{deal.id});
  game.Reply(Reply{});
}

void CancelRequest(Game& game, const CTS_GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL_T& request) {
  using Reply = STC_GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL_T;
  const bool was_open = WithdrawOwnDeal(game.Get<Market>().requests, request.nEventID3).has_value();
  game.Reply(Reply{was_open ? Reply::RST_OK : Reply::DEAL_NOT_EXISTS, request.nEventID3});
}

void LetRequestLapse(Game& game, const RequestLapses& event) {
  if (!WithdrawOwnDeal(game.Get<Market>().requests, event.id)) return;
  game.Push(GAMECMD_GUILD_MARKET_RESOURCE_SYSTEM_CANCEL_DEAL,
            STC_GAMECMD_GUILD_MARKET_RESOURCE_SYSTEM_CANCEL_DEAL_T{event.id});
}

void FulfillOthersRequest(Game& game, const CTS_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_T& request) {
  game.Reply(AcceptDeal<STC_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_T>(
      game, game.Get<Market>().requests, request.nEventID3));
}

void LetMemberFulfillRequest(Game& game, const RequestSeen& event) {
  DealBoard& requests = game.Get<Market>().requests;
  const Deal* const open = FindDeal(requests, event.id);
  if (!open) return;
  std::vector<Ruler> givers = FellowMembers(game);
  std::erase_if(givers, [&](const Ruler& member) { return !Owns(member, open->wanted); });
  if (givers.empty()) return game.At(game.Now() + kRetrySeconds, event);
  const Deal deal = *WithdrawOwnDeal(requests, event.id);
  ++AnsweredToday(game);
  BeginExchange(game, Luck(game).OneOf(givers).id, {}, deal.wanted, 0);
  game.Push(GAMECMD_GUILD_MARKET_RESOURCE_TRADE_NOTIFY,
            STC_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_NOTIFY_T{deal.id});
}

// A request is dropped when the one who made it, or the player, leaves the guild.
void DropRequestsOnLeaving(Game& game, const ChangedGuild& news) {
  DealBoard& requests = game.Get<Market>().requests;
  if (news.ruler == kPlayerId) requests = {};
  std::erase_if(requests.deals, [&](const Deal& deal) { return deal.owner == news.ruler; });
}

}  // namespace

void AddMarketRequests(Game& game) {
  game.On(BrowseRequests);
  game.On(MakeRequest);
  game.On(CancelRequest);
  game.On(FulfillOthersRequest);
  game.OnTime("request for resources seen", LetMemberFulfillRequest);
  game.OnTime("request for resources lapses", LetRequestLapse);
  game.Listen(DropRequestsOnLeaving);
}

}  // namespace server
