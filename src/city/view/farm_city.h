// The view of the farm, with its thirty fields.
#pragma once
#include "city/view/scrolled_view.h"
#include "shell/login_state.h"

class FarmCity : public ScrolledView {
 public:
  void Created() override;
  void Start() override;
  void Draw(engine::Painter& painter) override;

  // Set while the guide is leading the player to the farm to show a field there.
  static inline bool& locate_farm = PerLogin<bool>();

  // ---- the guide
  void LocatePosition(uint32_t building_sort);  // brings the fields into view
  void LocateArrow(uint32_t building_sort);
  void RemoveArrow();

  Field<ScenePicture> truck1, truck2;
  Field<Object> city_prompt_arrow;
  // Production per hour, and the number of fields behind it.
  Field<Label> iron_yield, oil_yield, silicon_yield, iron_works, oil_works, silicon_works;
  BOOST_DESCRIBE_CLASS(FarmCity, (),
                       (LocatePosition, LocateArrow, RemoveArrow, mycamera, MainCityObj, MainCityBg,
                        truck1, truck2, city_prompt_arrow, iron_yield, oil_yield, silicon_yield,
                        iron_works, oil_works, silicon_works),
                       (), ())

 private:
  void PlayTruck1Anim();
  void PlayTruck2Anim();
  Routine PreparePicture();
  Routine ShowYields();
};
