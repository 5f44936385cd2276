#include "city/windows/build_win.h"

#include "city/building_manager.h"
#include "city/windows/building_info_panel.h"
#include "config/tables/event_tables.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"
#include "shell/parts/rows.h"

// The guide points at the list only on a plot of the kind that its quest asks for.
static void GuideToRow(uint32_t building_type) {
  if (building_type == BuildingSort::MINT)
    NewbieQuestManager::GuideBuildMintPanel();
  else
    NewbieQuestManager::GuideBuildFarmPanel();
}

void BuildWin::Created() { NewbieQuestManager::HidePromptArrow(BuildingSort::MINT); }

void BuildWin::InitialData(const BuildingStateInfo& plot) {
  AutoID = plot.AutoID;
  ShowDetail(false);
  std::vector<uint32_t> types{BuildingSort::SteelFactory, BuildingSort::OilRefinery,
                              BuildingSort::SiliconRefinery};
  if (plot.ExcelID == BuildingSort::MINT) types = {BuildingSort::MINT};
  FillRows<BuildingItem>(*building_grid, types);
  GuideToRow(plot.ExcelID);
}

// Shows either the list or the details of one of its rows.
void BuildWin::ShowDetail(bool on) {
  building_panel->Show(!on);
  building_info_panel->Show(on);
  if (auto* tween = building_info_panel->Get<Tween>()) on ? tween->PlayForward() : tween->Reset();
}

void BuildWin::OpenBuildingInfoPanel(uint32_t building_type) {
  Sort = building_type;
  ShowDetail(true);
  const BuildingInfo& cost = NextLevel(building_type, 0);
  const BuildingDesc& text = PelmCmn::GetBuildingDescFromMb(static_cast<int32_t>(building_type));
  building_icon->SetArt(PelmCmn::GetBuildingIcon(building_type));
  building_name->SetText(text.Name);
  building_desc->SetText(text.Desc);
  building_gain->SetText(GetBuildingDesc({.ExcelID = building_type, .Level = 1}));
  time_label->SetText(PelmCmn::GetFullTimeStrFromSec(BuildTime(cost)));
  build_diamond_label->SetText(std::to_string(cost.DiamondPrice));
  ShowDevelopPoints(*develop_point_obj, *develop_point_label, VEVURUZOVIVI_EVENT_TYPE::BUILD,
                    cost.DevelopPoint);
  EnableButton(*build_btn, building_cost->RefreshResource(cost, {.ExcelID = building_type}));
  if (Sort == BuildingSort::MINT) NewbieQuestManager::GuideBuildMintBtn();
  if (Sort == BuildingSort::SteelFactory) NewbieQuestManager::GuideBuildSteelBtn();
}

void BuildWin::CloseBuildingInfoPanel() {
  ShowDetail(false);
  NewbieQuestManager::HideUIPromptArrow();
  GuideToRow(Sort);
}

void BuildWin::ReqBuild() {
  BuildingManager::instance().ReqBuild(Sort, AutoID);
  DismissPanel();
}

void BuildWin::ReqInstantBuild() {
  BuildingManager::instance().ReqInstantBuild(Sort, AutoID);
  DismissPanel();
}

void BuildWin::DismissPanel() {
  Window::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
}

void BuildingItem::InitialData(uint32_t building_type) {
  now_building = building_type;
  const BuildingDesc& text = PelmCmn::GetBuildingDescFromMb(static_cast<int32_t>(building_type));
  building_icon->SetArt(PelmCmn::GetBuildingIcon(building_type));
  building_name->SetText(text.Name);
  building_desc_label->SetText(text.Desc);
}

void BuildingItem::OpenBuildingInfoWin() {
  if (auto* window = object().Above<BuildWin>()) window->OpenBuildingInfoPanel(now_building);
}
