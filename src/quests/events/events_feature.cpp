#include "quests/events/events_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "quests/events/arena_event_win.h"
#include "quests/events/event_detail_wins.h"
#include "quests/events/event_manager.h"
#include "quests/events/event_win.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "quests/events/vevuru_zovivi_win.h"

void AddEventsFeature() {
  engine::Register<EventManager>("EventManager");
  engine::Register<EventWin>("EventWin");
  engine::Register<EventItem>("EventItem");
  engine::Register<AchievementWin>("AchievementWin");
  engine::Register<UniversalEventWin>("UniversalEventWin");
  engine::Register<EventIntroWin>("EventIntroWin");
  engine::Register<EventBoardPanel>("EventBoardPanel");
  engine::Register<EventRankItem>("EventRankItem");
  engine::Register<RankRewards>("RankRewards");
  engine::Register<EventMarks>("EventMarks");
  engine::Register<AchieveRewardItem>("AchieveRewardItem");
  engine::Register<VevuruZoviviManager>("VevuruZoviviManager");
  engine::Register<VevuruZoviviWin>("VevuruZoviviWin");
  engine::Register<ArenaEventManager>("ArenaEventManager");
  engine::Register<ArenaEventWin>("ArenaEventWin");

  OnReply<&EventManager::GetEventStatusArrayRst>(GAMECMD_ACTIVITY_GET_STATUS);
  OnReply<&EventManager::GetEventWinnerRst>(GAMECMD_ACTIVITY_GET_CHAMPION);
  OnReply<&EventManager::FirstBuyRst>(GAMECMD_FIRST_RECHARGE_AWARD);
  OnReply<&EventManager::TotalBuyRst>(GAMECMD_TOTAL_RECHARGE_AWARD);

  OnReply<&VevuruZoviviManager::GetStatusRst>(GAMECMD_ACTIVITY_DEVELOP_GET_STATUS);
  OnReply<&VevuruZoviviManager::GetCurrentRankRst>(GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER);
  OnReply<&VevuruZoviviManager::GetHistoryRankRst>(GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER_LAST);
  OnReply<&VevuruZoviviManager::BeginNotify>(GAMECMD_ACTIVITY_DEVELOP_BEGIN_NOTIFY);
  OnReply<&VevuruZoviviManager::EndNotify>(GAMECMD_ACTIVITY_DEVELOP_END_NOTIFY);

  OnReply<&ArenaEventManager::GetStatusRst>(GAMECMD_ACTIVITY_ARENA_GET_STATUS);
  OnReply<&ArenaEventManager::GetCurrentRankRst>(GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER);
  OnReply<&ArenaEventManager::GetHistoryRankRst>(GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER_LAST);
}
