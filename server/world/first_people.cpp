#include "server/world/first_people.h"

#include "config/combat_rules.h"
#include "server/core/dice.h"
#include "server/core/tables.h"

namespace server {

namespace {

constexpr uint64_t kFirstRulerId = 2000001;
constexpr size_t kRulerCount = 200;

struct FirstGuild {
  const char *name, *intro;
  uint32_t level, members;
};
// Their ids count up from kIronDawn. Each guild has room for more members. The names have no
// spaces, since players can't use any in theirs.
constexpr FirstGuild kFirstGuilds[] = {
    {"IronDawn", "We rise early and we march together. Donate every day.", 5, 23},
    {"RedHarbour", "The coast is ours. Ask before you gather near it.", 6, 24},
    {"NorthernWatch", "Old hands and new, as long as you answer a call for help.", 4, 18},
    {"СтальнойСоюз", "Один за всех, и все за одного.", 4, 15},
    {"SaltAndSteel", "Traders first, soldiers when we must.", 3, 14},
    {"TheMostHonourableGunners", "Long guns, long names, short wars.", 3, 12},
    {"铁血联盟", "同心协力，守护家园。", 3, 11},
    {"NightShift", "We play while the others sleep.", 2, 10},
    {"DustDevils", "Fast tanks, no questions.", 2, 9},
    {"LanternGuard", "A friendly place for new players.", 2, 8},
    {"FreeCities", "No duties, no orders. Come as you are.", 1, 6},
    {"OilBarons", "", 1, 4},
};

struct Neighbour {
  const char* name;
  uint32_t level, head, vip;
  uint64_t guild;
  int32_t east, south;  // tiles from the player's first city
};
// At most about a minute's march away; from a match for a newcomer to far too strong.
constexpr Neighbour kNeighbours[] = {
    {"Vera Holt", 31, 2, 8, kIronDawn, -3, 2},
    {"Captain Brandt", 29, 1, 5, kIronDawn, 4, 4},
    {"Nia Sol", 27, 4, 3, kIronDawn, -5, -3},
    {"Old Marek", 25, 3, 0, kIronDawn, 1, 6},
    {"Tomas Reef", 22, 1, 0, 0, 3, -3},
    {"Iron Duchess", 22, 2, 6, kIronDawn + 1, -1, -4},
    {"Pip Farthing", 1, 3, 0, 0, 2, 1},
    {"Greta Marsh", 4, 4, 0, 0, -2, -1},
    {"Sergeant Pike", 7, 1, 1, kIronDawn + 1, 0, 3},
    {"Lena Brook", 6, 2, 0, kIronDawn, 4, 0},
    {"Maximiliana von Hohenwaldenburgh", 14, 4, 4, kIronDawn, -6, 4},
    {"Ярослава Мудрая", 12, 2, 2, kIronDawn + 3, 6, -5},
    {"钢铁将军", 16, 3, 5, kIronDawn + 6, -7, -6},
    {"Wolfgang Wilhelm Wonnemeyer III", 10, 1, 0, 0, 7, 3},
    {"Θεόδωρος", 9, 3, 1, kIronDawn, -4, 7},
    {"Søren Ågård", 18, 1, 3, kIronDawn + 2, 8, -1},
};

// Men's and women's names in turn, like the portraits.
constexpr const char* kFirstNames[] = {
    "Anton", "Bella", "Bram", "Clara", "Colin", "Dora",  "Emil",   "Elsa", "Felix", "Freya",
    "Hugo",  "Hanna", "Ivo",  "Ida",   "Jonas", "Kira",  "Leon",   "Mara", "Nils",  "Olga",
    "Oskar", "Petra", "Rolf", "Rosa",  "Simon", "Tilda", "Viktor", "Yara", "Zeno",  "Wanda"};
constexpr const char* kLastNames[] = {
    "Ash",   "Birch", "Crane", "Dunn", "Frost", "Gale",  "Hart", "Kemp",  "Lund",   "Moss",
    "North", "Orr",   "Quill", "Rook", "Stone", "Thorn", "Vale", "Wolfe", "Yarrow", "Sterling"};
constexpr const char* kSignatures[] = {"",
                                       "",
                                       "Peace is cheaper than tanks.",
                                       "Back after supper.",
                                       "Scout me and I scout you.",
                                       "Oil for iron, any time."};

// The higher a ruler's level, the more positions are filled, and with better soldiers.
void Arm(Ruler& ruler, Dice& dice) {
  PlayerFacts facts;
  facts.level = [&] { return ruler.level; };
  const uint32_t most = PelmCmn::GetTotalCom(facts, GameTables());
  const uint32_t filled = std::min(100u, 5 * ruler.level);  // per cent
  for (uint32_t place = 0; place < std::min(6u, 1 + ruler.level / 2); ++place) {
    const uint32_t type = place == 0 ? 1 : dice.Between(1, 4);
    const uint32_t level = std::clamp((ruler.level + dice.Below(4)) / 6, 1u, 5u);
    const uint32_t num = most * filled * dice.Between(70, 100) / 10000;
    ruler.army.push_back({.nRow1 = place / 3,
                          .nCol2 = place % 3,
                          .nExcelID3 = type,
                          .nLevel4 = level,
                          .nNum5 = num});
    ruler.force += PelmCmn::CalcBaseForce(type, level, num, facts, GameTables());
  }
  ruler.total_force = ruler.force + ruler.force / 100 * dice.Below(80);
}

void Furnish(Ruler& ruler, Dice& dice) {
  ruler.castle = std::clamp((ruler.level + 2) / 3, 1u, 10u);
  const CastleInfo& castle = PelmCmn::GetCastleInfo(ruler.castle, GameTables());
  const auto some = [&](uint32_t room) { return room / 100 * dice.Between(40, 100); };
  ruler.owned = {some(castle.IronCap), some(castle.OilCap), some(castle.SiliconCap),
                 some(castle.GoldCap)};
  ruler.signature = dice.OneOf(kSignatures);
  Arm(ruler, dice);
}

// A third of these rulers live in the player's part of the land, the others anywhere.
Ruler Stranger(Dice& dice) {
  const Player player;
  const uint32_t first = dice.Below(std::size(kFirstNames));
  const uint32_t pair = dice.Between(1, 4) / 3;
  Ruler ruler{.name = kFirstNames[first], .head = 2 * pair + 1 + first % 2};
  ruler.name += std::string(" ") + dice.OneOf(kLastNames);
  ruler.level = dice.Between(1, 15);
  ruler.level += dice.Below(16);
  ruler.vip = dice.Below(1 + ruler.level / 3);
  ruler.shielded = dice.Below(8) == 0;
  const uint32_t reach = dice.Below(3) == 0 ? 25 : 180;
  ruler.x = dice.Between(player.x - reach, player.x + reach);
  ruler.y = dice.Between(player.y - reach, player.y + reach);
  return ruler;
}

// Fills up the guilds, and gives their posts to the members of the highest level.
void FillGuilds(std::vector<Ruler>& rulers) {
  auto next = rulers.begin() + std::size(kNeighbours);
  uint64_t id = kIronDawn;
  for (const FirstGuild& guild : kFirstGuilds) {
    for (auto count = std::ranges::count(rulers, id, &Ruler::guild); count < guild.members;
         ++count) {
      (next++)->guild = id;
    }
    std::vector<Ruler*> members;
    for (Ruler& ruler : rulers) {
      if (ruler.guild == id) members.push_back(&ruler);
    }
    std::ranges::stable_sort(members, std::greater(), &Ruler::level);
    constexpr uint32_t kPosts[] = {guild_position_chief, guild_position_vice_chief,
                                   guild_position_elder, guild_position_elder};
    for (size_t i = 0; i < members.size(); ++i) {
      members[i]->post = i < std::size(kPosts) ? kPosts[i] : uint32_t{guild_position_member};
    }
    ++id;
  }
}

std::map<uint64_t, Ruler> MakeRulers() {
  const Player player;
  Dice dice{kFirstRulerId};
  std::vector<Ruler> rulers;
  for (const Neighbour& each : kNeighbours) {
    rulers.push_back({.name = each.name,
                      .head = each.head,
                      .level = each.level,
                      .vip = each.vip,
                      .x = player.x + each.east,
                      .y = player.y + each.south,
                      .guild = each.guild});
  }
  while (rulers.size() < kRulerCount) {
    const Ruler ruler = Stranger(dice);
    const auto within = [&](uint32_t x, uint32_t y, uint32_t tiles) {
      return std::max(x, ruler.x) - std::min(x, ruler.x) <= tiles &&
             std::max(y, ruler.y) - std::min(y, ruler.y) <= tiles;
    };
    const bool taken = std::ranges::any_of(rulers, [&](const Ruler& other) {
      return within(other.x, other.y, 1) || other.name == ruler.name;
    });
    if (!taken && !within(player.x, player.y, 6)) rulers.push_back(ruler);
  }
  FillGuilds(rulers);
  std::map<uint64_t, Ruler> by_id;
  for (Ruler& ruler : rulers) {
    ruler.id = kFirstRulerId + by_id.size();
    Furnish(ruler, dice);
    by_id[ruler.id] = ruler;
  }
  return by_id;
}

}  // namespace

const std::map<uint64_t, Ruler>& FirstRulers() {
  static const auto& rulers = *new std::map(MakeRulers());  // a thread may outlive the statics
  return rulers;
}

std::map<uint64_t, Guild> FirstGuilds() {
  std::map<uint64_t, Guild> guilds;
  for (const FirstGuild& each : kFirstGuilds) {
    const uint64_t id = kIronDawn + guilds.size();
    guilds[id] = {id, each.name, each.intro, each.level, 40 * each.level * each.level};
  }
  return guilds;
}

}  // namespace server
