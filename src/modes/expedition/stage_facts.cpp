#include "modes/expedition/stage_facts.h"

#include "config/combat_rules.h"
#include "config/count_text.h"
#include "config/find.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "protocol/expedition.h"

uint32_t ExpeditionLevelForce(uint32_t stage, uint32_t level) {
  return std::max(0, PelmCmn::GetBTLevelForce(PelmCmn::GetBTLevelInfoFromMb(stage, level)));
}

std::string ExpeditionForceText(uint32_t stage) {
  uint64_t sum = 0;
  for (uint32_t level = 1; level <= kExpeditionLevels; ++level) {
    sum += ExpeditionLevelForce(stage, level);
  }
  return PelmCmn::FormatTip(MB_TEXT::FORCE_TITLE, PelmCmn::GetNumStr(sum));
}

std::string ExpeditionTitle(uint32_t stage) {
  const std::string& name = Find(CommonMB::tables.BTDesc_Map, stage).Name;
  return name.empty() ? PelmCmn::GetWarnErrTipFromMB(MB_TEXT::BT_TITLE) : name;
}
