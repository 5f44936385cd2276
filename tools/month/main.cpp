#include <iomanip>
#include <iostream>

#include "protocol/enums.h"
#include "server/core/work.h"
#include "server/features/city/city.h"
#include "server/features/city/research.h"
#include "server/features/modes/arena.h"
#include "server/features/modes/campaign.h"
#include "server/features/modes/expedition/expedition.h"
#include "server/world/people.h"
#include "tools/month/regular.h"

using namespace server;

static constexpr const char* kHelp =
    "month [DAYS]\n"
    "Plays North Gate as a ruler who logs in each morning and evening and pays nothing.\n"
    "Prints how the city stands each night, and for what part of the day (in percent)\n"
    "its builders were idle and its stores full.\n";

static void PrintDay(Regular& ruler, uint32_t day) {
  static int64_t earned_before = 0;
  static uint32_t built_before = 0;
  Game& game = ruler.game();
  int64_t earned = 0;
  for (const auto& [what, gain] : ruler.gains) earned += std::max<int64_t>(gain.diamonds, 0);
  uint32_t waits = 0, built = 0, studied = 0;
  for (const auto& [event, slot] : game.Get<City>().being_built)
    waits = std::max(waits, SecondsLeft(game, event));
  for (const auto& [slot, building] : game.Get<City>().buildings) built += building.level;
  for (const auto& [tech, level] : game.Get<Research>().levels) studied += level;
  const auto column = [](int width, const auto& value) { std::cout << std::setw(width) << value; };
  column(3, day);
  column(7, ruler.player().level);
  column(8, BuildingLevel(game, BuildingSort::CASTLE));
  column(7, built - std::exchange(built_before, built));
  column(7, waits / 3600);
  const Regular::Rest rest = std::exchange(ruler.rest, {});
  column(6, std::lround(100 * rest.idle / rest.time));
  column(6, std::lround(100 * rest.full / rest.time));
  column(10, studied);
  column(9, ruler.player().force);
  column(10, game.Get<Campaign>().stars.size());
  column(12, game.Get<Expeditions>().max_stage);
  column(7, ArenaRank(game, kPlayerId));
  column(7, GetGuild(game, ruler.player().guild).level);
  column(10, earned - std::exchange(earned_before, earned));
  column(7, ruler.player().owned.diamonds);
  std::cout << std::endl;
}

int main(int count, char** values) {
  const int days = count == 1 ? 30 : count == 2 ? std::atoi(values[1]) : 0;
  if (days <= 0) {
    std::cerr << kHelp;
    return 2;
  }
  constexpr uint32_t kHalfDay = 12 * 3600, kVisit = 25;
  Regular ruler;
  ruler.Begin();
  std::cout << "day  level  castle  built  hours  idle  full  research    power  campaign  "
               "expedition  arena  guild  diamonds   left\n";
  for (int half = 0; half < 2 * days; ++half) {
    const uint32_t next = ruler.now() + kHalfDay;
    ruler.Visit(half == 0 ? 2 * kVisit : kVisit);
    if (half % 2 == 1) PrintDay(ruler, half / 2 + 1);
    ruler.StayAway(next - ruler.now());
  }
  std::cout << "\nexperience  diamonds    resources  from\n";
  for (const auto& [what, gain] : ruler.gains) {
    std::cout << std::setw(10) << gain.exp << std::setw(10) << gain.diamonds << std::setw(13)
              << gain.resources << "  " << what << '\n';
  }
  std::cout << "\ntimes  place in an event\n";
  for (const auto& [place, times] : ruler.places)
    std::cout << std::setw(5) << times << "  " << place << '\n';
}
