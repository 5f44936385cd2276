// The view of the city.
#pragma once
#include "city/view/scrolled_view.h"

class MainCity : public ScrolledView {
 public:
  void Created() override;
  void Start() override;
  void Update() override;

  // ---- the guide. What it points at is a BuildingSort: a building, or a button of some window.
  void LocatePosition(uint32_t building_sort);  // brings the target into view
  void LocateArrow(uint32_t building_sort);
  void RemoveArrow(uint32_t building_sort);  // only if the arrow last pointed at this target
  void HideUIArrow();
  bool IsArrowInView() const;  // whether an arrow is on the screen, in any view

  Field<ScenePicture> truck1, truck2, truck3, port_truck, port_tower;
  Field<Object> cloud1, cloud2, plane_obj;
  Field<Object> city_prompt_arrow;                    // over a building
  Field<Object> ui_prompt_arrow, ui_prompt_up_arrow;  // at a button, from above or below
  BOOST_DESCRIBE_CLASS(MainCity, (),
                       (LocatePosition, LocateArrow, RemoveArrow, HideUIArrow, mycamera,
                        MainCityObj, MainCityBg, truck1, truck2, truck3, port_truck, port_tower,
                        cloud1, cloud2, plane_obj, city_prompt_arrow, ui_prompt_arrow,
                        ui_prompt_up_arrow),
                       (), ())

 private:
  void PointAtBuilding(uint32_t building_sort);
  void PointAtControl();
  void LeadToFarm();

  void PlayTruck1Anim();
  void PlayTruck2Anim();
  Routine PlayTruck3AnimDelay();
  Routine PlayPortTruckAnim();
  void MoveClouds(float seconds);
  void MovePlane(float seconds);

  double last_frame_ = 0;
  uint32_t arrow_position_ = 0;  // the BuildingSort that the arrow last pointed at
  std::string_view pointed_at_;  // the button pointed at, by its name or by what it calls, if any
};
