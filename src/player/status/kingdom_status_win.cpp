#include "player/status/kingdom_status_win.h"

#include <algorithm>

#include "city/building_manager.h"
#include "city/windows/building_status_item.h"
#include "config/count_text.h"
#include "config/labels.h"
#include "config/player_facts.h"
#include "config/tables/city_tables.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "player/skills/char_info_win.h"
#include "player/status/kingdom_status_manager.h"
#include "player/status/status_rows.h"
#include "player/storage.h"
#include "protocol/enums.h"
#include "quests/guide/newbie_quest_manager.h"

namespace {

enum StatusType : uint32_t { kResource = 1, kOther = 2 };

std::vector<uint32_t> AllStatuses() {
  std::vector<uint32_t> ids;
  for (const auto& [id, status] : CommonMB::tables.StatusInfo_Map) ids.push_back(id);
  return ids;
}

// Active statuses come first; among equals, the higher id.
bool ComesFirst(uint32_t a, uint32_t b) {
  const auto runs = [](uint32_t id) {
    return KingdomStatusManager::instance().GetStatus(id).nExcelID2 != 0;
  };
  return std::pair(runs(a), a) > std::pair(runs(b), b);
}

// Buildings that are being upgraded come first, then those that can be; among equals by type, and
// within a type by the time that the next level takes.
std::tuple<int, uint32_t, int32_t> BuildingOrder(const BuildingStateInfo& building) {
  const uint32_t type = building.ExcelID, level = building.Level;
  if (building.BuildState == BuildState::UPGRADE) return {0, type, 0};
  const bool can_rise = BuildingManager::instance().CheckCanBuild(type, level);
  const BuildingInfo& next =
      PelmCmn::GetBuildingInfoFromMb(static_cast<int32_t>(type), static_cast<int32_t>(level + 1));
  return {can_rise ? 1 : 2, type, next.BuildTime};
}

// Items that the player `had` come first; among equals, the higher rank. Those that the player
// neither had nor can buy are left out.
std::vector<uint32_t> ItemsFor(const StatusInfo& status, const std::set<uint32_t>& had) {
  std::vector<uint32_t> items = status.ItemList;
  std::erase_if(items, [&](uint32_t item) {
    return !had.contains(item) && PelmCmn::GetShopInfo(item).Price == 0;
  });
  std::stable_sort(items.begin(), items.end(), [&](uint32_t a, uint32_t b) {
    const auto rank = [&](uint32_t item) {
      return std::pair(had.contains(item), PelmCmn::GetItemInfo(item).RankID);
    };
    return rank(a) > rank(b);
  });
  return items;
}

// How full the store is, in red if nothing more fits in.
std::string StockText(const StatusInfo& status) {
  if (status.StatusType != kResource) return "";
  const uint32_t owned = PelmCmn::GetOwnResNumByBuilding(status.ResType);
  const uint32_t room = StorageFor(status.ResType);
  return PelmCmn::GetWarnErrTipFromMB(MB_TEXT::CAPCITY_TITLE) + (owned < room ? "" : "[C80000]") +
         PelmCmn::GetNumStr(owned) + "/" + PelmCmn::GetNumStr(room);
}

}  // namespace

void KingdomStatusWin::OpenWindow() {
  KingdomStatusWin& window = ::OpenWindow<KingdomStatusWin>();
  if (window.started()) window.Fill();  // it was already open
  NewbieQuestManager::GuideSelectOre();
}

void KingdomStatusWin::Start() { Fill(); }

void KingdomStatusWin::Fill() {
  if (std::exchange(show_build_panel, false)) build_tab->SetSilently(true);
  const bool opens_at_items =
      show_atk_status_panel || show_def_status_panel || show_exp_status_panel;
  if (opens_at_items) status_tab->SetSilently(true);
  back_btn->escapes = !opens_at_items;  // otherwise Escape closes the window
  open_props_panel = false;
  InitialData();
}

void KingdomStatusWin::DismissPanel() {
  Window::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
  // If CharInfoWin is open below, it is now shown again.
  if (engine::Find(CharInfoWin::kPath)) NewbieQuestManager::GuideSkillTab();
}

