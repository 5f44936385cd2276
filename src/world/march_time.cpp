#include "world/march_time.h"

#include "config/tables/research_tables.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/enums.h"
#include "shell/format/format.h"

int32_t MarchSecondsTo(uint32_t x, uint32_t y) {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  return MarchSeconds(
      {player.PosX, player.PosY}, {x, y},
      KingdomStatusManager::instance().GetStatusAddRate(STATUS_DETAIL_TYPE::MARCH_ACC),
      PelmCmn::GetTechEffect(TECH_TYPE::MARCH_ACC));
}

std::string MarchTimeText(uint32_t x, uint32_t y, ShortMarch look) {
  const int32_t seconds = MarchSecondsTo(x, y);
  std::string time = PelmCmn::GetTimeStrFromSec(seconds);
  if (seconds >= 3600)
    time = "[FF0000]" + time + "[-]";
  else if (look == ShortMarch::kWhite)
    time = "[FFFFFF]" + time + "[-]";
  return PelmCmn::FormatTip(MB_TEXT::MARCH_TIME, time);
}
