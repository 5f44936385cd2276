// The arrows that lead a new player from building to button.
#include <map>

#include "city/view/drawer.h"
#include "city/view/farm_city.h"
#include "city/view/main_city.h"
#include "engine/draw/painter.h"
#include "player/player_record.h"
#include "protocol/city.h"
#include "protocol/enums.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/pop_up.h"

namespace {

struct Sight {
  const char* object;
  float speed;  // at which the view scrolls there, in units per second
  Vec arrow;    // offset from the ground under the building; zero: no arrow
};
const std::map<uint32_t, Sight> kBuildings{
    {BuildingSort::CASTLE, {"CastleObj", 600, {0, 34}}},
    {BuildingSort::UNIVERSITY, {"UniversityObj", 900, {0, 40}}},
    {BuildingSort::WAREHOUSE, {"WareHouseObj", 450, {}}},
    {BuildingSort::BARRACK, {"BarrackObj1", 450, {0, 26}}},
    {BuildingSort::WORKSHOP, {"WorkShopObj", 450, {}}},
    {BuildingSort::MINT, {"Mint0", 450, {0, 6}}},
    {BuildingSort::AirCraftCarrier, {"aircraftcarrier_obj", 450, {0, 4}}},
};

// The buttons of the main screen where a task begins, given by the method that they call.
const std::map<uint32_t, const char*> kEntrances{
    {BuildingSort::ENTER_VP_BTN, "OpenVP"},
    {BuildingSort::CHAR_INFO_ENTER, "ShowPlayerInfo"},
    {BuildingSort::CHAR_SKILL_ENTER, "ShowPlayerInfo"},
    {BuildingSort::ORE_ITEM_ENTER, "OpenStatus"},
};

constexpr const char* kCloseControl = "DismissPanel";

// Buttons and tabs, given by name or by the method that they call.
const std::map<uint32_t, const char*> kControls{
    {BuildingSort::BUILD_MINT_PANEL, "building_desc_label"},
    {BuildingSort::BUILD_MINT_BTN, "ReqBuild"},
    {BuildingSort::ENTER_VP_STAGE, "Stage0"},
    {BuildingSort::ENTER_VP_LEVEL, "level_icon"},
    {BuildingSort::MARCH_MAX_FORCE, "MaxForce"},
    {BuildingSort::MARCH_START, "StartBattle"},
    {BuildingSort::TRAIN_SOLDIER_TAB, "soldier_tab"},
    {BuildingSort::SELECT_SOLDIER_TRAIN, "OpenTrainSoldierWin"},
    {BuildingSort::BUILD_STEEL_PANEL, "building_desc_label"},
    {BuildingSort::BUILD_STEEL_BTN, "ReqBuild"},
    {BuildingSort::BUILD_OIL_PANEL, "item01"},
    {BuildingSort::BUILD_OIL_BTN, "ReqBuild"},
    {BuildingSort::BUILD_SILICON_PANEL, "item02"},
    {BuildingSort::BUILD_SILICON_BTN, "ReqBuild"},
    {BuildingSort::CHAR_SELECT_EQUIP, "equip_radar"},
    {BuildingSort::CHAR_EQUIP_BTN, "operate_btn"},
    {BuildingSort::CHAR_SKILL_TAB, "tech_tab"},
    {BuildingSort::CHAR_SKILL_BTN, "add_btn"},
    {BuildingSort::TECH_TAB, "tech_tab"},
    {BuildingSort::SELECT_TECH, "tech_arrow"},  // running research has no such arrow
    {BuildingSort::TECH_BTN, "ResearchTech"},
    {BuildingSort::ORE_ITEM_SELECT, "OpenItemPanel"},
    {BuildingSort::ORE_ITEM_USE, "UseItem"},
    {BuildingSort::TRAIN_SOLDIER_BTN, "TrainSoldier"},
    {BuildingSort::TRAIN_QUIT_BARRACK, kCloseControl},
    {BuildingSort::CLOSE_VP_LOG_WIN, kCloseControl},
    {BuildingSort::CLOSE_VP_STAGE_WIN, kCloseControl},
    {BuildingSort::CLOSE_VP_STAGE_SCENE, kCloseControl},
    {BuildingSort::UPGRADE_CASTLE_BTN, "button_1"},
    {BuildingSort::CLOSE_KING_INFO_WIN, kCloseControl},
    {BuildingSort::QUEST_MENU, "OpenQuestWin"},
};
constexpr const char* kViewButton = "SwitchScene";

// A control in a closed drawer is reached through the drawer's tile. The veil around a card closes
// it, too, but that is no place to point at.
const Object* Find(const Object& in, std::string_view control) {
  if (!in.shown() || in.Get<Shade>()) return nullptr;
  if (const auto* holder = in.Get<Drawer>(); holder && !holder->drawer->shown()) {
    for (const auto& part : holder->drawer->children())
      if (Find(*part, control) && !part->Get<Beside>()) return &holder->tile();
  }
  const auto* button = in.Get<Button>();
  if (in.name() == control || (button && button->click == control)) return &in;
  for (const auto& child : in.children())
    if (const Object* found = Find(*child, control)) return found;
  return nullptr;
}

struct Found {
  const Object* control = nullptr;
  float depth = 0;  // of the window that holds it
};
// Finds the control in the frontmost window that has it. Skips warnings: an arrow would cover the
// text, which the player should read.
Found FindInFront(std::string_view control) {
  constexpr float kWarningsDepth = -10.6f;
  Found nearest;
  for (const auto& window : engine::Canvas().children()) {
    if (nearest.control && nearest.depth <= window->depth()) continue;
    if (window->depth() <= kWarningsDepth) continue;
    if (const Object* found = Find(*window, control)) nearest = {found, window->depth()};
  }
  return nearest;
}

bool IsScrolledOut(const Object& control) {
  const auto* const list = control.Above<Scroll>();
  if (!list) return false;
  const Object& view = list->object();
  return !Box{{}, view.size()}.Has(view.OnScreen().Into(control.OnScreen().at));
}

}  // namespace

