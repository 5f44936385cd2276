#include "city/windows/building_info_panel.h"

#include "city/building_manager.h"
#include "city/windows/building_window.h"
#include "config/count_text.h"
#include "config/find.h"
#include "config/numbers.h"
#include "config/tables/event_tables.h"
#include "config/tables/server_tables.h"
#include "config/tables/tables.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "engine/platform/clock.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"
#include "shell/parts/countdown.h"
#include "shell/windows/notices.h"

namespace {

uint32_t HighestLevel() {
  const uint32_t level = PelmCmn::GetServerControl(GAME_FEATURE::CITYHALL).Value;
  return level != 0 ? level : 60;
}

int32_t PerCent(float share) { return RoundToEven<int32_t>(share * 100); }

BuildingWindow& WindowOf(const Component& panel) {
  auto* const window = panel.object().Above<BuildingWindow>();
  return window ? *window : engine::Blank<BuildingWindow>();
}

}  // namespace

void BuildingInfoPanel::InitialBuildingData(const BuildingStateInfo& unit) {
  const auto type = static_cast<int32_t>(unit.ExcelID);
  if (!CommonMB::tables.BuildingInfo_Map.contains(type)) return;
  now_unit = unit;
  can_upgrade = unit.Level < HighestLevel();
  const BuildingInfo next = can_upgrade ? NextLevel(unit.ExcelID, unit.Level) : BuildingInfo{};

  ShowDevelopPoints(*develop_point_obj, *develop_point_label, VEVURUZOVIVI_EVENT_TYPE::BUILD,
                    next.DevelopPoint);
  if (!can_upgrade) develop_point_obj->Hide();
  const bool affordable = building_cost->RefreshResource(next, unit);
  building_icon->SetArt(PelmCmn::GetBuildingIcon(unit.ExcelID));
  building_desc->SetText(PelmCmn::GetBuildingDescFromMb(type).Desc);
  building_next_desc->SetText(GetBuildingDesc(unit));
  building_gain->SetText(can_upgrade
                             ? GetBuildingDesc({.ExcelID = unit.ExcelID, .Level = unit.Level + 1})
                             : "Highest level");

  // The costs are dimmed once they are paid, or if there is no next level.
  const bool works = unit.IsWorkedOn();
  building_cost->object().SetAlpha(works || !can_upgrade ? .35f : 1);
  time_caption->Show(!works);
  time_slider->object().Show(works);
  if (works) ShowWork();
  if (unit.BuildState == BuildState::IDLE) ShowIdle(next, affordable);
}

// The brass button is on the right.
static void PlaceButtons(Object& panel, Button& steel, Button& brass) {
  steel.object().MoveTo(*panel.Child<Object>("left_place"));
  brass.object().MoveTo(*panel.Child<Object>("right_place"));
}

void BuildingInfoPanel::ShowIdle(const BuildingInfo& next, bool affordable) {
  PlaceButtons(object(), *button_2, *button_1);
  // For the second barracks, BuildBarrackWin labels this button "Build".
  if (!now_unit.IsNewBarracks()) button_1->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::UPGRADE));
  button_2->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::INSTANT_UPGRADE));
  button_1->on_click = [this] { UpgradeBuilding(); };
  button_2->on_click = [this] { InstantUpgradeBuilding(); };
  EnableButton(*button_1, affordable);
  // Diamonds replace missing resources, but not a missing castle level.
  const bool allowed =
      now_unit.ExcelID == BuildingSort::CASTLE || BuildingManager::CastleLevel > now_unit.Level;
  EnableButton(*button_2, allowed, "button2");
  diamond_label->SetColor(allowed ? "cyan" : "off");
  StopCountdown(*this);
  time_label->SetText(PelmCmn::GetFullTimeStrFromSec(BuildTime(next)));
  diamond_label->SetText(std::to_string(next.DiamondPrice));
}

void BuildingInfoPanel::ShowWork() {
  PlaceButtons(object(), *button_1, *button_2);
  button_1->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::CANCEL));
  button_2->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SPEED_UP));
  button_1->on_click = [this] { WindowOf(*this).CancelUpgrade(); };
  button_2->on_click = [this] { WindowOf(*this).SpeedUp(); };
  EnableButton(*button_1, true, "button2");
  EnableButton(*button_2, true, "button1");
  diamond_label->SetColor("dark");
  const auto show = [this](int32_t left) {
    time_label->SetText(PelmCmn::GetFullTimeStrFromSec(left));
    time_slider->SetSilently(ElapsedFraction(left, now_unit.BuildTotalTime));
  };
  show(0);  // stays like this if the time is up but the server has not reported the end yet
  StartCountdown(*this, now_unit.BuildEndTime, show);
  diamond_label->SetText(
      std::to_string(PelmCmn::GetAcceleratePrice(now_unit.BuildEndTime - engine::UnixNow())));
}

void BuildingInfoPanel::UpgradeBuilding() {
  if (can_upgrade) return WindowOf(*this).UpgradeBuilding();
  WarnWithTip(MB_TEXT::BUILDING_TOP_LEVEL);
}

void BuildingInfoPanel::InstantUpgradeBuilding() {
  if (can_upgrade) return WindowOf(*this).InstantUpgradeBuilding();
  WarnWithTip(MB_TEXT::BUILDING_TOP_LEVEL);
}

std::string GetBuildingDesc(const BuildingStateInfo& state) {
  const uint32_t level = state.Level;
  const std::string& format =
      PelmCmn::GetBuildingDescFromMb(static_cast<int32_t>(state.ExcelID)).NextLevelDesc;
  using PelmCmn::GetNumStr;
  switch (state.ExcelID) {
    case BuildingSort::CASTLE:
      return FormatText(format, level);
    case BuildingSort::UNIVERSITY:
      return FormatText(format, PerCent(PelmCmn::GetUniversityInfo(level).ResearchAcc));
    case BuildingSort::WAREHOUSE:
      return FormatText(format, GetNumStr(PelmCmn::GetWareHouseInfo(level).Storage));
    case BuildingSort::BARRACK:
      return FormatText(format, PerCent(PelmCmn::GetBarrackInfo(level).TrainAcc));
    case BuildingSort::WORKSHOP:
      return FormatText(format, PerCent(PelmCmn::GetWorkshopInfo(level).Acc));
    case BuildingSort::MARKET: {
      const MarketInfo& market = PelmCmn::GetMarketInfo(level);
      return FormatText(format, market.CaravanNum, GetNumStr(market.Capacity),
                        PerCent(market.SpeedUp));
    }
    case BuildingSort::CITYWALL:
      return FormatText(format,
                        PerCent(Find(CommonMB::tables.CityWallInfo_Map, level).DefenseEnhance));
    case BuildingSort::MECHPLANT:
      return FormatText(format, PerCent(PelmCmn::GetMechPlantInfo(level).TrainAcc));
    case BuildingSort::SteelFactory:
    case BuildingSort::OilRefinery:
    case BuildingSort::SiliconRefinery:
    case BuildingSort::MINT: {
      const CityResInfo works =
          Find(CommonMB::tables.CityResInfo_Map, PairKey(state.ExcelID, level));
      return FormatText(format, GetNumStr(works.Production * 60), GetNumStr(works.Capacity));
    }
  }
  return "";
}
