#pragma once

#include "protocol/march.h"
#include "server/world/fight.h"
#include "server/world/formations.h"
#include "server/world/rewards.h"

// The player's armies on the map: out, at the target, staying, back. The course is the same for
// every kind; a feature says once what happens along it. Lists, details, speed-ups and the recalls
// of marches and collections are answered here.
//
//   void Arrive(Game& game, March& march) {
//     const Battle battle = Assault(game, march, combat_type_worldres, guards);
//     if (battle.Won()) Gather(game, march, {.type = 1, .level = 3, .rate = 2.5f});
//     game.Push(GAMECMD_COMBAT_RESULT_WORLDRES, ...);
//   }
//   OnMarch(game, combat_type_worldres, {.arrive = Arrive, .leave = FreeSite, .home = TellHome});
//
//   const Departure left = SendMarch(game, {.combat_type = ..., .x = x, .y = y, .army = rows});
//   game.Reply(STC_GAMECMD_START_COMBAT_WORLDRES_T{left.result, left.seconds});
namespace server {

// What a site or a crystal mine gives to those who stay there.
struct Yield {
  uint32_t type = 0, level = 0;  // RESOURCE_TYPE of a site
  float rate = 0;                // each second, before the player's bonus; crystals each minute
  uint32_t most = 0;             // 0: as much as they can carry
};

struct March {
  static constexpr uint32_t kStaying = 0;

  // ---- said by who sends it
  uint32_t combat_type = 0;
  uint32_t x = 0, y = 0;
  std::string name{};   // of the target; of a resource site "type*level"
  uint64_t target = 0;  // for the feature: the ruler, the dragon ...
  std::vector<ArmyDeploy> army{};

  // ---- changed on its way
  Reward loot{};  // given when it is home

  // ---- kept here
  uint32_t leg = march_type_advance;  // a MARCH_TYPE, or kStaying
  uint64_t id = 0;                    // the event that the client knows it by, from start to end
  uint32_t way = 0;                   // seconds from the city to the target
  uint64_t work = 0;                  // of the leg that it is on
  uint32_t since = 0, until = 0;      // of the stay; until 0: for good
  Yield yield{};
  float rate = 0;         // with the bonus
  uint32_t gathered = 0;  // before `since`
};

struct Course {
  // At the target. Unless it is told to stay, it then turns home; without troops it is gone.
  void (*arrive)(Game&, March&) = nullptr;
  // Its stay ends, for whatever reason. What it gathered is in its loot by now.
  void (*leave)(Game&, March&) = nullptr;
  // Troops and loot are in the city again; this pushes the news.
  void (*home)(Game&, const March&) = nullptr;
};
void OnMarch(Game& game, uint32_t combat_type, const Course& course);

struct Departure {
  // As most replies to a start number them.
  enum Result : int32_t {
    kOk = 0,
    kNoArmy = -1,
    kBadPlace = -3,
    kQueueFull = -4,
    kTooFew = -10,
    kNoEnergy = -200,
  };
  int32_t result = kOk;
  uint64_t id = 0;
  uint32_t seconds = 0;
};
// Takes a point of energy, and the troops, which the client takes off its stock itself.
Departure SendMarch(Game& game, March march);
bool MayMarch(Game& game);  // his VIP level allows one more

// For `arrive`. It fights those who stand at its target, and keeps who is left.
Battle Assault(Game& game, March& march, uint32_t combat_type, Side defender);
// It stays so many seconds, or with 0 until it is sent home.
void Stay(Game& game, March& march, uint32_t seconds = 0);
// It stays until it is full, and is listed among the collections meanwhile.
void Gather(Game& game, March& march, const Yield& yield);
// After losses at its site it carries less and is full sooner. The player is told.
void GatherWithFewer(Game& game, March& march);

// Turns a march or ends a stay, and returns the seconds to the city. Of that nothing is pushed;
// attacks on the place that it leaves are called off.
uint32_t SendHome(Game& game, uint64_t id);
uint32_t RecallPrice();  // in diamonds, when that is the player's wish

// By id. Their troops and loot may be changed, by a fight at their site for one. Who has lost all
// troops is gone, but not before the event in hand is over.
std::map<uint64_t, March>& Marches(Game& game);
March* StayingAt(Game& game, uint32_t x, uint32_t y);  // null: none

// ---- Another ruler's march to the player's city or to a tile that he holds.

struct Incoming {
  uint32_t combat_type = 0;  // attacks are announced and listed here, help by its own feature
  uint64_t ruler = 0;
  uint32_t x = 0, y = 0;
  std::string name{};  // of what he marches on
  std::vector<ArmyDeploy> army{};
  uint32_t seconds = 0;
  uint64_t to_free = 0;  // of a rescue that is an attack: the ruler whose city the player occupies

  uint64_t id = 0;
  uint32_t end = 0;
};

void OnIncoming(Game& game, uint32_t combat_type, void (*arrive)(Game&, const Incoming&));
uint64_t SendIncoming(Game& game, Incoming march);
bool IsAttack(const Incoming& march);
void CallOff(Game& game, uint64_t id);  // the player is told
void CallOffAllTo(Game& game, uint32_t x, uint32_t y);
const std::map<uint64_t, Incoming>& Incomings(Game& game);

void AddMarches(Game& game);
void AddIncoming(Game& game);

}  // namespace server
