#include "server/core/work.h"

#include "config/find.h"
#include "config/tables/tables.h"
#include "config/tiers.h"
#include "protocol/city.h"
#include "protocol/items.h"
#include "server/core/tables.h"
#include "server/features/items/items.h"
#include "server/features/player/player.h"
#include "server/world/deeds.h"

namespace server {

namespace {

using Finishers = std::map<uint32_t, WorkDone>;  // by kind

struct Works {
  uint64_t last_event = 0;
  std::map<uint64_t, Work> running{};
};
struct Due {
  uint64_t event = 0;
};

void Finish(Game& game, const Due& due) {
  const auto work = game.Get<Works>().running.extract(due.event);
  if (work.empty()) return;
  game.Registry<Finishers>().at(work.mapped().kind)(game, due.event);
}

// Ends it that much earlier, at once if that leaves nothing.
void Shorten(Game& game, uint64_t event, uint32_t seconds) {
  Work& work = game.Get<Works>().running.at(event);
  game.Cancel(Due{event});
  work.end = std::max(game.Now(), work.end - std::min(work.end, seconds));
  game.At(work.end, Due{event});
}

// The event of the work that the client means; 0: none runs.
uint64_t NamedWork(Game& game, uint32_t kind, uint64_t name) {
  for (const auto& [event, work] : game.Get<Works>().running) {
    if (work.kind == kind && (work.name != 0 ? work.name : event) == name) return event;
  }
  return 0;
}

void EndAtOnce(Game& game, const CTS_GAMECMD_ACCELERATE_T& request) {
  using Reply = STC_GAMECMD_ACCELERATE_T;
  Reply reply{.nEventID2 = request.nEventID3, .nType3 = request.nType4};
  const uint64_t event = NamedWork(game, request.nType4, request.nEventID3);
  if (event == 0) {
    reply.nRst1 = Reply::EVENT_NOT_EXIST;
    return game.Reply(reply);
  }
  const uint32_t left = SecondsLeft(game, event);
  reply.nDiamond4 = static_cast<uint32_t>(PelmCmn::GetAcceleratePrice(left, GameTables()));
  if (Charge(game, {.diamonds = reply.nDiamond4})) {
    Shorten(game, event, left);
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
  const uint64_t event = NamedWork(game, request.nTEType6, request.nEventID5);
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
    Shorten(game, event, reply.nTime6);
    Did(game, {Deed::kUsedItem, reply.nNum3, item.ExcelID});
  }
  game.Reply(reply);
}

}  // namespace

void OnWorkDone(Game& game, uint32_t kind, WorkDone done) {
  if (!game.Registry<Finishers>().emplace(kind, done).second) {
    throw std::logic_error("The local server has work of kind " + std::to_string(kind) + " twice.");
  }
}

uint64_t BeginWork(Game& game, uint32_t kind, uint32_t seconds, uint64_t name) {
  Works& works = game.Get<Works>();
  const uint64_t event = ++works.last_event;
  works.running[event] = {kind, seconds, game.Now() + seconds, name};
  game.At(game.Now() + seconds, Due{event});
  return event;
}

void CancelWork(Game& game, uint64_t event) {
  game.Get<Works>().running.erase(event);
  game.Cancel(Due{event});
}

const Work& GetWork(Game& game, uint64_t event) { return game.Get<Works>().running.at(event); }

uint32_t SecondsLeft(Game& game, uint64_t event) {
  return std::max(Find(game.Get<Works>().running, event).end, game.Now()) - game.Now();
}

void AddWork(Game& game) {
  game.Keep<Works>("works");
  game.On(EndAtOnce);
  game.On(UseItem);
  game.OnTime("work", Finish);
}

}  // namespace server
