#include "server/features/use_items.h"

#include <charconv>

#include "protocol/enums.h"
#include "protocol/use_item.h"
#include "server/core/tables.h"
#include "server/features/items.h"
#include "server/features/player.h"
#include "server/features/status.h"

namespace server {

namespace {

// Takes one item from the bag or its price from the diamonds, and answers. Both replies have the
// same codes.
template <class Reply, class Request>
bool Pay(Game& game, const Request& request) {
  constexpr int32_t kLackDiamond = -20;
  const uint32_t item = request.nExcelID3;
  Reply reply{.nExcelID2 = item, .nNum3 = 1, .bBuyFirst4 = request.bBuyFirst5};
  if (request.bBuyFirst5) {
    reply.nDiamond5 = PelmCmn::GetShopInfo(item, GameTables()).Price;
    if (reply.nDiamond5 == 0 || !Charge(game, {.diamonds = reply.nDiamond5})) {
      reply.nRst1 = kLackDiamond;
    }
  } else if (!TakeItems(game, {{item, 1}})) {
    reply.nRst1 = Reply::ITEM_NUM_NOT_ENOUGH;
  }
  game.Reply(reply);
  return reply.nRst1 == 0;
}

void StartStatus(Game& game, const CTS_GAMECMD_USE_ITEM_STATUS_T& request) {
  using Reply = STC_GAMECMD_USE_ITEM_STATUS_T;
  constexpr uint32_t kStartsStatus = 1;
  const ItemInfo& item = PelmCmn::GetItemInfo(request.nExcelID3, GameTables());
  const size_t star = item.ItemStr.find('*');  // "status*seconds"
  if (item.UseType != kStartsStatus || star == std::string::npos) {
    return game.Reply(Reply{.nRst1 = Reply::ITEM_TYPE_ERR});
  }
  uint32_t status = 0, seconds = 0;
  const char* const text = item.ItemStr.data();
  std::from_chars(text, text + star, status);
  std::from_chars(text + star + 1, text + item.ItemStr.size(), seconds);
  if (Pay<Reply>(game, request)) GiveStatus(game, status, seconds);
}

void GiveEnergy(Game& game, const CTS_GAMECMD_USE_ITEM_ENERGY_T& request) {
  using Reply = STC_GAMECMD_USE_ITEM_ENERGY_T;
  constexpr uint32_t kInOneCell = 5;
  if (request.nExcelID3 != ItemExcelID::ADD_ENERGY) {
    return game.Reply(Reply{.nRst1 = Reply::ITEM_TYPE_ERR});
  }
  if (Pay<Reply>(game, request)) GrantEnergy(game, kInOneCell);
}

}  // namespace

void AddUseItems(Game& game) {
  game.On(StartStatus);
  game.On(GiveEnergy);
}

}  // namespace server
