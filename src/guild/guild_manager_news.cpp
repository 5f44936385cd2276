// What happens in the guild: its log, and the members who are under attack.
#include "guild/guild_manager.h"
#include "guild/windows/guild_war_situation_win.h"
#include "net/request.h"
#include "shell/windows/again.h"
#include "world/tile_cache.h"

void GuildManager::ReqGuildEvent(uint32_t type, uint32_t page, uint32_t page_size,
                                 bool show_loading) {
  Send(CTS_GAMECMD_GET_GUILD_EVENT_T{
      .nEventType3 = type, .nPage4 = event_page.Ask(page), .nPageSize5 = page_size});
  Await(GAMECMD_GET_GUILD_EVENT, show_loading);
}

void GuildManager::ReqGuildEventRst(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_GUILD_EVENT_T, GuildEvent>(body);
  if (reply.nRst1 == 0) {
    event_list = std::move(rows);
    guild_event_max = reply.nTotalNum2;
    event_page.Confirm(guild_event_max);
  }
}

void GuildManager::SetWarSituation(bool under_attack) {
  // A member's city may have started or stopped burning.
  if (war_situation || under_attack) TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  war_situation = under_attack;
  RefreshBadge();
}

void GuildManager::GetWarSituationStatus() { Ask(CTS_GAMECMD_IS_GUILD_MEMBER_IN_COMBAT_T{}); }

void GuildManager::GetWarSituationStatusRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_IS_GUILD_MEMBER_IN_COMBAT_T>(body);
  SetWarSituation(reply.bInCombat1 == 1);
}

void GuildManager::AllianceWarSitutationNotify(Body) { SetWarSituation(true); }

void GuildManager::GetAllianceWarSitutation() { Ask(CTS_GAMECMD_GET_GUILD_COMBAT_STATUS_T{}); }

void GuildManager::GetAllianceWarSitutationRst(Body body) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_GUILD_COMBAT_STATUS_T, GuildCombatStatus>(body);
  if (reply.nRst1 != 0) return;
  war_situation_list = std::move(rows);
  if (war_situation_list.empty()) SetWarSituation(false);
  OpenInPlace<GuildWarSituationWin>().InitialData();
}
