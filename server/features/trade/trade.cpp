#include "server/features/trade/trade.h"

#include "config/labels.h"

namespace server {

bool IsTraded(uint32_t resource_type) {
  return resource_type >= RESOURCE_TYPE::IRON && resource_type <= RESOURCE_TYPE::GOLD;
}

Goods GoodsIn(const Cargo& cargo) {
  Goods goods;
  if (IsTraded(cargo.type)) goods.*kGoods[cargo.type - 1] = cargo.amount;
  return goods;
}

bool Owns(const Ruler& ruler, const Cargo& cargo) {
  return IsTraded(cargo.type) && ruler.owned.*kGoods[cargo.type - 1] >= cargo.amount;
}

const Deal* FindDeal(const DealBoard& board, uint64_t id) {
  const auto found = std::ranges::find(board.deals, id, &Deal::id);
  return found == board.deals.end() ? nullptr : &*found;
}

std::optional<Deal> WithdrawOwnDeal(DealBoard& board, uint64_t id) {
  const auto found = std::ranges::find(board.deals, id, &Deal::id);
  if (found == board.deals.end() || found->owner != kPlayerId) return {};
  const Deal deal = *found;
  board.deals.erase(found);
  return deal;
}

// Called only when the player browses, so that the deals on the screen can still be had.
bool ClearForNewDeals(Game& game, DealBoard& board) {
  if (game.Now() < board.renewed + 60 * 60) return false;
  board.renewed = game.Now();
  std::erase_if(board.deals, [](const Deal& deal) { return deal.owner != kPlayerId; });
  return true;
}

void AddTrade(Game& game) {
  game.Keep<Market>("market");
  AddMarketOffers(game);
  AddMarketRequests(game);
  AddCaravans(game);
}

}  // namespace server
