#include "server/features/quests/calendar.h"

#include "protocol/calendar.h"
#include "server/core/days.h"
#include "server/core/tables.h"
#include "server/world/rewards.h"

namespace server {

namespace {

constexpr uint32_t kCalendarType = 1;

void TellCalendar(Game& game, const CTS_GAMECMD_GET_ONLINE_QUEST_T&) {
  Calendar& calendar = game.Get<Calendar>();
  // Earlier versions saved only the UTC day. If it may have been the player's yesterday, assume so.
  if (calendar.last_visit == 0) {
    const uint32_t begun = calendar.last_seen * kSecondsADay;
    const uint32_t yesterdays_noon = NextMidnight(game.Now()) - kSecondsADay * 3 / 2;
    calendar.last_visit = std::clamp(yesterdays_noon, begun, begun + kSecondsADay - 1);
  }
  calendar.last_seen = game.Now() / kSecondsADay;
  const int32_t new_days = NewDays(game, calendar.last_visit);
  if (new_days > 0) {
    const bool goes_on =
        new_days == 1 && calendar.reached < GameTables().ContinuesLoginReward_List.size();
    calendar.reached = goes_on ? calendar.reached + 1 : 1;
    calendar.waiting.push_back(calendar.reached);
  }
  std::vector<OnlineQuestRecord> days;
  for (const uint32_t day : calendar.waiting) days.push_back({kCalendarType, day});
  game.Reply(STC_GAMECMD_GET_ONLINE_QUEST_T{0, 1, static_cast<uint32_t>(days.size())},
             std::vector<OnlineQuest>{{kCalendarType, calendar.reached}}, days);
}

void ClaimCalendarDay(Game& game, const CTS_GAMECMD_FINISH_ONLINE_QUEST_T& request) {
  using Reply = STC_GAMECMD_FINISH_ONLINE_QUEST_T;
  auto& waiting = game.Get<Calendar>().waiting;
  const auto day = std::ranges::find(waiting, request.nVal4);
  if (request.nType3 != kCalendarType || day == waiting.end()) return game.Reply(Reply{-1});
  waiting.erase(day);
  const ContinuesLoginReward& row = PelmCmn::GetNextDayReward(request.nVal4, GameTables());
  Give(game, {.goods = {.diamonds = row.GemReward},
              .vip_points = row.VipPoint,
              .items = ParseItems(row.ItemStr)});
  PushPlayer(game);  // redraws the top bar, which shows the VIP level
  const Player& player = game.Get<Player>();
  game.Reply(Reply{.nType2 = kCalendarType,
                   .nVal3 = request.nVal4,
                   .nVip4 = player.vip,
                   .nVipPoint5 = player.vip_points});
}

}  // namespace

void AddCalendar(Game& game) {
  game.Keep<Calendar>("calendar");
  game.On(TellCalendar);
  game.On(ClaimCalendarDay);
}

}  // namespace server
