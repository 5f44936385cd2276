#include "city/view/city_animations.h"

#include "city/view/main_city.h"
#include "engine/platform/chance.h"

using engine::BeginFade;
using engine::BeginMove;
using engine::Ease;

void Drive(ScenePicture& what, std::span<const Leg> legs, std::function<void()> arrived) {
  if (legs.empty()) return arrived();
  const Leg& leg = legs.front();
  Object& object = what.object();
  const float deeper = kDepthPerUnit * object.parent()->scale().y;
  what.SetArt(leg.art);
  object.SetPosition(Vec3{leg.from.x, leg.from.y, leg.from.y * deeper});
  Tween& move = BeginMove(object, leg.to, leg.seconds, Ease::kLinear,
                          [&what, legs, arrived = std::move(arrived)](Tween&) {
                            Drive(what, legs.subspan(1), arrived);
                          });
  move.to.z = leg.to.y * deeper;
  move.delay = leg.delay;
}

namespace {

// "truck1" drives to the upper left, 2 to the lower right, 3 to the upper right, 4 to the lower
// left; "jp1" and "jp2" are jeeps to the upper left and the lower left.
constexpr Leg kToTheStore[] = {{"truck1", {1302.7f, -956.4f}, {401, -459}, 7.2f},
                               {"truck3", {401, -459}, {900, -192}, 4.5f},
                               {"truck1", {900, -192}, {400, 68}, 4},
                               {"truck3", {400, 68}, {671, 203}, 2.5f}};
constexpr Leg kPatrol[] = {{"jp2", {1622, -667}, {115, -1410}, 12},
                           {"jp1", {115, -1410}, {-1596, -545}, 12}};
constexpr Leg kToTheWorkshop[] = {{"truck4", {649, 192}, {-467, -367}, 10},
                                  {"truck1", {-467, -367}, {-682, -259}, 1.8f}};
constexpr Leg kToTheShip[] = {{"truck1", {572, -74}, {-75, -56}, 5}};
constexpr Leg kLoad[] = {{"crane", {-85, -71}, {-165, -71}, 1.5f},
                         {"crane", {-165, -71}, {-85, -71}, 1.5f}};
constexpr Leg kFromTheShip[] = {{"truck2", {-75, -56}, {572, -74}, 5, 1}};

// Drives with a fade at both ends, for a route that neither begins nor ends at a gate or a wharf.
void DriveWithFade(ScenePicture& what, std::span<const Leg> legs, std::function<void()> arrived) {
  constexpr float kFade = .5f;
  float way = -2 * kFade;
  for (const Leg& leg : legs) way += leg.seconds;
  what.object().SetAlpha(0);
  BeginFade(what.object(), 1, kFade, Ease::kLinear,
            [way](Tween& fade) { BeginFade(fade.object(), 0, kFade).delay = way; });
  Drive(what, legs, std::move(arrived));
}

}  // namespace

void MainCity::PlayTruck1Anim() {
  DriveWithFade(*truck1, kToTheStore, [this] { PlayTruck1Anim(); });
  Stop("PlayTruck3AnimDelay");
  Run("PlayTruck3AnimDelay", PlayTruck3AnimDelay());
}

void MainCity::PlayTruck2Anim() {
  DriveWithFade(*truck2, kPatrol, [this] { PlayTruck2Anim(); });
}

Routine MainCity::PlayTruck3AnimDelay() {
  co_await Wait(engine::Between(1, 2));
  truck3->object().Show();
  DriveWithFade(*truck3, kToTheWorkshop, [this] { truck3->object().Hide(); });
}

Routine MainCity::PlayPortTruckAnim() {
  co_await Wait(engine::Between(5, 9));
  Drive(*port_truck, kToTheShip, [this] {
    Drive(*port_tower, kLoad, [this] {
      Drive(*port_truck, kFromTheShip, [this] { Run("PlayPortTruckAnim", PlayPortTruckAnim()); });
    });
  });
}

void MainCity::MoveClouds(float seconds) {
  const float end = cloud1->size().x + MainCityBg->scale().x / 2;
  for (auto* cloud : {&cloud1, &cloud2}) {
    Vec at = (*cloud)->position().xy();
    at.x = at.x < -end ? end : at.x - 20 * seconds;
    (*cloud)->SetPosition(at);
  }
}

// The plane crosses the city, and is out of sight for most of its flight.
void MainCity::MovePlane(float seconds) {
  Vec at = plane_obj->position().xy();
  if (at.x > 30000)
    at = {0, 60.f * static_cast<float>(engine::Between(-10, 9))};
  else
    at.x += 500 * seconds;
  plane_obj->SetPosition(at);
}
