#include "city/building_info_panel.h"

#include "city/building_manager.h"
#include "city/building_window.h"
#include "city/city_hooks.h"
#include "config/count_text.h"
#include "config/event_tables.h"
#include "config/find.h"
#include "config/numbers.h"
#include "config/server_tables.h"
#include "config/tables.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "engine/clock.h"
#include "shell/buttons.h"
#include "shell/countdown.h"
#include "shell/format.h"
#include "shell/icons.h"
#include "shell/notices.h"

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
  const auto level = static_cast<int32_t>(unit.Level + 1);
  const BuildingInfo next =
      can_upgrade ? PelmCmn::GetBuildingInfoFromMb(type, level) : BuildingInfo{};

  ShowDevelopPoints(*develop_point_obj, *develop_point_label, VEVURUZOVIVI_EVENT_TYPE::BUILD,
                    next.DevelopPoint);
  const bool is_castle = unit.ExcelID == BuildingSort::CASTLE;
  const bool affordable = building_cost->RefreshResource(next, is_castle ? 0 : unit.Level + 1);
  building_icon->SetArt(PelmCmn::GetBuildingIcon(unit.ExcelID));
  building_desc->SetText(PelmCmn::GetBuildingDescFromMb(type).Desc);
  building_next_desc->SetText(GetBuildingDesc(unit));

  if (unit.BuildState == BuildState::IDLE) ShowIdle(next, affordable);
  if (unit.BuildState == BuildState::CONSTRUCTION || unit.BuildState == BuildState::UPGRADE) {
    ShowWork();
  }
}

void BuildingInfoPanel::ShowIdle(const BuildingInfo& next, bool affordable) {
  constexpr uint32_t kSecondBarracks = 5;  // is built here, not upgraded
  if (now_unit.AutoID != kSecondBarracks) {
    button_1->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::UPGRADE));
  }
  button_2->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::INSTANT_UPGRADE));
  button_1->on_click = [this] { UpgradeBuilding(); };
  button_2->on_click = [this] { InstantUpgradeBuilding(); };
  EnableButton(*button_1, affordable);
  // Diamonds buy what is missing, but no castle.
  EnableButton(
      *button_2,
      now_unit.ExcelID == BuildingSort::CASTLE || BuildingManager::CastleLevel > now_unit.Level,
      "button2");
  diamond_label->SetColor("cyan");
  StopCountdown(*this);
  time_label->SetText(PelmCmn::GetFullTimeStrFromSec(BuildTime(next)));
  diamond_label->SetText(std::to_string(next.DiamondPrice));
}

void BuildingInfoPanel::ShowWork() {
  button_1->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::CANCEL));
  button_2->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SPEED_UP));
  button_1->on_click = [this] { WindowOf(*this).CancelUpgrade(); };
  button_2->on_click = [this] { WindowOf(*this).SpeedUp(); };
  EnableButton(*button_1, true, "button2");
  EnableButton(*button_2, true, "button1");
  diamond_label->SetColor("dark");
  StartCountdown(*this, now_unit.BuildEndTime, [this](int32_t left) {
    time_label->SetText(PelmCmn::GetFullTimeStrFromSec(left));
  });
  diamond_label->SetText(
      std::to_string(PelmCmn::GetAcceleratePrice(now_unit.BuildEndTime - engine::UnixNow())));
}

void BuildingInfoPanel::UpgradeBuilding() {
  if (can_upgrade) return WindowOf(*this).UpgradeBuilding();
  PelmCmn::ShowWarnWindow(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::BUILDING_TOP_LEVEL));
}

void BuildingInfoPanel::InstantUpgradeBuilding() {
  if (can_upgrade) return WindowOf(*this).InstantUpgradeBuilding();
  PelmCmn::ShowWarnWindow(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::BUILDING_TOP_LEVEL));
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
      const CityResInfo& works =
          Find(CommonMB::tables.CityResInfo_Map, PairKey(state.ExcelID, level));
      return FormatText(format, GetNumStr(works.Production * 60), GetNumStr(works.Capacity));
    }
  }
  return "";
}

void ShowDevelopPoints(Object& mark, Label& label, uint32_t action, float points) {
  const bool counts = city_hooks.DevelopmentEvent() && PelmCmn::IsEventOpenOfVevuruZovivi(action);
  mark.Show(counts);
  if (counts) label.SetText("+" + std::to_string(ToInteger<uint32_t>(points)));
}
