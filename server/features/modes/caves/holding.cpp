// What happens in the caves: they are laid out, manned and fought for, and pay their holders.
#include "server/features/modes/caves/holding.h"

#include <ranges>

#include "config/tables/tables.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/attacks/war.h"
#include "server/world/events.h"
#include "server/world/formations.h"
#include "server/world/mail.h"

namespace server {

namespace {

// Ids run from 1 to this count. The draws for the free caves in LayOutCaves have to stay within
// it.
constexpr uint32_t kCaveCount = 10, kCaveEvent = SERVER_EVENT_TYPE::ALLIANCE_CRYSTAL;

// These events are planned only while the player is in a cave.
struct CaveTick {};  // a reward is due, or the caves' time is over
struct CaveMateComes {};
struct CaveRivalComes {};

const AllianceCrystalCfg& CaveRules() { return GameTables().AllianceCrystal_Cfg; }
// At least 1, because the reward arithmetic below divides by it.
uint32_t RewardPeriod() { return std::max(CaveRules().RewardTime, 1u); }

uint32_t ProductionOf(const Cave& cave) {
  return PelmCmn::GetAllianceCrystalCaveData(cave.id, GameTables()).Production;
}

Reward Crystals(uint32_t count) { return {.items = {{ItemExcelID::CRYSTAL, count}}}; }

// Grows with the level. Level 1 gets three troops of 80 at troop level 1, all in row 0; level 6
// and up fill both rows with six, and level 10 has 800 in each at troop level 5. The kinds rotate
// with the level.
std::vector<ArmyDeploy> FreshGarrison(uint32_t level) {
  std::vector<ArmyDeploy> army;
  for (uint32_t place = 0; place < std::min(6u, 3 + level / 2); ++place) {
    army.push_back({.nRow1 = place / 3,
                    .nCol2 = place % 3,
                    .nExcelID3 = (place + level) % 4 + 1,
                    .nLevel4 = (level + 1) / 2,
                    .nNum5 = 80 * level});
  }
  return army;
}

// The ruler whose level suits this cave best, of those who are `wanted`, have troops at home and
// are in no cave. Id 0 if there is none.
template <class Wanted>
Ruler MatchFor(Game& game, const Cave& cave, const Wanted& wanted) {
  // How far a ruler is from the level that suits the cave: 6 for cave 1, 11 for cave 3 (15 / 2 is
  // cut to 7), 29 for cave 10. The signed 64-bit type lets a ruler below that level give a
  // negative difference instead of a huge one.
  const auto off = [&](const Ruler& ruler) {
    return std::abs(int64_t{ruler.level} - (4 + cave.id * 5 / 2));
  };
  Ruler best;
  for (const Ruler* each : Others(game)) {
    // On a tie the earlier ruler stays. Comparing levels first spares the searches below for those
    // who could not win anyway.
    if (each->guild == 0 || (best.id != 0 && off(*each) >= off(best))) continue;
    if (!wanted(*each) || PostOf(game, each->id).cave) continue;
    // A ruler without troops leaves `best` untouched, so the search goes on with the last good
    // match.
    if (const Ruler ruler = GetRuler(game, each->id); !ruler.army.empty()) best = ruler;
  }
  return best;
}

// Leaving out guilds that hold a cave already keeps the rule of one cave for each guild, both in a
// new layout and in later raids.
Ruler RivalFor(Game& game, const Cave& cave) {
  return MatchFor(game, cave, [&](const Ruler& ruler) {
    return ruler.guild != game.Get<Player>().guild && !HoldsCave(game, ruler.guild);
  });
}

// Another member of the guild that holds the cave takes the lowest free position.
void AddCaveDefender(Game& game, Cave& cave) {
  const Ruler mate = MatchFor(game, cave, [&](const Ruler& it) { return it.guild == cave.guild; });
  uint32_t position = 1;
  while (cave.defenders.contains(position)) ++position;
  // With positions 1 to 5 taken the search stops at 6, and nobody comes.
  if (mate.id != 0 && position <= kCavePositions)
    TakePost(game, {&cave, position}, mate.id, mate.army);
}

// Three stay free: the easiest, another easy one and a deep one.
void LayOutCaves(Game& game, Caves& caves) {
  // Both times are set before anyone moves in: HoldsCave answers false once `end` has passed, so
  // with the old `end` one guild could be given several caves.
  caves.begin = game.Now();
  // The layout never outlasts the event, however long the reset time is.
  caves.end = caves.begin +
              std::min(std::max(CaveRules().ResetTime, 1u), EventSecondsLeft(game, kCaveEvent));
  // The caves go in by id without a gap, since FindCave turns an id into an index.
  for (uint32_t id = 1; id <= kCaveCount; ++id) caves.all.push_back({id, 0, {}, FreshGarrison(id)});
  const uint32_t easy = Luck(game).Between(3, 5), deep = Luck(game).Between(6, 9);
  // The deepest caves choose first, so the strong rulers they need are not used up by easier ones.
  for (Cave& cave : caves.all | std::views::reverse) {
    if (cave.id == 1 || cave.id == easy || cave.id == deep) continue;
    const Ruler first = RivalFor(game, cave);
    if (first.id == 0) continue;
    TakePost(game, {&cave, 1}, first.id, first.army);
    // Cave 10 asks for five more defenders but has four positions left, so the last call does
    // nothing.
    for (uint32_t more = cave.id / 2; more > 0; --more) AddCaveDefender(game, cave);
  }
}

void SendPlayerHome(Game& game) {
  const CavePost post = PostOf(game, kPlayerId);
  if (!post.cave) return;
  LeavePost(game, post);
  game.PushBytes(GAMECMD_GLOBAL_MINE_ARMY_RECALL_NOTIFY, {});
}

// SecondsToCaveReward gives a full period at the very moment of a reward, so planning from there
// leads to the next reward and not to the same one again.
void PlanCaveTick(Game& game) {
  game.At(std::min(game.Now() + SecondsToCaveReward(game), game.Get<Caves>().end), CaveTick{});
}

void TickCave(Game& game, const CaveTick&) {
  const CavePost post = PostOf(game, kPlayerId);
  if (!post.cave) return;
  // A full period left means a reward falls due right now. With begin 1000 and a period of 600, a
  // tick at 1600 pays, while a tick at an end of 1900 has 300 left and pays nothing.
  if (SecondsToCaveReward(game) == RewardPeriod()) Give(game, Crystals(ProductionOf(*post.cave)));
  game.Now() < game.Get<Caves>().end ? PlanCaveTick(game) : SendPlayerHome(game);
}

// Only two guild mates come, which leaves the player room to move.
void SendCaveMate(Game& game, const CaveMateComes& again) {
  Cave* const cave = PostOf(game, kPlayerId).cave;
  // Nothing is planned again once three defenders stand here, so mates stop coming for the rest of
  // the player's stay, even if some fall later.
  if (!cave || cave->defenders.size() >= 3) return;
  AddCaveDefender(game, *cave);
  game.At(game.Now() + 60, again);
}

void SendCaveRival(Game& game, const CaveRivalComes& again) {
  const Cave* const cave = PostOf(game, kPlayerId).cave;
  if (!cave) return;
  // Planned before the raid, because losing the post cancels this event. Planned afterwards, it
  // would remain for a player who has left.
  game.At(game.Now() + 20 * 60, again);
  if (const Ruler rival = RivalFor(game, *cave); rival.id != 0) RaidCave(game, rival.id);
}

void LeaveCaveWithGuild(Game& game, const ChangedGuild& change) {
  // Goes through SendPlayerHome so that the client hears of it; other rulers just leave their
  // post.
  if (change.ruler == kPlayerId) return SendPlayerHome(game);
  if (const CavePost post = PostOf(game, change.ruler); post.cave) LeavePost(game, post);
}

void CountCaveTroops(Game& game, const RollCall& roll) {
  const CavePost post = PostOf(game, kPlayerId);
  if (post.cave) std::ranges::copy(post.defender().army, std::back_inserter(roll.away));
}

Battle FightGarrison(Game& game, Cave& cave, const Side& attacker) {
  const GarrisonBonus bonus = GarrisonBonusNow(game);
  const Side garrison{.name = "Cave garrison",
                      .level = 3 * cave.id,
                      .army = ToCombatUnits(cave.garrison, bonus.attack, bonus.defence)};
  const Battle battle = Fight(game, combat_type_global_mine, attacker, garrison);
  // The losses stay, so the next attacker meets what is left of the garrison.
  cave.garrison = ToArmyDeploy(battle.Defenders());
  return battle;
}

Battle FightDefender(Game& game, const CavePost post, const Side& attacker) {
  // Copied, because LeavePost erases the defender and post.defender() would throw after that.
  const uint64_t ruler = post.defender().ruler;
  const Battle battle = Fight(game, combat_type_global_mine_pvp, attacker,
                              SideOf(game, {ruler, post.defender().army}));
  // Stored before LeavePost, which returns this army to the stock: only the survivors may go home.
  post.defender().army = ToArmyDeploy(battle.Defenders());
  if (ruler == kPlayerId || attacker.id == kPlayerId) Report(game, battle, 0, " in the caves");
  // An army without survivors falls even if the attacker did not win. StormCave then lets nobody
  // move in, and an emptied cave is free again.
  const bool falls = battle.Won() || post.defender().army.empty();
  if (falls) LeavePost(game, post);
  if (ruler == kPlayerId) {
    // The result is told from the attacker's side: a win means that the player's troops were
    // driven out.
    game.Push(GAMECMD_COMBAT_RESULT_NOTIFY_GLOBAL_MINE,
              STC_GAMECMD_COMBAT_RESULT_NOTIFY_GLOBAL_MINE_T{falls ? combat_result_win
                                                                   : combat_result_lose});
  }
  return battle;
}

}  // namespace

Caves& OpenCaves(Game& game) {
  Caves& caves = game.Get<Caves>();
  if (game.Now() < caves.end) return caves;
  // Has to come before the clearing: the player's troops here exist only in the old layout and
  // would be lost with it.
  SendPlayerHome(game);
  caves.all.clear();
  // Without the event the list stays empty and `end` stays in the past, so each later call looks
  // again.
  if (EventSecondsLeft(game, kCaveEvent) != 0) LayOutCaves(game, caves);
  return caves;
}

bool HoldsCave(Game& game, uint64_t guild) {
  const Caves& caves = game.Get<Caves>();
  // An old layout remains stored until OpenCaves runs, hence the check of the time. Guild 0 is
  // ruled out because free caves carry it.
  return guild != 0 && game.Now() < caves.end && std::ranges::count(caves.all, guild, &Cave::guild);
}

// Ignores the time on purpose of use: an expired layout is still searched, which is how
// SendPlayerHome finds the troops to bring back.
CavePost PostOf(Game& game, uint64_t ruler) {
  for (Cave& cave : game.Get<Caves>().all) {
    for (const auto& [position, defender] : cave.defenders) {
      if (defender.ruler == ruler) return {&cave, position};
    }
  }
  return {};
}

void TakePost(Game& game, CavePost post, uint64_t ruler, const std::vector<ArmyDeploy>& army) {
  post.cave->guild = GetRuler(game, ruler).guild;
  post.cave->defenders[post.position] = {ruler, army, game.Now()};
  // The stock and the planned events concern the player alone.
  if (ruler != kPlayerId) return;
  TakeArmy(game, army);
  PlanCaveTick(game);
  game.At(game.Now() + 30, CaveMateComes{});
  game.At(game.Now() + 12 * 60, CaveRivalComes{});
}

void LeavePost(Game& game, CavePost post) {
  Cave& cave = *post.cave;
  // A copy, since the entry is erased next and its army and `since` are needed further down.
  const CaveDefender defender = post.defender();
  cave.defenders.erase(post.position);
  // The id must survive the reset, because CrystalsOf still reads the cave's production through it
  // below.
  if (cave.defenders.empty()) cave = {cave.id, 0, {}, FreshGarrison(cave.id)};
  if (defender.ruler != kPlayerId) return;
  ReturnArmy(game, defender.army);
  game.Cancel(CaveTick{});
  game.Cancel(CaveMateComes{});
  game.Cancel(CaveRivalComes{});
  // TickCave has given these crystals reward by reward; the mail sums them up, and a stay without
  // a reward brings none.
  if (const uint32_t crystals = CrystalsOf(game, cave, defender)) {
    SendMail(game, {.title = "Back from the crystal cave",
                    .text = "While your troops held it, they sent you this:",
                    .flag = MAIL_FLAG_SHOW_LOOT,
                    .data = DataConvert::StrToBytes(LootText(LootOf(Crystals(crystals))))});
  }
}

uint32_t SecondsToCaveReward(Game& game) {
  return RewardPeriod() - (game.Now() - game.Get<Caves>().begin) % RewardPeriod();
}

// Counts the reward moments passed, not the length of the stay. With a period of 600, staying from
// second 550 to 650 after `begin` earns one reward, and from 650 to 1190 none.
uint32_t CrystalsOf(Game& game, const Cave& cave, const CaveDefender& defender) {
  const auto rewards = [&](uint32_t at) { return (at - game.Get<Caves>().begin) / RewardPeriod(); };
  const uint32_t now = defender.since + SecondsSince(game, defender.since);
  return (rewards(now) - rewards(defender.since)) * ProductionOf(cave);
}

GarrisonBonus GarrisonBonusNow(Game& game) {
  const uint32_t period = std::max(CaveRules().BuffTime, 1u);
  const uint32_t left = period - (game.Now() - game.Get<Caves>().begin) % period;
  // The seed is the moment the period ends, which is the same throughout the period, so the bonus
  // need not be stored. With begin 1000 and a period of 600, 1100 + 500 and 1500 + 100 both give
  // 1600. A draw of 3 means 0.15, on attack or defence.
  Dice dice{game.Now() + left};
  const float bonus = static_cast<float>(dice.Between(1, 5)) / 20;
  return dice.Below(2) == 0 ? GarrisonBonus{bonus, 0, left} : GarrisonBonus{0, bonus, left};
}

Battle StormCave(Game& game, Cave& cave, const Side& attacker) {
  const Battle battle =
      cave.defenders.empty()
          ? FightGarrison(game, cave, attacker)
          : FightDefender(game, {&cave, cave.defenders.rbegin()->first}, attacker);
  const std::vector<ArmyDeploy> left = ToArmyDeploy(battle.Attackers());
  // The survivors return before TakePost, which takes the player's army out of the stock once
  // more.
  if (attacker.id == kPlayerId) ReturnArmy(game, left);
  if (battle.Won() && cave.defenders.empty()) TakePost(game, {&cave, 1}, attacker.id, left);
  return battle;
}

void RaidCave(Game& game, uint64_t rival) {
  Cave* const cave = PostOf(game, kPlayerId).cave;
  Side side = RulerSide(game, rival, Losses::kAway);
  // Each win removes the defender at the highest position, so the loop ends when the rival loses
  // or, with the last defender gone, has moved in through StormCave. With the player at position 1
  // and mates at 2 and 3, the mates fight first.
  while (cave && !PostOf(game, rival).cave) {
    const Battle battle = StormCave(game, *cave, side);
    if (!battle.Won()) return;
    // The survivors of one fight go on to the next, so each defender weakens the rival for those
    // below.
    side.army = battle.Attackers();
  }
}

void AddCaveHolding(Game& game) {
  game.Keep<Caves>("caves");
  game.OnTime("cave_tick", TickCave);
  game.OnTime("cave_mate_comes", SendCaveMate);
  game.OnTime("cave_rival_comes", SendCaveRival);
  game.Listen(LeaveCaveWithGuild);
  game.Listen(CountCaveTroops);
}

}  // namespace server
