#include "server/features/city/warships.h"

#include "config/find.h"
#include "config/tables/research_tables.h"
#include "protocol/special_tech.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/features/city/city.h"
#include "server/world/bag.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/player.h"

namespace server {

namespace {

using Refitted = STC_GAMECMD_UPGRADE_MAGIC_T;

uint32_t ShipLevel(Game& game, uint32_t ship) { return Find(game.Get<Warships>().levels, ship); }

const SpecialTechInfo& ShipRow(const Study& study) {
  return PelmCmn::GetSpecialTechInfoFromMb(study.tech, study.level, GameTables());
}

std::vector<ItemUnit> RefitItems(const Study& study) {
  return {{ItemExcelID::MEDAL, ShipRow(study).Medal},
          {ItemExcelID::BLUE_PRINT, ShipRow(study).BluePrint}};
}

// Why this cannot be researched, apart from cost and queue; RST_OK if it can. Both ways to research
// share these codes.
int32_t CheckRefit(Game& game, const Study& study) {
  if (ShipRow(study).ID == 0) return Refitted::RST_NO_TECH;
  if (BuildingLevel(game, BuildingSort::CASTLE) < ShipRow(study).CastleLevel) {
    return Refitted::RST_CASTLE_LEVEL;
  }
  const auto same = [&](const auto& each) { return each.second.tech == study.tech; };
  return std::ranges::any_of(game.Get<Warships>().running, same) ? Refitted::RST_ALREADY_RESEARCH
                                                                 : Refitted::RST_OK;
}

void CompleteRefit(Game& game, const Study& study) {
  game.Get<Warships>().levels[study.tech] = study.level;
  ReportDeed(game, {Deed::kRaisedShip, 1, study.tech, study.level});
}

void ListShips(Game& game, const CTS_GAMECMD_GET_MAGIC_T&) {
  std::vector<MagicUnit> rows;
  for (const auto& [ship, level] : game.Get<Warships>().levels) rows.push_back({ship, level});
  game.Reply(STC_GAMECMD_GET_MAGIC_T{}, rows);
}

void ListRefits(Game& game, const CTS_GAMECMD_GET_MAGIC_QUEUE_T&) {
  std::vector<MagicTimeEvent> rows;
  for (const auto& [event, study] : game.Get<Warships>().running) {
    rows.push_back({.nEventID1 = event,
                    .nExcelID2 = study.tech,
                    .nLevel3 = study.level,
                    .nLeftTime4 = SecondsLeft(game, event),
                    .nTotalTime5 = GetWork(game, event).total});
  }
  game.Reply(STC_GAMECMD_GET_MAGIC_QUEUE_T{}, rows);
}

void Refit(Game& game, const CTS_GAMECMD_UPGRADE_MAGIC_T& request) {
  auto& running = game.Get<Warships>().running;
  const Study study{request.nExcelID3, ShipLevel(game, request.nExcelID3) + 1};
  if (const int32_t refusal = CheckRefit(game, study)) return game.Reply(Refitted{refusal});
  if (!running.empty()) return game.Reply(Refitted{Refitted::RST_TE_QUEUE_FULL});

  const SpecialTechInfo& row = ShipRow(study);
  const std::vector<ItemUnit> items = RefitItems(study);
  if (Pay(game, {row.Iron, row.Oil, row.Silicon, row.Gold}, items) != Lack::kNothing) {
    return game.Reply(Refitted{Refitted::RST_RES_NOT_ENOUGH});
  }
  const uint64_t event = BeginWork(game, te_type_magic, row.ResearchTime);
  running[event] = study;
  game.Reply(Refitted{Refitted::RST_OK, event, study.tech, study.level, row.ResearchTime}, items);
}

void RefitAtOnce(Game& game, const CTS_GAMECMD_DIRECT_UPGRADE_MAGIC_T& request) {
  using Reply = STC_GAMECMD_DIRECT_UPGRADE_MAGIC_T;
  const Study study{request.nExcelID3, ShipLevel(game, request.nExcelID3) + 1};
  if (const int32_t refusal = CheckRefit(game, study)) return game.Reply(Reply{refusal});
  const uint32_t price = ShipRow(study).InstantGems;
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::DIAMOND_NOT_ENOUGH});
  game.Reply(Reply{Reply::RST_OK, study.tech, study.level, price});
  CompleteRefit(game, study);
}

// The items are given back, but the resources are lost.
void StopRefit(Game& game, const CTS_GAMECMD_CANCEL_TE_MAGIC_T& request) {
  using Reply = STC_GAMECMD_CANCEL_TE_MAGIC_T;
  const auto found = game.Get<Warships>().running.extract(request.nEventID3);
  if (found.empty()) return game.Reply(Reply{-1, request.nEventID3});
  CancelWork(game, request.nEventID3);
  const std::vector<ItemUnit> items = RefitItems(found.mapped());
  PutItems(game, items);
  game.Reply(Reply{Reply::RST_OK, request.nEventID3}, items);
}

void FinishRefit(Game& game, uint64_t event) {
  const auto found = game.Get<Warships>().running.extract(event);
  if (found.empty()) return;
  const Study& study = found.mapped();
  game.Push(GAMECMD_UPGRADE_MAGIC_TE_NOTIFY,
            STC_UPGRADE_MAGIC_TE_NOTIFY_T{event, study.tech, study.level});
  CompleteRefit(game, study);
}

}  // namespace

void AddWarships(Game& game) {
  game.Keep<Warships>("warships");
  Facts(game).ship_level = [&game](uint32_t ship) { return ShipLevel(game, ship); };
  OnWorkDone(game, te_type_magic, FinishRefit);
  game.On(ListShips);
  game.On(ListRefits);
  game.On(Refit);
  game.On(RefitAtOnce);
  game.On(StopRefit);
}

}  // namespace server
