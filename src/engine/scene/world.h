// The scene and the frame: what exists, how it is found, and in which order things happen.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/object.h"

namespace engine {

// ---- the tree's two roots
Object& Root();  // the current scene
// The part of the scene that holds all windows and widgets: 320 units high (tablets 360), with the
// origin in the middle. Depths are not scaled: -2 is in front of -1 anywhere in the tree.
Object& Canvas();

// ---- look-up. Sees shown objects only; a name is one plain string, slashes included.
Object* Find(std::string_view name);
std::vector<Object*> FindTagged(std::string_view tag);
// Returns the first component of exactly that class, even if it is hidden.
Component* FindComponent(std::type_index type);
template <class T>
T* FindFirst() {
  return static_cast<T*>(FindComponent(typeid(T)));
}
// Calls the method on the shown object of that name, if there is one.
void SendMessage(std::string_view object, std::string_view method, const std::any& argument = {});

// ---- scenes are layouts in resources/prefab/scenes
void ReplaceScene(std::string name);  // at the start of the next frame; kept objects stay
void AddScene(std::string name);
// Called after the old scene is gone, and before the new one's objects are made.
extern std::function<void(const std::string& name)> on_scene_replaced;

// If set, makes a scene's objects instead of BuildLayout, so that tests need no layouts.
extern std::function<Object&(const std::string& layout, Object& parent)> build_layout;

// A guard for code that builds a tree of objects. While one exists, new components wait for their
// call to Created. When the outermost one ends, all are called in the order in which they were
// added, so even the first can find the whole tree.
class DelayedCreation {
 public:
  DelayedCreation();
  ~DelayedCreation() noexcept(false);
  DelayedCreation(const DelayedCreation&) = delete;
};

// ---- the frame. In this order: scene changes; pending starts; one network message; touches and
// text; updates; routines and tweens; late updates; layout and drawing; freeing.
// What opens in a frame is drawn in the next one, after its start.
void Frame(double seconds);  // a frame counts as 0.25 s at most
void UnseenFrame();          // a frame that takes no time and draws nothing
double Now();                // the seconds of all frames so far
// The same for what servers wait for: a frame counts as up to 2 s. Some desktops let a window that
// is covered draw only once a second.
double Elapsed();
extern std::function<void()> on_message_step;
// An exception in a window's step only ends that step, and is reported here with the window's name.
// If this isn't set, as in tests, the exception reaches the caller of Frame.
extern std::function<void(std::string_view line)> on_fault;

// ---- what the player does, in screen units from the lower left corner; handled in the frame
void TouchDown(int finger, Vec at);
void TouchMove(int finger, Vec at);
void TouchUp(int finger, Vec at);
void CancelTouches();  // all fingers are gone, and none of them has tapped
// Call it when a visible wait ends. Players don't see that at once, so a tap right afterwards is
// taken for a hasty second click, as if there had been no wait.
void EndWait();
void TurnWheel(Vec at, Vec steps);
void Pause(bool paused);
const std::vector<Touch>& Touches();  // the touches that are on the screen now
Object* TouchedAt(Vec at);            // the nearest touch area under a point
// Whether a finger may still tap what it rests on, or holds something like a slider. The server's
// messages wait meanwhile, as they might put something else under the finger.
bool HasActiveTouch();

void NeedsDrawing();
void ClearWorld();  // removes everything, even kept objects: between tests

// Shows all below its object from a distance: size 1 shows the canvas's height, 2 twice as much.
class Camera : public Component {
 public:
  Vec at() const { return at_; }
  float size() const { return size_; }
  void SetAt(Vec at);
  void SetSize(float size);
  Vec ToScreen(Vec point) const;  // from the space of its object's children to screen units
  Vec FromScreen(Vec point) const;
  Placement View() const;  // from its object's children to the object itself

 private:
  Vec at_;
  float size_ = 1;
};

}  // namespace engine
