#include "player/level.h"

#include "config/tables/tables.h"
#include "player/player_record.h"

using CommonData::player_online_info;

uint32_t NextLevelExp() {
  const auto& levels = CommonMB::tables.CharLevelExp_Map;
  const auto next = levels.find(player_online_info.Level + 1);
  return next == levels.end() ? player_online_info.Exp : static_cast<uint32_t>(next->second.Exp);
}

float LevelProgress() {
  const auto needed = static_cast<float>(NextLevelExp());
  return needed > 0 ? static_cast<float>(player_online_info.Exp) / needed : 1;
}
