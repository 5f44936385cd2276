#include "city/windows/building_status_item.h"

#include "city/building_cost.h"
#include "city/building_manager.h"
#include "city/windows/building_window.h"
#include "city/windows/smp_build_info_win.h"
#include "config/count_text.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/parts/countdown.h"
#include "shell/windows/notices.h"

void BuildingStatusItem::InitialData(const BuildingStateInfo& building_state) {
  now_building_state = building_state;
  const auto type = static_cast<int32_t>(building_state.ExcelID);
  building_icon->SetArt(PelmCmn::GetBuildingIcon(building_state.ExcelID));
  building_label->SetText(PelmCmn::GetBuildingDescFromMb(type).Name + " Lv." +
                          std::to_string(building_state.Level));

  const bool works = building_state.BuildState == BuildState::UPGRADE;
  work_obj->Show(works);
  cost_obj->Show(!works);
  cancel_btn->Show(works);
  acc_btn->Show(works);
  info_btn->Show(!works);
  build_btn->object().Show(!works);
  works ? ShowWork() : ShowIdle();
}

void BuildingStatusItem::ShowWork() {
  need_time_obj->Hide();
  not_build_label->SetText("");
  const auto show = [this](int32_t left) {
    building_time_label->SetText(PelmCmn::GetFullTimeStrFromSec(left));
    building_time_slider->Set(ElapsedFraction(left, now_building_state.BuildTotalTime));
  };
  const auto done = [this] {
    BuildingStateInfo next = now_building_state;
    ++next.Level;
    next.BuildState = BuildState::IDLE;
    InitialData(next);
  };
  StartCountdown(*this, now_building_state.BuildEndTime, show, done);
}

void BuildingStatusItem::ShowIdle() {
  const uint32_t type = now_building_state.ExcelID, level = now_building_state.Level;
  const bool can_build = BuildingManager::instance().CheckCanBuild(type, level);
  build_btn->Enable(can_build);
  build_btn->SetArt(can_build ? "build_btn" : "build_btn_black");
  const BuildingInfo& next = NextLevel(type, level);
  const bool at_top = next.Level == 0;
  info_btn->Show(!at_top);  // it shows the next level
  not_build_label->SetText(can_build ? ""
                           : at_top  ? "Highest level"
                                     : PelmCmn::GetWarnErrTipFromMB(MB_TEXT::CAN_NOT_BUILD));
  need_time_obj->Show(can_build);
  const auto show_cost = [](Label& label, uint32_t needed, uint32_t owned) {
    label.SetText(PelmCmn::GetNumStr(needed));
    label.SetColor(needed > owned ? "red" : "cream");
  };
  const auto& player = CommonData::player_online_info;
  show_cost(*iron_label, next.Iron, player.Iron);
  show_cost(*oil_label, next.Oil, player.Oil);
  show_cost(*silicon_label, next.Silicon, player.Silicon);
  cost_obj->SetAlpha(at_top ? 0 : 1);
  if (auto* time = need_time_obj->Below<Label>()) {
    time->SetText(PelmCmn::GetTimeStrFromSec(static_cast<int32_t>(BuildTime(next))));
  }
}

void BuildingStatusItem::OpenBuildInfoWin() {
  OpenWindow<SmpBuildInfoWin>().InitialData(now_building_state);
}

void BuildingStatusItem::UpradeBuilding() {
  const uint32_t needed = PelmCmn::GetCastleLevelForBarrack2(2);
  if (now_building_state.IsNewBarracks() && BuildingManager::CastleLevel < needed) {
    return PelmCmn::ShowPromptWindow(false,
                                     PelmCmn::FormatTip(MB_TEXT::UNLOCK_BARRACK_TERMS, needed));
  }
  BuildingManager::instance().ReqBuild(now_building_state.ExcelID, now_building_state.AutoID);
}

void BuildingStatusItem::CancelUpgrade() { AskToCancelWork(now_building_state); }

void BuildingStatusItem::SpeedUpUpgrade() { SpeedUpWork(now_building_state); }
