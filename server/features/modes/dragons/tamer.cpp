// The dragon hunt. At each renewal new dragons take the places of the wild ones. When one falls,
// those who fought for the three leading guilds win a bonus. Eggs add dragons beside the city.
#include "config/find.h"
#include "protocol/dragon_tamer.h"
#include "protocol/items.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/attacks/war.h"
#include "server/features/modes/dragons/dragons.h"
#include "server/world/bag.h"
#include "server/world/deeds.h"

namespace server {

namespace {

constexpr uint32_t kHuntEvent = SERVER_EVENT_TYPE::DRAGON_TAMER;

struct Renewal {};

const Dragon* WildDragonAt(Game& game, uint32_t x, uint32_t y) {
  const Tile tile = TileAt(game, {x, y});
  return tile.stands == Stands::kWorldDragon ? &DragonOn(game, tile) : nullptr;
}

std::vector<Standing> GuildsAgainst(Game& game, const Dragon& dragon) {
  std::map<uint64_t, uint32_t> by_guild;
  for (const auto& [ruler, medals] : dragon.medals) by_guild[GetRuler(game, ruler).guild] += medals;
  by_guild.erase(0);
  return BestFirst(by_guild);
}

uint32_t BonusOfPlace(Game& game, const Dragon& dragon, size_t place) {  // `place` 0 is the best
  constexpr uint32_t kPercent[] = {20, 10, 5};
  return place < std::size(kPercent) ? MedalsIn(FullPower(game, dragon)) * kPercent[place] / 100
                                     : 0;
}

void AwardBonuses(Game& game, const DragonFell& fell) {
  if (fell.dragon.tile.stands != Stands::kWorldDragon) return;
  const std::vector<Standing> guilds = GuildsAgainst(game, fell.dragon);
  for (const auto& [ruler, medals] : fell.dragon.medals) {
    const auto own = std::ranges::find(guilds, GetRuler(game, ruler).guild, &Standing::id);
    const uint32_t bonus =
        own == guilds.end() ? 0 : BonusOfPlace(game, fell.dragon, own - guilds.begin());
    if (AddScore(game, kHuntEvent, ruler, bonus) && ruler == kPlayerId) {
      fell.battle.ShowScore(loot_type_world_boss_score, bonus);
    }
  }
}

void LetAnotherGuildHunt(Game& game, Dragon& dragon, Dice& dice) {
  auto hunters = Others(game);
  const uint64_t own = game.Get<Player>().guild;
  std::erase_if(hunters, [=](auto* each) { return each->guild == 0 || each->guild == own; });
  if (!hunters.empty()) StrikeDragon(game, dragon, dice.OneOf(hunters)->id, dice);
}

void RenewDragons(Game& game, const Renewal&) {
  for (const Tile& tile : Landmarks(game, Stands::kWorldDragon)) {
    if (!DragonOn(game, tile).hatched) RemoveDragon(game, tile.place);
  }
  for (const Tile& tile : FirstLandmarks()) {
    if (tile.stands != Stands::kWorldDragon) continue;
    Dragon& dragon = RaiseDragon(game, tile);
    if (EventRuns(game, kHuntEvent)) LetAnotherGuildHunt(game, dragon, Luck(game));
  }
  ReloadMap(game);  // the slain dragons are back
}

// The hunt had begun before the player arrived.
void FirstWounds(Game& game) {
  Dice dice{kHuntEvent};
  for (const Tile& tile : Landmarks(game, Stands::kWorldDragon))
    LetAnotherGuildHunt(game, DragonOn(game, tile), dice);
}

void ListDragons(Game& game, const CTS_GAMECMD_WORLD_BOSS_GET_CITY_LIST_T& request) {
  std::vector<Tile> tiles = Landmarks(game, Stands::kWorldDragon);
  const MapPlace home = PlayerHome(game);
  std::ranges::stable_sort(tiles, {}, [=](const Tile& tile) {
    return std::hypot(int64_t{tile.place.x} - home.x, int64_t{tile.place.y} - home.y);
  });
  std::vector<WorldBossCityListUnit> rows;
  for (const Tile& tile : PageOf(tiles, request.nPage3, request.nPageSize4)) {
    const Dragon& dragon = DragonOn(game, tile);
    rows.push_back({.szName2 = dragon.name,
                    .nPosX3 = tile.place.x,
                    .nPosY4 = tile.place.y,
                    .nLevel5 = tile.level,
                    .nArmyForce6 = PowerLeft(game, dragon),
                    .nTotalArmyForce7 = FullPower(game, dragon)});
  }
  game.Reply(
      STC_GAMECMD_WORLD_BOSS_GET_CITY_LIST_T{.nTotalNum2 = static_cast<uint32_t>(tiles.size())},
      rows);
}

void ShowWildDragon(Game& game, const CTS_GAMECMD_WORLD_BOSS_GET_CITY_T& request) {
  using Reply = STC_GAMECMD_WORLD_BOSS_GET_CITY_T;
  const Dragon* const dragon = WildDragonAt(game, request.nPosX3, request.nPosY4);
  if (!dragon) return game.Reply(Reply{-1});
  const WorldBossCityDetail detail{.szName2 = dragon->name,
                                   .nPosX3 = request.nPosX3,
                                   .nPosY4 = request.nPosY4,
                                   .nLevel5 = dragon->tile.level,
                                   .nArmyForce6 = PowerLeft(game, *dragon),
                                   .nTotalArmyForce7 = FullPower(game, *dragon)};
  game.Reply(Reply{}, std::vector{detail});
}

// Lists the leading guilds, and the player's whatever its place.
void ListGuildsAgainst(Game& game, const CTS_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_T& request) {
  using Reply = STC_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_T;
  const Dragon* const dragon = WildDragonAt(game, request.nPosX3, request.nPosY4);
  if (!dragon) return game.Reply(Reply{-1});
  std::vector<WorldBossCityRankGuild> rows;
  uint32_t place = 0;
  for (const auto& [guild, medals] : GuildsAgainst(game, *dragon)) {
    if (place < request.nNum5 || guild == game.Get<Player>().guild) {
      rows.push_back({place + 1, guild, medals, GetGuild(game, guild).name,
                      BonusOfPlace(game, *dragon, place)});
    }
    ++place;
  }
  game.Reply(Reply{}, rows);
}

void ListMatesAgainst(Game& game,
                      const CTS_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER_T& request) {
  using Reply = STC_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER_T;
  const Dragon* const dragon = WildDragonAt(game, request.nPosX3, request.nPosY4);
  if (!dragon) return game.Reply(Reply{-1});
  std::vector<WorldBossCityRankGuildMember> rows;
  for (const auto& [ruler, medals] : BestFirst(dragon->medals)) {
    if (ruler == kPlayerId || IsAlly(game, ruler)) {
      rows.push_back({ruler, medals, GetRuler(game, ruler).name});
    }
  }
  game.Reply(Reply{}, rows);
}

void Hatch(Game& game, const CTS_GAMECMD_USE_ITEM_ARMY_WITH_COST_T& request) {
  using Reply = STC_GAMECMD_USE_ITEM_ARMY_WITH_COST_T;
  const uint32_t id = request.nExcelID3, num = request.nNum4;
  const ItemInfo& egg = PelmCmn::GetItemInfo(id, GameTables());
  if (egg.ExcelID == 0) return game.Reply(Reply{Reply::ITEM_NOT_EXIST});
  if (egg.UseType != ItemUse::DRAGON_EGG) return game.Reply(Reply{Reply::ITEM_TYPE_ERR});
  std::vector<ItemUnit> cost = ParseItems(egg.ItemStr.substr(0, egg.ItemStr.find(',')));
  if (cost.empty()) return game.Reply(Reply{Reply::ITEM_CFG_ERR});
  if (num == 0 || Find(game.Get<Bag>().items, id) < num) {
    return game.Reply(Reply{Reply::ITEM_NUM_NOT_ENOUGH});
  }
  for (ItemUnit& item : cost) item.nNum2 = Times(item.nNum2, num);
  if (!TakeItems(game, cost)) return game.Reply(Reply{Reply::EXT_COST_ITEM_NUM_NOT_ENOUGH});
  TakeItems(game, {{id, num}});
  ReportDeed(game, {Deed::kUsedItem, num, id});

  const uint32_t level = id == ItemExcelID::HIGH_DRAGON_EGG ? 4 : 2;
  for (uint32_t i = 0; i < num; ++i) {
    RaiseDragon(game, {PlayerHome(game), Stands::kWorldDragon, level}).hatched = true;
  }
  game.Reply(Reply{0, id, num}, cost);
}

}  // namespace

void AddDragonTamer(Game& game) {
  AnswerEvent<kHuntEvent>(game, kDragonTamerMessages);
  game.On(ListDragons);
  game.On(ShowWildDragon);
  game.On(ListGuildsAgainst);
  game.On(ListMatesAgainst);
  game.On(Hatch);
  game.Once("first_dragon_wounds", FirstWounds);
  game.Every(std::max(GameTables().DragonRefreshTime, 60u), "dragon_renewal", RenewDragons);
  game.Listen(AwardBonuses);
}

}  // namespace server
