// The scene and the frame: what exists, who is found, and in which order things happen.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/object.h"

namespace engine {

// ---- the tree's two roots
Object& Root();    // the present scene
Object& Canvas();  // in it, all windows and widgets: 320 units high (tablets 360), the origin in
                   // the middle. Depths are not scaled: -2 lies in front of -1 wherever it hangs.

// ---- look-up. Sees shown objects only; a name is one plain string, slashes included.
Object* Find(std::string_view name);
std::vector<Object*> FindTagged(std::string_view tag);
// The first of exactly that class, hidden ones too.
Component* FindComponent(std::type_index type);
template <class T>
T* FindFirst() {
  return static_cast<T*>(FindComponent(typeid(T)));
}
// Calls the method on the shown object of that name; silent when either is absent.
void SendMessage(std::string_view object, std::string_view method, const std::any& argument = {});
// For tests: a call by name found its object, and nothing there has the method.
extern std::function<void(const Object& target, std::string_view method)> on_dead_call;

// ---- scenes are layouts in resources/prefab/scenes
void ReplaceScene(std::string name);  // at the start of the next frame; kept objects stay
void AddScene(std::string name);
extern std::function<void(const std::string& name)>
    on_scene_replaced;  // before its objects are made

extern std::function<Object&(const std::string& layout, Object& parent)>
    build_layout;  // a test may make its scenes itself

// While one lives, creation steps wait; they run in the order of the tree's making when the
// outermost one ends. So everything a layout holds can be found by the first of them.
class Building {
 public:
  Building();
  ~Building() noexcept(false);
  Building(const Building&) = delete;
};

// ---- the frame. In this order: scene changes; pending starts; one network message; touches and
// text; updates; routines and tweens; late updates; layout and drawing; freeing.
// What opens in a frame is drawn in the next one, after its start.
void Frame(double seconds);  // counts 0.25 s at most
void UnseenFrame();          // one that takes no time and draws nothing
double Now();                // the frames' time since the program began
extern std::function<void()> on_message_step;
// What a window's step throws ends that step only and is told here, with the window's name. Unset,
// as in tests, the caller of Frame gets it.
extern std::function<void(std::string_view line)> on_fault;

// ---- what the player does, in screen units from the lower left corner; handled in the frame
void TouchDown(int finger, Vec at);
void TouchMove(int finger, Vec at);
void TouchUp(int finger, Vec at);
void LetGo();    // no finger is there any more, and none has tapped
void EndWait();  // that the player has seen: a tap right after it is still the one before
void TurnWheel(Vec at, Vec steps);
void Pause(bool paused);
const std::vector<Touch>& Touches();  // those on the screen now
Object* TouchedAt(Vec at);            // the nearest touch area under a point
// A finger may still tap what it rests on, or has taken hold of a slider. Nothing that comes from
// outside may change it meanwhile.
bool InHand();

void NeedsDrawing();
void ClearWorld();  // everything away, kept objects too: between tests

// Shows all below its object from a distance: size 1 shows the canvas's height, 2 twice as much.
class Camera : public Component {
 public:
  Vec at() const { return at_; }
  float size() const { return size_; }
  void SetAt(Vec at);
  void SetSize(float size);
  Vec ToScreen(Vec point) const;  // from the space of its object's children to screen units
  Vec FromScreen(Vec point) const;
  Placement View() const;  // what lies below its object, seen from that object

 private:
  Vec at_;
  float size_ = 1;
};

}  // namespace engine
