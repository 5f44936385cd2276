#include "world/site_rules.h"

#include "config/labels.h"
#include "config/tables/research_tables.h"
#include "config/tables/world_tables.h"
#include "config/tips.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/enums.h"
#include "protocol/world.h"

std::string SitePicture(uint32_t type) {
  switch (type) {
    case WORLD_RESOURCE::IRON_MINE:
      return "IronMine";
    case WORLD_RESOURCE::OIL_MINE:
      return "OilMine";
    case WORLD_RESOURCE::SILICON_MINE:
      return "SiliconMine";
    case WORLD_RESOURCE::GOLDCITY:
      return "GoldMine";
  }
  return "";
}

std::string SiteTitle(uint32_t type, uint32_t level) {
  return PelmCmn::FormatTip(MB_TEXT::WORLD_RES_TITLE, PelmCmn::GetWorldResName(type), level);
}

float SiteYieldPerHour(uint32_t type, uint32_t level) {
  const auto plain =
      static_cast<float>(uint64_t{PelmCmn::GetWorldResInfo(type, level).Production} * 60);
  return (1 + KingdomStatusManager::instance().GetCollectAccRate()) *
         (plain * (1 + PelmCmn::GetTechEffect(TECH_TYPE::COLLECT_ACC)));
}
