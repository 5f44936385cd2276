#include "city/view/farm_city.h"

#include "city/building_manager.h"
#include "city/view/city_animations.h"
#include "config/count_text.h"
#include "engine/draw/ahead.h"
#include "player/production.h"
#include "protocol/enums.h"
#include "shell/scene/screen_class.h"

void FarmCity::Created() {
  const bool tablet = PelmCmn::GetDeviceType() == DEVICE_TYPE::IPAD;
  const auto shape = PelmCmn::GetIphoneType();
  if (tablet)
    SetZoom(1, 1, 1.1f);
  else if (shape == IPHONE_TYPE::IPHONE)
    SetZoom(1, .8f, 1.2f);
  else
    SetZoom(1, .9f, shape == IPHONE_TYPE::IPHONEX ? 1 : 1.1f);
  RemoveArrow();
}

void FarmCity::Start() {
  ScrolledView::Start();
  PlayTruck1Anim();
  PlayTruck2Anim();
  Run("ShowYields", ShowYields());
  Run("PreparePicture", PreparePicture());
}

// The player comes here from the city, whose own pictures are drawn first.
Routine FarmCity::PreparePicture() {
  co_await Wait(1);
  engine::DrawAhead("farm", MainCityBg->scale());
}

// Grass until the ground is drawn. Otherwise the fields would appear on top of the city at first.
void FarmCity::Draw(engine::Painter& painter) {
  painter.Fill({{}, object().size()}, {164, 192, 101});
}

Routine FarmCity::ShowYields() {
  for (;;) {
    auto& city = BuildingManager::instance();
    const auto show = [&](Label& yield, Label& works, uint32_t type) {
      yield.SetText("+" + PelmCmn::GetNumStr(ProductionOf(type).per_hour) + "/h");
      const int32_t fields = city.GetBuildingNum(type);
      works.SetText(std::to_string(fields) + (fields == 1 ? " field" : " fields"));
    };
    show(*iron_yield, *iron_works, BuildingSort::SteelFactory);
    show(*oil_yield, *oil_works, BuildingSort::OilRefinery);
    show(*silicon_yield, *silicon_works, BuildingSort::SiliconRefinery);
    co_await Wait(1);
  }
}

void FarmCity::PlayTruck1Anim() {
  static constexpr Leg kWay[] = {{"truck1", {298, -796}, {-1303, 20}, 12}};
  Drive(*truck1, kWay, [this] { PlayTruck1Anim(); });
}

void FarmCity::PlayTruck2Anim() {
  static constexpr Leg kWay[] = {{"truck4", {1301, 241}, {-748, -763}, 18, 2}};
  Drive(*truck2, kWay, [this] { PlayTruck2Anim(); });
}

// The field for the next resource building. If all are taken, one that can be converted.
static Object* FieldToBuildOn() {
  for (const auto wanted : {BuildState::EMPTY, BuildState::IDLE}) {
    for (const auto& [slot, field] : BuildingManager::Res_Map) {
      if (field && field->IsOpen() && field->state.BuildState == wanted) return &field->object();
    }
  }
  return nullptr;
}

void FarmCity::LocatePosition(uint32_t building_sort) {
  ResetCamera();
  const Object* const field = FieldToBuildOn();
  if (building_sort == BuildingSort::SteelFactory && locate_farm && field)
    ShowInMiddle(*field, 450);
}

void FarmCity::LocateArrow(uint32_t building_sort) {
  const Object* const field = FieldToBuildOn();
  if (!locate_farm || !field) return RemoveArrow();
  if (!IsField(building_sort)) return;
  city_prompt_arrow->SetPosition(field->position().xy() + Vec{0, 4});
  city_prompt_arrow->Show();
}

void FarmCity::RemoveArrow() { city_prompt_arrow->Hide(); }
