// What the engine's own files need from each other. Everyone else uses world.h.
#pragma once
#include <memory>
#include <typeindex>
#include <vector>

#include "engine/scene/object.h"
#include "engine/scene/world.h"

namespace engine {

// ---- look-up
std::list<Component*>::iterator EnlistClass(Component& part);
void DelistClass(const Component& part, std::list<Component*>::iterator place);

// ---- life
// Adds a new component to the world. Its Created is called now, or when the last DelayedCreation
// ends; its Start follows in the first frame that shows it.
void Join(Component& part);
void StartsMayBeDue();
bool IsBuilding();
void FreeLater(std::unique_ptr<Object> object);  // freed at the end of the frame
void FreeLater(std::unique_ptr<Component> part);

// ---- layout and drawing
void LayOut();  // arranges whatever has changed

struct Shown {
  Object* object;
  Placement on_screen;
  float depth;
  int clip;  // the index of the box in `clips` that cuts it; -1: none
  Color tint;
  bool lit;
};
struct ShownList {
  std::vector<Shown> objects;  // as they are drawn, the nearest last
  std::vector<Box> clips;
};
const ShownList& ShownObjects();
// Returns how many such lists have been made, or nullopt while the last one is out of date.
std::optional<uint64_t> ShownVersion();
// Whether the object takes a touch at `inner`, a point of its own space.
bool Touches(const Object& object, Vec inner);
void DrawShown(Painter& painter);

// ---- steps of the frame
void ReportFault(const Object& at, const std::exception& fault);
template <class Step>
void RunGuarded(const Object& at, Step step) {
  if (!on_fault) return step();
  try {
    step();
  } catch (const std::exception& fault) {
    ReportFault(at, fault);
  }
}
uint64_t FrameNumber();
void ChangeScenes();
void HandleTouches();
void StepDesktop();
void StepRoutines();
void StepTweens();
void DrawIfChanged();
void EndOrphanedRoutines();

void ForgetScenes();
void ForgetTouches();
void ForgetDesktop();

}  // namespace engine
