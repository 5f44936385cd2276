#pragma once

#include "protocol/march.h"
#include "server/world/fight.h"
#include "server/world/formations.h"
#include "server/world/rewards.h"

// The player's marches: the way out, the arrival, perhaps a stay, and the way back. The course is
// the same for every kind of march; a feature registers what happens along it. The client's
// requests for lists and details, and its recalls of marches and collections, are answered here.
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

// What a site or a crystal mine gives to the troops that stay there.
struct Yield {
  uint32_t type = 0, level = 0;  // RESOURCE_TYPE of a site
  float rate = 0;                // per second, crystals per minute; without the player's bonus
  uint32_t most = 0;             // 0: as much as they can carry
};

struct March {
  static constexpr uint32_t kStayingLeg = 0;

  // ---- set by the sender
  uint32_t combat_type = 0;
  uint32_t x = 0, y = 0;
  std::string name{};   // the target's; for a resource site "type*level"
  uint64_t target = 0;  // for the feature: the ruler, the dragon ...
  std::vector<ArmyDeploy> army{};

  // ---- changed on its way
  Reward loot{};  // given when the march is home

  // ---- kept here
  uint32_t leg = march_type_advance;  // a MARCH_TYPE, or kStayingLeg
  uint64_t id = 0;                    // the event that the client knows it by, from start to end
  uint32_t way = 0;                   // seconds from the city to the target
  uint64_t work = 0;                  // the Work of the current leg
  uint32_t since = 0, until = 0;      // of the stay; `until` 0: no end
  Yield yield{};
  float rate = 0;         // the yield's rate with the player's bonus
  uint32_t gathered = 0;  // the amount before `since`
};

// The callbacks of a feature for its marches.
struct Course {
  // The march is at its target. Unless it is told to stay, it then turns home, or is removed if no
  // troops are left.
  void (*arrive)(Game&, March&) = nullptr;
  // The stay ends, for whatever reason. What was gathered is already in the loot.
  void (*leave)(Game&, March&) = nullptr;
  // Troops and loot are back in the city; this must push the news.
  void (*home)(Game&, const March&) = nullptr;
};
void OnMarch(Game& game, uint32_t combat_type, const Course& course);

struct Departure {
  // The values are the codes that most replies to a start have.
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
// Takes a point of energy and the troops. The client subtracts the troops from its stock itself.
Departure SendMarch(Game& game, March march);
bool MayMarch(Game& game);  // the VIP level allows one more

// For `arrive`: the march fights the defender of its target, and keeps the survivors.
Battle Assault(Game& game, March& march, uint32_t combat_type, Side defender);
// The march stays for `seconds`, or until it is sent home if that is 0.
void Stay(Game& game, March& march, uint32_t seconds = 0);
// The march stays until it is fully loaded, and is listed among the collections meanwhile.
void Gather(Game& game, March& march, const Yield& yield);
// After losses at its site a march can carry less, and is full sooner. The player is told.
void GatherWithFewer(Game& game, March& march);

// Turns a march back or ends its stay, and returns the seconds to the city. The client isn't told;
// attacks on the place that the march leaves are called off.
uint32_t SendHome(Game& game, uint64_t id);
uint32_t RecallPrice();  // in diamonds, when the player calls a march back

// All marches, by id. Their troops and loot may be changed, for example by a fight at their site. A
// march that turns home without troops is removed at the end of the current event.
std::map<uint64_t, March>& Marches(Game& game);
March* StayingAt(Game& game, uint32_t x, uint32_t y);  // null: no march stays there

// ---- Another ruler's march to the player's city or to a tile that the player holds.

struct Incoming {
  uint32_t combat_type = 0;  // attacks are announced and listed here, help by its own feature
  uint64_t ruler = 0;
  uint32_t x = 0, y = 0;
  std::string name{};  // the target's
  std::vector<ArmyDeploy> army{};
  uint32_t seconds = 0;
  uint64_t to_free = 0;  // for a rescue that is an attack: the ruler whose city the player occupies

  uint64_t id = 0;
  uint32_t end = 0;
};

void OnIncoming(Game& game, uint32_t combat_type, void (*arrive)(Game&, const Incoming&));
uint64_t SendIncoming(Game& game, Incoming march);
bool IsAttack(const Incoming& march);
void CallOff(Game& game, uint64_t id);  // removes the march, and tells the player
void CallOffAllTo(Game& game, uint32_t x, uint32_t y);
const std::map<uint64_t, Incoming>& Incomings(Game& game);

void AddMarches(Game& game);
void AddIncoming(Game& game);

}  // namespace server
