#pragma once

#include "config/market_rules.h"
#include "protocol/market.h"
#include "server/core/page.h"
#include "server/world/people.h"

// The market. The other rulers keep offers and requests open, and answer the player's after a
// while. What the player offers leaves the stock at once, and its caravans are busy until they are
// home.
namespace server {

struct Cargo {
  uint32_t type = 0, amount = 0;  // a RESOURCE_TYPE; 0: nothing
};

// An offer, or a request to the guild, which offers nothing.
struct Deal {
  uint64_t id = 0, owner = 0;
  Cargo offered{}, wanted{};
  uint32_t caravans = 0;  // how many the player keeps ready for the deal
};

struct DealBoard {
  std::vector<Deal> deals{};  // the player's first
  uint32_t renewed = 0;       // when the others' deals were last replaced
};

// The caravans of both parties leave together and take the same time. A gift to or from the guild
// has cargo on one side only.
struct Exchange {
  uint64_t id = 0, partner = 0;
  Cargo sent{}, expected{};
  uint32_t caravans = 0;  // how many of the player's are under way
  uint32_t leg = MarketResourceTrade::GO, seconds = 0, end = 0;
};

struct Market {
  DealBoard offers{}, requests{};
  std::vector<Exchange> exchanges{};
  uint64_t last_id = 0;
  uint32_t day = 0, answered = 0;  // how many of the player's requests were answered on `day`
};

void AddTrade(Game& game);

// ---- Shared by the files of this folder

// When nobody can afford a deal, the others look at it again after this time.
constexpr uint32_t kRetrySeconds = 60 * 60;

const MarketInfo& OwnMarket(Game& game);
uint32_t FreeCaravans(Game& game);
uint32_t JourneySeconds(Game& game);
bool IsTraded(uint32_t resource_type);
Goods GoodsIn(const Cargo& cargo);
bool Owns(const Ruler& ruler, const Cargo& cargo);
// Takes the partner's cargo out of the partner's stock; the player's has already left the stock.
void BeginExchange(Game& game, uint64_t partner, const Cargo& sent, const Cargo& expected,
                   uint32_t caravans);

const Deal* FindDeal(const DealBoard& board, uint64_t id);
std::optional<Deal> WithdrawOwnDeal(DealBoard& board, uint64_t id);
// Takes the others' deals off a board that is an hour old. True if it did, and needs new ones.
bool ClearForNewDeals(Game& game, DealBoard& board);

// The player accepts another ruler's deal. Both kinds of reply use the same names for their codes.
template <class Reply>
Reply AcceptDeal(Game& game, DealBoard& board, uint64_t id) {
  const Deal* const found = FindDeal(board, id);
  if (!found) return {Reply::DEAL_NOT_EXISTS};
  const Deal deal = *found;
  if (deal.owner == kPlayerId) return {Reply::SELF_TRADE};
  if (deal.wanted.amount > LoadOf(FreeCaravans(game), OwnMarket(game))) {
    return {Reply::TOOL_NOT_ENOUGH};
  }
  if (!Charge(game, GoodsIn(deal.wanted))) return {Reply::RES_NOT_ENOUGH};
  std::erase_if(board.deals, [id](const Deal& each) { return each.id == id; });
  BeginExchange(game, deal.owner, deal.wanted, deal.offered,
                CaravansFor(deal.wanted.amount, OwnMarket(game)));
  return {};
}

void AddMarketOffers(Game& game);
void AddMarketRequests(Game& game);
void AddCaravans(Game& game);

}  // namespace server