void KingdomStatusWin::InitialData() {
  if (std::exchange(show_atk_status_panel, false)) {
    return OpenPropPanel(PelmCmn::GetStatusInfo(STATUS_DETAIL_TYPE::ATK_BOOST), true);
  }
  if (std::exchange(show_def_status_panel, false)) {
    return OpenPropPanel(PelmCmn::GetStatusInfo(STATUS_DETAIL_TYPE::DEF_BOOST), true);
  }
  if (std::exchange(show_exp_status_panel, false)) {
    return OpenPropPanel(PelmCmn::GetStatusInfo(STATUS_DETAIL_TYPE::EXP_ACC), true);
  }
  if (open_props_panel) return OpenPropPanel(now_status_info, false);
  ShowItems(false);
  if (res_tab->on()) {
    InitialResources();
  } else if (build_tab->on()) {
    InitialBuildings();
  } else if (status_tab->on()) {
    InitialStatuses();
  }
}

// Either the items of one status or the tabs and their page.
void KingdomStatusWin::ShowItems(bool on) {
  props_obj->Show(on);
  if (auto* tween = props_obj->Get<Tween>()) on ? tween->PlayForward() : tween->Reset();
  tab_obj->Show(!on);
  res_obj->Show(!on && res_tab->on());
  build_obj->Show(!on && build_tab->on());
  status_obj->Show(!on && status_tab->on());
}

void KingdomStatusWin::InitialResources() {
  protect_label->SetText(
      PelmCmn::FormatTip(MB_TEXT::WAREHOUSE_PROTECT_DESC, PelmCmn::GetNumStr(SafeFromLooting())));
  res_grid->Clear();
  int place = 0;  // counts all statuses, even those without a row
  for (const uint32_t id : AllStatuses()) {
    const std::string name = FormatText("Res{0:D2}", place++);
    const StatusInfo& status = PelmCmn::GetStatusInfo(id);
    if (status.StatusType == kResource) res_grid->Row<ResStatusItem>(name).InitialData(status);
  }
}

void KingdomStatusWin::InitialBuildings() {
  std::vector<BuildingStateInfo> buildings = BuildingManager::instance().GetAllBuildingState();
  std::stable_sort(buildings.begin(), buildings.end(), [](const auto& a, const auto& b) {
    return BuildingOrder(a) < BuildingOrder(b);
  });
  build_grid->Clear();
  int place = 0;
  for (const BuildingStateInfo& building : buildings) {
    build_grid->Row<BuildingStatusItem>(FormatText("Build{0:D2}", place++)).InitialData(building);
  }
}

void KingdomStatusWin::InitialStatuses() {
  status_grid->Clear();
  std::vector<uint32_t> ids = AllStatuses();
  std::sort(ids.begin(), ids.end(), ComesFirst);
  int place = 0;
  for (const uint32_t id : ids) {
    const std::string name = FormatText("Status{0:D2}", place++);
    const StatusInfo& status = PelmCmn::GetStatusInfo(id);
    if (status.StatusType == kOther) status_grid->Row<OtherStatusItem>(name).InitialData(status);
  }
}

void KingdomStatusWin::OpenPropPanel(const StatusInfo& info, bool reset) {
  if (info.ResType == BuildingSort::SteelFactory) NewbieQuestManager::GuideUseOreItem();
  now_status_info = info;
  open_props_panel = true;
  ShowItems(true);
  props_icon->SetArt(info.IconName);
  props_title->SetText(info.Title);
  cap_label->SetText(StockText(info));
  // An item that is used up keeps its row. Otherwise a player who keeps tapping "Use" would use a
  // longer one.
  if (reset) had_.clear();
  for (const uint32_t item : info.ItemList)
    if (player_facts.item(item) != 0) had_.insert(item);
  props_grid->Clear();
  int place = 0;
  for (const uint32_t item : ItemsFor(info, had_)) {
    props_grid->Row<PropsStatusItem>(FormatText("Res{0:D2}", place++)).InitialData(item);
  }
  if (reset) props_panel->ToStart();
}

void KingdomStatusWin::ChangePanel() {
  NewbieQuestManager::HideUIPromptArrow();
  back_btn->escapes = true;
  open_props_panel = false;
  InitialData();
  if (res_tab->on()) NewbieQuestManager::GuideSelectOre();
}

void KingdomStatusWin::ClosePropPanel() { ChangePanel(); }
