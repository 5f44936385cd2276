// The race for development points. Work earns the points that the client's windows promise for it.
#include "config/number_groups.h"
#include "config/numbers.h"
#include "server/core/tables.h"
#include "server/features/events/events.h"
#include "server/world/deeds.h"
#include "server/world/events.h"
#include "server/world/player.h"

namespace server {

namespace {

constexpr uint32_t kRaceEvent = SERVER_EVENT_TYPE::VEVURUZOVIVI;

struct Earning {
  uint32_t way = 0;  // a VEVURUZOVIVI_EVENT_TYPE
  float points = 0;
};

Earning EarningOf(const Done& done) {
  using namespace VEVURUZOVIVI_EVENT_TYPE;
  using namespace PelmCmn;
  const Tables& tables = GameTables();
  const auto count = static_cast<float>(done.count);
  const auto soldier = [&](uint32_t level) {
    return level == 0 ? 0 : GetSoldierInfoFromMb(done.what, level, tables).DevelopPoint;
  };
  switch (done.deed) {
    case Deed::kResearched:
      return {RESEARCH, GetTechInfoFromMb(done.what, done.level, tables).DevelopPoint};
    case Deed::kBuilt:
      return {BUILD, GetBuildingInfoFromMb(done.what, done.level, tables).DevelopPoint};
    case Deed::kTrained:
    case Deed::kMadeMachines:
      return {done.deed == Deed::kTrained || done.from_level != 0 ? TRAINTROOPS : MECH_TROOPS,
              count * (soldier(done.level) - soldier(done.from_level))};
    case Deed::kDrew:
      return {LOTTERY, count * static_cast<float>(GetLotteryInfo(done.what, tables).DevelopPoint)};
    case Deed::kRaisedShip:
      return {
          SPECAIL_TECH,
          static_cast<float>(GetSpecialTechInfoFromMb(done.what, done.level, tables).DevelopScore)};
    default:
      return {};
  }
}

void CountDevelopment(Game& game, const Done& done) {
  const Earning earning = EarningOf(done);
  if (earning.way == 0) return;
  const auto ways = ReadGroups<1>(ScheduleOf(game, kRaceEvent).EventStr);
  if (std::ranges::count(ways, std::array{earning.way}) == 0) return;
  AddScore(game, kRaceEvent, kPlayerId, ToInteger<uint32_t>(earning.points));
}

template <class News, uint32_t kNumber>
void NotifyOfRace(Game& game, const News& round) {
  if (round.event == kRaceEvent) game.PushBytes(kNumber, {});
}

}  // namespace

void AddDevelopment(Game& game) {
  AnswerEvent<kRaceEvent>(game, kDevelopmentMessages);
  game.Listen(CountDevelopment);
  game.Listen(NotifyOfRace<RoundBegan, GAMECMD_ACTIVITY_DEVELOP_BEGIN_NOTIFY>);
  game.Listen(NotifyOfRace<RoundEnded, GAMECMD_ACTIVITY_DEVELOP_END_NOTIFY>);
}

}  // namespace server
