#include "server/features/army/defense.h"

#include "protocol/army.h"
#include "server/features/attacks/war.h"
#include "server/world/formations.h"

namespace server {

namespace {

void ListWall(Game& game, const CTS_GAMECMD_GET_WALL_T&) {
  const Wall& wall = game.Get<Wall>();
  game.Reply(STC_GAMECMD_GET_WALL_T{0, 0, wall.auto_assist}, wall.guards);
}

void PostGuards(Game& game, const CTS_GAMECMD_CONFIG_WALL_T& request) {
  using Reply = STC_GAMECMD_CONFIG_WALL_T;
  Wall& wall = game.Get<Wall>();
  const std::vector<ArmyDeploy> guards = ParseFormation(request.nArmyData5);
  if (guards.size() > 6) return game.Reply(Reply{Reply::RST_ARMY_POS_TOO_MANY});
  const Fault fault = CheckFormation(game, guards, wall.guards);
  if (fault == Fault::kBadPlace) return game.Reply(Reply{Reply::RST_ARMY_POS_ERR});
  if (fault == Fault::kTooFew) return game.Reply(Reply{Reply::RST_ARMY_NOT_ENOUGH});
  ReturnArmy(game, wall.guards);
  TakeArmy(game, guards);
  wall.guards = guards;
  game.Reply(Reply{});
  TellWhoDefends(game);
}

void SetAutoAssist(Game& game, const CTS_GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST_T& request) {
  const bool on = game.Get<Wall>().auto_assist = request.bAutoAssist3 == 1;
  game.Reply(STC_GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST_T{0, on});
  TellWhoDefends(game);
}

void CountGuards(Game& game, const RollCall& call) {
  const Wall& wall = game.Get<Wall>();
  call.away.insert(call.away.end(), wall.guards.begin(), wall.guards.end());
}

Wall GrownWall() {
  return {.guards = {{0, 0, 1, 1, 60}, {0, 1, 1, 2, 40}, {1, 1, 2, 1, 50}, {1, 2, 4, 1, 30}}};
}

}  // namespace

void AddDefense(Game& game) {
  game.Keep("wall", game.StartsGrown() ? GrownWall() : Wall{});
  game.On(ListWall);
  game.On(PostGuards);
  game.On(SetAutoAssist);
  game.Listen(CountGuards);
}

}  // namespace server
