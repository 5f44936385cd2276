#include "march/siege/siege_detail_win.h"

#include "config/numbers.h"
#include "config/switches.h"
#include "config/tips.h"
#include "shell/format/format.h"
#include "shell/format/players.h"
#include "shell/windows/question.h"

void SiegeDetailWin::InitialData(const std::vector<ArmyDeploy>& army_array) {
  SetTitle(FormatText("Besieging {0}", Written(siege_data.szName3)));
  position_obj->InitialData(army_array);
  const int64_t left = siege_data.end - engine::UnixNow();
  const float rate = Rate(siege_data);
  const auto gathered =
      ToInteger<uint32_t>(rate * static_cast<float>(siege_data.nTotalTime12 - left));
  for (const auto& label : {iron_label, oil_label, silicon_label, gold_label})
    label->SetText(PelmCmn::GetNumStr(gathered));
  speed_label->SetText(PelmCmn::FormatTip(
      MB_TEXT::EACH_RESOURCE_LOOT_SPEED, PelmCmn::GetNumStr(ToInteger<uint32_t>(rate * 3600)),
      PelmCmn::GetSmpTimeStrFromSec(ToInteger<int32_t>(static_cast<double>(left)))));
}

float SiegeDetailWin::Rate(const SelfOccupy& siege) {
  const auto unit = static_cast<float>(MarchManager::instance().siege_time_unit);
  return unit == 0 ? 0 : static_cast<float>(siege.nIronProduce7) / unit;
}

void SiegeDetailWin::Refresh() {
  if (!MarchManager::instance().SiegeMap.contains(siege_data.nCharID1)) DismissPanel();
}

void SiegeDetailWin::RecallTroops() {
  PopConfirmWin::instance().ShowPopWin(
      PelmCmn::FormatTip(MB_TEXT::SURE_RECALL_TROOPS,
                         PelmCmn::GetCmnDefNum(CMN_DEF::RECALL_TROOPS_GEM)),
      [city = siege_data.nCharID1] { SureRecallTroops(city); });
}

void SiegeDetailWin::SureRecallTroops(uint64_t char_id) {
  MarchManager::instance().RecallSiegeArmy(char_id);
  Dismiss<SiegeDetailWin>();
}
