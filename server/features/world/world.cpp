#include "server/features/world/world.h"

#include "config/find.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "protocol/items.h"
#include "protocol/use_item.h"
#include "protocol/world.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/social/friends/friends.h"
#include "server/world/bag.h"
#include "server/world/deeds.h"
#include "server/world/events.h"
#include "server/world/mail.h"
#include "server/world/map.h"

namespace server {

namespace {

// ---- looking

SimpleCityCard CityCardOf(Game& game, const Tile& tile) {
  const Ruler ruler = GetRuler(game, tile.ruler);
  return {.nAccountID1 = ruler.id,
          .szName3 = ruler.name,
          .szGuildName5 = GetGuild(game, ruler.guild).name,
          .nPosX6 = ruler.x,
          .nPosY7 = ruler.y,
          .bProtected8 = ruler.shielded,
          .CharLevel9 = ruler.level,
          .nTotalArmyForce10 = ruler.total_force,
          .bOccupied11 = HolderOf(game, tile.place).ruler != 0,
          .Friend12 = IsFriend(game, ruler.id)};
}

void Browse(Game& game, const CTS_GAMECMD_BROWSE_WORLD_T& request) {
  constexpr uint32_t kWidest = 40;
  const MapPlace begin{request.nPosXBegin3, request.nPosYBegin4};
  const MapPlace end{request.nPosXEnd5, request.nPosYEnd6};
  STC_GAMECMD_BROWSE_WORLD_T reply{
      .nPosXBegin2 = begin.x, .nPosYBegin3 = begin.y, .nPosXEnd4 = end.x, .nPosYEnd5 = end.y};
  if (!IsOnMap(begin.x, begin.y) || end.x - begin.x > kWidest || end.y - begin.y > kWidest) {
    reply.nRst1 = reply.POSITION_ERR;
    return game.Reply(reply);
  }
  std::vector<SimpleCityCard> cities;
  std::vector<WorldResSimpleInfo> sites;
  std::vector<ExtTileUnit> others;
  for (const Tile& tile : TilesIn(game, begin, end)) {
    const auto [x, y] = tile.place;
    const uint64_t holder = HolderOf(game, tile.place).ruler;
    const uint8_t held = holder == 0           ? WorldResSimpleInfo::state_occupy_none
                         : holder == kPlayerId ? WorldResSimpleInfo::state_occupy_self
                                               : WorldResSimpleInfo::state_occupy_other;
    if (tile.stands == Stands::kCity) {
      cities.push_back(CityCardOf(game, tile));
    } else if (tile.stands == Stands::kSite) {
      sites.push_back({.nPosX1 = x,
                       .nPosY2 = y,
                       .nType3 = tile.resource,
                       .nLevel4 = tile.level,
                       .State5 = held});
    } else {
      others.push_back(
          {x, y, static_cast<uint8_t>(tile.stands), static_cast<int16_t>(tile.level), held});
    }
  }
  reply.nCityNum6 = cities.size();
  reply.nResNum7 = sites.size();
  reply.nExtTileUnitNum8 = others.size();
  game.Reply(reply, cities, sites, others);
}

// ---- scouting

// Charges the report's price, replies with the report, and mails it.
template <class Report>
void DeliverReport(Game& game, const Report& report, const std::vector<ArmyDeploy>& defenders,
                   const std::string& target, uint8_t flag) {
  if (!Charge(game, {.gold = report.nGoldCost2})) {
    return game.Reply(Report{.nRst1 = Report::GOLD_NOT_ENOUGH});
  }
  Bytes body = DataConvert::StructToByte(report);
  std::ranges::copy(DataConvert::StructArrayToByte(defenders), std::back_inserter(body));
  game.ReplyBytes(body);
  SendMail(game, {.title = "Scouted: " + target,
                  .text = FormatText("Your scouts are back from [{0},{1}].", report.nPosX3,
                                     report.nPosY4),
                  .flag = flag,
                  .data = body});
}

void ScoutCity(Game& game, const CTS_GAMECMD_SCOUT_PLAYER_T& request) {
  using Report = STC_GAMECMD_SCOUT_PLAYER_T;
  const Tile tile = TileAt(game, {request.nPosX3, request.nPosY4});
  if (tile.stands != Stands::kCity) return game.Reply(Report{Report::OBJ_NOT_EXIST});
  const Ruler owner = GetRuler(game, tile.ruler);
  if (owner.shielded || owner.id == kPlayerId) return game.Reply(Report{Report::OBJ_CANNOT_SCOUT});
  const Garrison defenders = DefendersAt(game, tile.place);
  const Ruler defender = GetRuler(game, defenders.ruler);
  constexpr uint32_t kGrailWar = SERVER_EVENT_TYPE::HOLYGRAILWAR;
  const Report report{.nGoldCost2 = Find(GameTables().DetectInfo_Map, owner.level),
                      .nPosX3 = owner.x,
                      .nPosY4 = owner.y,
                      .nAccountID5 = defender.id,
                      .szName7 = defender.name,
                      .nLevel8 = defender.level,
                      .szGuildName10 = GetGuild(game, defender.guild).name,
                      .nIron11 = owner.owned.iron,
                      .nOil12 = owner.owned.oil,
                      .nSilicon13 = owner.owned.silicon,
                      .nGold14 = owner.owned.gold,
                      .OpenHolyGrailWar15 = EventRuns(game, kGrailWar),
                      .nHolyGrailNum16 = ScoreOf(game, kGrailWar, owner.id),
                      .bAssistDefender17 = defender.id == owner.id ? Report::defender_type_self
                                                                   : Report::defender_type_occupier,
                      .szObjName19 = owner.name,
                      .nNum20 = static_cast<int32_t>(defenders.troops.size())};
  DeliverReport(game, report, defenders.troops, owner.name, MAIL_FLAG_SCOUT_PLAYER);
}

// Adds the holder to a scout's report on a site or a mine, and delivers it.
template <class Report>
void DeliverHolderReport(Game& game, Report report, uint32_t Report::*holder_level,
                         const std::string& target, uint8_t flag) {
  const Garrison defenders = DefendersAt(game, {report.nPosX3, report.nPosY4});
  if (defenders.ruler != 0) {
    const Ruler holder = GetRuler(game, defenders.ruler);
    report.nAccountID8 = holder.id;
    report.szName10 = holder.name;
    report.*holder_level = holder.level;
    report.szGuildName13 = GetGuild(game, holder.guild).name;
  }
  report.nNum14 = static_cast<int32_t>(defenders.troops.size());
  DeliverReport(game, report, defenders.troops, target, flag);
}

void ScoutSite(Game& game, const CTS_GAMECMD_SCOUT_WORLDRES_T& request) {
  using Report = STC_GAMECMD_SCOUT_WORLDRES_T;
  const Tile tile = TileAt(game, {request.nPosX3, request.nPosY4});
  if (tile.stands != Stands::kSite) return game.Reply(Report{Report::OBJ_NOT_EXIST});
  const Report report{.nGoldCost2 = Find(GameTables().DetectInfo_Map, tile.level),
                      .nPosX3 = tile.place.x,
                      .nPosY4 = tile.place.y,
                      .nResType5 = tile.resource,
                      .nResLevel6 = tile.level,
                      .nResNum7 = GatheredAt(game, tile.place)};
  DeliverHolderReport(game, report, &Report::nLevel11,
                      PelmCmn::GetWorldResInfo(tile.resource, tile.level, GameTables()).Name,
                      MAIL_FLAG_SCOUT_WORLDRES);
}

void ScoutMine(Game& game, const CTS_GAMECMD_SCOUT_DIAMOND_ORE_T& request) {
  using Report = STC_GAMECMD_SCOUT_DIAMOND_ORE_T;
  const Tile tile = TileAt(game, {request.nPosX3, request.nPosY4});
  if (tile.stands != Stands::kMine) return game.Reply(Report{Report::OBJ_NOT_EXIST});
  const CrystalMineInfo& mine = PelmCmn::GetCrystalMineInfo(tile.level, GameTables());
  const Report report{.nGoldCost2 = mine.DetectGold,
                      .nPosX3 = tile.place.x,
                      .nPosY4 = tile.place.y,
                      .nLevel5 = tile.level,
                      .nItemNum6 = GatheredAt(game, tile.place),
                      .nCapacity7 = mine.Capcity};
  DeliverHolderReport(game, report, &Report::nPlayerLevel11, "Crystal mine",
                      MAIL_FLAG_SCOUT_CRYSTAL);
}

// ---- moving the city

// Both ways to move have the same codes. `price`: the diamonds for which the item is bought; 0: it
// is taken from the bag.
int32_t MoveCityTo(Game& game, MapPlace to, uint32_t item, uint32_t use, uint32_t price) {
  using Codes = STC_GAMECMD_USE_ITEM_MOVE_T;
  Player& player = game.Get<Player>();
  const MapPlace from{player.x, player.y};
  if (PelmCmn::GetItemInfo(item, GameTables()).UseType != use) return Codes::ITEM_TYPE_ERR;
  if (HolderOf(game, from).ruler != 0) return Codes::RST_CITY_OCCUPIED;
  if (!IsOnMap(to.x, to.y) || TileAt(game, to).stands != Stands::kNothing) {
    return Codes::NO_AVAIL_POS;
  }
  if (!(price > 0 ? Charge(game, {.diamonds = price}) : TakeItems(game, {{item, 1}}))) {
    return Codes::ITEM_NUM_NOT_ENOUGH;
  }
  player.x = to.x;
  player.y = to.y;
  ReportDeed(game, {Deed::kUsedItem, 1, item});
  game.Tell(CityMoved{from, to});
  return Codes::RST_OK;
}

void MoveToChosenTile(Game& game, const CTS_GAMECMD_USE_ITEM_MOVE_T& request) {
  const uint32_t item = request.nExcelID3;
  const uint32_t price = request.bBuyFirst6 ? PelmCmn::GetShopInfo(item, GameTables()).Price : 0;
  const MapPlace to{request.nPosX4, request.nPosY5};
  game.Reply(STC_GAMECMD_USE_ITEM_MOVE_T{.nRst1 = MoveCityTo(game, to, item, ItemUse::MOVE, price),
                                         .nExcelID2 = item,
                                         .nPosX3 = to.x,
                                         .nPosY4 = to.y,
                                         .bBuyFirst5 = price > 0,
                                         .nDiamond6 = price});
}

void MoveAnywhere(Game& game, const CTS_GAMECMD_USE_ITEM_MOVE_RAND_T& request) {
  const MapPlace to =
      FreeTileNear(game, {Luck(game).Below(kMapTiles), Luck(game).Below(kMapTiles)});
  game.Reply(STC_GAMECMD_USE_ITEM_MOVE_RAND_T{
      MoveCityTo(game, to, request.nExcelID3, ItemUse::RANDOM_MOVE, 0), request.nExcelID3, to.x,
      to.y});
}

}  // namespace

void AddWorld(Game& game) {
  AddMap(game);
  game.On(Browse);
  game.On(ScoutCity);
  game.On(ScoutSite);
  game.On(ScoutMine);
  game.On(MoveToChosenTile);
  game.On(MoveAnywhere);
}

}  // namespace server
