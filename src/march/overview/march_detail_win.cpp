#include "march/overview/march_detail_win.h"

#include "config/find.h"
#include "config/switches.h"
#include "config/tips.h"
#include "march/march_manager.h"
#include "shell/format/format.h"
#include "shell/windows/question.h"

namespace {

struct Errand {
  uint32_t combat_type = 0;
  int32_t status = 0;  // an MB_TEXT; 0: none
  const char* icon = "";
  bool carries = false, marches = false;
};
constexpr Errand kErrands[] = {
    {combat_type_pvp, MB_TEXT::ATKING_TITLE, "march_go", true, true},
    {combat_type_worldres, MB_TEXT::COLLECT_TITLE, "march_collect"},
    {combat_type_occupy, MB_TEXT::BESIEGING_TITLE, "march_siege", true, true},
    {combat_type_diamond_ore, MB_TEXT::MINING_TITLE, "collect_crystal"},
    {combat_type_assist_defender, MB_TEXT::ASSISTING_TITLE, "march_assist", false, true},
    {combat_type_rescue, MB_TEXT::LIBERATING_TITLE, "march_assist", false, true},
    {combat_type_defense, MB_TEXT::MARCH_DEFENSE_TITLE, "march_defense"},
};

Errand ErrandOf(uint32_t combat_type) {
  const auto found = std::ranges::find(kErrands, combat_type, &Errand::combat_type);
  return found == std::end(kErrands) ? Errand{} : *found;
}

std::string CollectText(uint32_t combat_type, uint32_t rate, int32_t left) {
  if (combat_type == combat_type_worldres) {
    return PelmCmn::FormatTip(MB_TEXT::COLLECT_RATE, PelmCmn::GetNumStr(rate),
                              PelmCmn::GetSmpTimeStrFromSec(left));
  }
  if (combat_type != combat_type_diamond_ore) return "";
  return PelmCmn::FormatTip(MB_TEXT::COLLECT_CRYSTAL_RATE, PelmCmn::GetNumStr(rate), left / 60 + 1);
}

}  // namespace

void MarchDetailWin::InitialData(const std::vector<ArmyDeploy>& army_array,
                                 const std::string& title) {
  now_event_id = now_collect_id = 0;
  leg_ = march_type;
  const Errand errand = ErrandOf(combat_type);
  const Formation formation = DeployToFormation(army_array);
  SetTitle(title);
  position_obj->Show(formation);
  status_obj->Show(errand.status != 0);
  status_icon->SetArt(errand.icon);
  march_status_label->SetText(errand.status ? PelmCmn::FormatTip(errand.status) : "");
  collect_label->SetText(CollectText(combat_type, collect_rate, collect_left_time));
  transport_icon->Show(errand.carries);
  transport_label->SetText(
      PelmCmn::FormatTip(MB_TEXT::ARMY_DETAIL_TRANSPORT, PelmCmn::GetNumStr(LoadOf(formation))));
  recall_btn->Show(errand.marches && march_type == march_type_advance);
  recall_price_label->SetText(std::to_string(PelmCmn::GetCmnDefNum(CMN_DEF::RECALL_TROOPS_GEM)));
}

void MarchDetailWin::Refresh() {
  const MarchManager& marches = MarchManager::instance();
  const bool turned = now_event_id != 0 && Find(marches.MarchMap, now_event_id).nMarchType3 != leg_;
  const bool left = now_collect_id != 0 && !marches.CollectMap.contains(now_collect_id);
  if (turned || left) DismissPanel();
}

void MarchDetailWin::RecallTroops() {
  PopConfirmWin::instance().ShowPopWin(
      PelmCmn::FormatTip(MB_TEXT::SURE_RECALL_TROOPS,
                         PelmCmn::GetCmnDefNum(CMN_DEF::RECALL_TROOPS_GEM)),
      [event = now_event_id] { MarchManager::instance().RecallMarchTroops(event); },
      [event = now_event_id] {
        return Find(MarchManager::instance().MarchMap, event).nMarchType3 == march_type_advance;
      });
}
