#include "server/features/items/speed_up.h"

#include "config/tiers.h"
#include "protocol/city.h"
#include "protocol/items.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/world/bag.h"
#include "server/world/deeds.h"
#include "server/world/player.h"

namespace server {

namespace {

void EndAtOnce(Game& game, const CTS_GAMECMD_ACCELERATE_T& request) {
  using Reply = STC_GAMECMD_ACCELERATE_T;
  Reply reply{.nEventID2 = request.nEventID3, .nType3 = request.nType4};
  const uint64_t event = FindWork(game, request.nType4, request.nEventID3);
  if (event == 0) {
    reply.nRst1 = Reply::EVENT_NOT_EXIST;
    return game.Reply(reply);
  }
  const uint32_t left = SecondsLeft(game, event);
  reply.nDiamond4 = static_cast<uint32_t>(PelmCmn::GetAcceleratePrice(left, GameTables()));
  if (Charge(game, {.diamonds = reply.nDiamond4})) {
    ShortenWork(game, event, left);
  } else {
    reply.nRst1 = Reply::DIAMOND_NOT_ENOUGH;
  }
  game.Reply(reply);
}

void UseItem(Game& game, const CTS_GAMECMD_USE_ITEM_ACCELERATE_T& request) {
  using Reply = STC_GAMECMD_USE_ITEM_ACCELERATE_T;
  Reply reply{.nRst1 = Reply::CANNOT_USE,
              .nExcelID2 = request.nExcelID3,
              .nNum3 = request.nNum4,
              .nEventID4 = request.nEventID5,
              .nTEType5 = request.nTEType6,
              .bBuyFirst7 = request.bBuyFirst7};
  const ItemInfo& item = PelmCmn::GetItemInfo(request.nExcelID3, GameTables());
  const uint32_t price = Times(PelmCmn::GetShopInfo(item.ExcelID, GameTables()).Price, reply.nNum3);
  const uint64_t event = FindWork(game, request.nTEType6, request.nEventID5);
  if (item.UseType == ItemUse::SPEED_UP && event != 0 && reply.nNum3 != 0) {
    reply.nTime6 = Times(static_cast<uint32_t>(std::stoul(item.ItemStr)), reply.nNum3);
    if (request.bBuyFirst7 == 0) {
      reply.nRst1 =
          TakeItems(game, {{item.ExcelID, reply.nNum3}}) ? Reply::RST_OK : Reply::CANNOT_USE;
    } else if (price != 0) {
      reply.nDiamond8 = price;
      reply.nRst1 = Charge(game, {.diamonds = price}) ? Reply::RST_OK : Reply::DIAMOND_NOT_ENOUGH;
    }
  }
  if (reply.nRst1 == 0) {
    ShortenWork(game, event, reply.nTime6);
    ReportDeed(game, {Deed::kUsedItem, reply.nNum3, item.ExcelID});
  }
  game.Reply(reply);
}

}  // namespace

void AddSpeedUp(Game& game) {
  game.On(EndAtOnce);
  game.On(UseItem);
}

}  // namespace server