// Rows come and go and can be scrolled, so the arrow follows its target. A player who has finished
// the task is only shown the way out.
void MainCity::PointAtControl() {
  if (pointed_at_ != kCloseControl && NewbieQuestManager::IsCurrentDone()) return HideUIArrow();
  const auto [control, depth] = FindInFront(pointed_at_);
  if (control && IsScrolledOut(*control)) {
    ui_prompt_arrow->Hide();
    return ui_prompt_up_arrow->Hide();
  }
  const engine::Placement canvas = object().OnScreen();
  const engine::Placement there = control ? control->OnScreen() : engine::Placement{};
  const Vec middle = canvas.Into(there.at);
  constexpr float kTopOfScreen = 90, kOverHub = -1, kArrowInFront = .5f;
  const bool from_below = middle.y > kTopOfScreen;
  ui_prompt_arrow->Show(control && !from_below);
  ui_prompt_up_arrow->Show(control && from_below);
  if (!control) return;
  // At the edge of a button. In a row, right of the middle: at the edge, the arrow might mean the
  // next row, and over the middle it would cover the tabs.
  constexpr float kWidestButton = 300;
  const Vec spot = control->size().x > kWidestButton ? Vec{.25f, .1f} : Vec{0, .5f};
  const Vec at =
      canvas.Into(there.Of(control->size() * Vec{spot.x, from_below ? -spot.y : spot.y}));
  (from_below ? ui_prompt_up_arrow : ui_prompt_arrow)
      ->SetPosition(Vec3{at.x, at.y, std::min(depth, kOverHub) - kArrowInFront});
}

void MainCity::PointAtBuilding(uint32_t building_sort) {
  const auto sight = kBuildings.find(building_sort);
  if (sight == kBuildings.end() || sight->second.arrow == Vec{}) return;
  const Object* const building = object().FindChild(sight->second.object);
  const Object* const ground = city_prompt_arrow->parent();
  if (!building || !ground) return;
  city_prompt_arrow->SetPosition(ground->OnScreen().Into(building->OnScreen().at) +
                                 sight->second.arrow);
  city_prompt_arrow->Show();
}

void MainCity::LocateArrow(uint32_t building_sort) {
  arrow_position_ = building_sort;
  PointAtBuilding(building_sort);
  if (kControls.contains(building_sort)) pointed_at_ = kControls.at(building_sort);
  // A player who has diamonds is shown what they are for.
  if (building_sort == BuildingSort::UPGRADE_CASTLE_BTN &&
      CommonData::player_online_info.Diamond != 0) {
    pointed_at_ = "button_2";
  }
}

void MainCity::LocatePosition(uint32_t building_sort) {
  ResetCamera();
  if (IsField(building_sort)) return LeadToFarm();
  if (kEntrances.contains(building_sort)) pointed_at_ = kEntrances.at(building_sort);

  const auto sight = kBuildings.find(building_sort);
  if (sight == kBuildings.end()) return;
  if (building_sort != BuildingSort::WORKSHOP) SceneManager::instance().BackToMainCity();
  if (building_sort != BuildingSort::CASTLE) PointAtBuilding(building_sort);
  if (const Object* const building = object().FindChild(sight->second.object)) {
    ShowInMiddle(*building, sight->second.speed);
  }
}

void MainCity::LeadToFarm() {
  FarmCity::locate_farm = true;
  if (SceneManager::now_scene == MAIN_CITY) pointed_at_ = kViewButton;
  if (SceneManager::now_scene == WORLD_MAP) {
    SceneManager::instance().BackToMainCity();
    NewbieQuestManager::GuideLocateFarm();
  }
}

void MainCity::RemoveArrow(uint32_t building_sort) {
  if (building_sort != arrow_position_) return;
  // From 300 on, a BuildingSort is a button or a tab.
  building_sort > 299 ? HideUIArrow() : city_prompt_arrow->Hide();
}

bool MainCity::IsArrowInView() const {
  if (ui_prompt_arrow->shown() || ui_prompt_up_arrow->shown()) return true;
  const auto* const farm = engine::FindFirst<FarmCity>();
  const bool on_farm = farm && SceneManager::now_scene == FARM_CITY;
  const Object& arrow = on_farm ? *farm->city_prompt_arrow : *city_prompt_arrow;
  const Vec screen = engine::ScreenSize();
  return arrow.shown() && Box{screen / 2, screen}.Has(arrow.OnScreen().at);
}

void MainCity::HideUIArrow() {
  pointed_at_ = "";
  ui_prompt_arrow->Hide();
  ui_prompt_up_arrow->Hide();
}
