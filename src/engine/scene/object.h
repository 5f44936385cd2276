// Objects and their components: the tree that everything on the screen is made of.
#pragma once
#include <any>
#include <array>
#include <list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/class.h"
#include "engine/scene/geometry.h"
#include "engine/scene/life.h"

namespace engine {

class Camera;
class Object;
class Painter;

// A finger on the screen; the left mouse button is the first one.
struct Touch {
  int finger = 0;
  Vec at;              // in screen units from the lower left corner
  Vec moved;           // since the last event of this touch
  bool again = false;  // pressed soon after the last time, as in a double click
};

enum class Pointer { kArrow, kHand, kText };  // shapes of the mouse pointer

class Component : public Living {
 public:
  // ---- its life
  virtual void Created() {}   // before the call that makes the component returns
  virtual void Start() {}     // once, in the first frame that shows it; can be called by name again
  virtual void Update();      // every frame once started, while shown. Overrides must not call it
  virtual void LateUpdate();  // like Update, but after routines and tweens
  virtual void Destroyed() {}
  virtual void Paused(bool /*paused*/) {}  // the whole program went to the background or came back

  // ---- its looks
  virtual void Draw(Painter&) {}
  virtual Vec NaturalSize() const { return {}; }      // the size it would like, in its own units
  virtual bool ScaleIsSize() const { return false; }  // SetScale sets its size
  virtual bool Yields() const { return false; }       // it can make do with less width
  virtual bool Frames() const { return false; }       // it frames texts: they shrink to fit in

  // ---- touches. All components of the touched object get them; a dragged touch taps nothing.
  virtual bool Touchable() const { return false; }
  virtual Box TouchArea() const;  // in the object's space; by default, the object's box
  virtual bool CatchesDrags() const { return false; }  // also gets the touches of what lies on it
  virtual void Press(const Touch&) {}
  virtual void Drag(const Touch&) {}
  virtual void Release(const Touch&) {}
  virtual void Tap() {}
  virtual bool Quick() const { return true; }          // each of several hasty clicks taps it
  virtual bool Wheel(Vec /*steps*/) { return false; }  // true: it has used the steps
  // The pointer's shape over it. Unless that is the arrow, it also lights up under the mouse.
  virtual Pointer HoverPointer() const { return Pointer::kArrow; }

  bool started() const { return started_; }

  Object& object() const;  // never null: a component without one hangs on a blank object

  // Calls the described method; false if the class has none of that name. A missing or surplus
  // argument is tolerated, one of the wrong type reported.
  bool Call(std::string_view method, const std::any& argument = {});

  // Routines run until they end, are stopped or their component is destroyed; hiding stops none.
  // Several may run under the same name; Stop ends them all.
  void Run(std::string_view name, Routine routine);
  void Stop(std::string_view name);

  // Binds each described field to the object of the same name below `outer`. Layouts pass the
  // component's own object; a manager whose widgets are elsewhere passes the scene's root.
  void BindFields(Object& outer);

 private:
  friend class Object;
  friend class World;
  Object* object_ = nullptr;
  const Class* class_ = nullptr;
  bool started_ = false, updates_ = true, updates_late_ = true;
  std::optional<std::list<Component*>::iterator> listed_;
};

struct FieldBase {  // no template, so that describing a field costs the compiler little
  virtual void Bind(Object&) = 0;
  virtual bool bound() const = 0;

 protected:
  ~FieldBase() = default;
};

// A widget that a window has as a member. If it is absent, a blank one takes its place, on which
// every call does nothing.
template <class T>
class Field : public Ref<T>, public FieldBase {
 public:
  void Bind(Object& object) override;
  bool bound() const override { return this->get() != nullptr; }
  T* operator->() const {
    T* target = this->get();
    return target ? target : &Blank<T>();
  }
  T& operator*() const { return *operator->(); }
};

// How a layout puts an object into its parent.
struct Place {
  // Distances from the parent's edges. With both of a pair the object stretches between them, but
  // no farther than its width or height.
  std::optional<float> left{}, right{}, top{}, bottom{};
  std::optional<float> width{}, height{};  // nullopt: the natural size
  // Without edges: from the parent's middle, y up. In a row or column: a shift.
  Vec at{};
  float grow = 0;  // its share of the room that a row or column has left
};

enum class Flow { kFree, kRow, kColumn, kGrid };

struct Arrangement {  // how an object lays out its shown children, in child order
  Flow flow = Flow::kFree;
  float gap = 0;
  std::array<float, 4> pad{};  // left top right bottom
  Vec cell{};                  // grid: a cell's size; if 0 wide, the columns share the width
  int columns = 0;             // grid: 0 = as many as fit
};

class Object : public Living {
 public:
  explicit Object(std::string name = "");
  ~Object() override;

  // ---- the tree
  const std::string& name() const { return name_; }
  void Rename(std::string name);
  Object* parent() const { return parent_; }
  const std::vector<std::unique_ptr<Object>>& children() const { return children_; }
  Object& Add(std::string name = "");
  void MoveTo(Object& parent);  // keeps its position, but relative to the new parent
  // Removes it at once from look-up, layout, touch, drawing, tweens and routines. Its memory stays
  // until the end of the frame, so that a window can close itself in a method of its own and go on.
  void Destroy();
  void DestroyChildren();
  void Keep() { kept_ = true; }  // it stays when the scene is replaced
  bool kept() const { return kept_; }
  std::string tag;

  void Show(bool on = true);
  void Hide() { Show(false); }
  bool shown() const { return shown_; }
  bool Visible() const;  // whether it and all above it are shown

  // ---- parts
  template <class T>
  T& Add() {
    return static_cast<T&>(Attach(std::make_unique<T>(), FindClass(typeid(T))));
  }
  Component& Attach(std::unique_ptr<Component> part, const Class* known);
  template <class T>
  T* Get() const {
    for (auto& part : parts_)
      if (auto* t = dynamic_cast<T*>(part.get())) return t;
    return nullptr;
  }
  template <class T>
  T* Above() const {  // the nearest of that class, from here upwards
    for (auto* o = this; o; o = o->parent_)
      if (T* t = o->template Get<T>()) return t;
    return nullptr;
  }
  template <class T>
  T* Below() const {  // the first one, from here downwards, parents first, hidden ones too
    if (T* t = Get<T>()) return t;
    for (auto& child : children_)
      if (T* t = child->template Below<T>()) return t;
    return nullptr;
  }
  const std::vector<std::unique_ptr<Component>>& parts() const { return parts_; }

  Object* FindChild(std::string_view name);  // itself and all below, parents first, hidden ones too
  template <class T>
  Field<T> Child(std::string_view name) {  // never null
    Field<T> field;
    if (Object* child = FindChild(name)) field.Bind(*child);
    return field;
  }
  void Call(std::string_view method, const std::any& argument = {});  // on all its components
  // Calls the method on the nearest object that has it, from here upwards.
  void CallAbove(std::string_view method, const std::any& argument = {});

  // ---- in space. Setting a position unties an object from its parent's edges, unless it stretches
  // between two of them. Positions and sizes that are read here are always up to date.
  Vec3 position() const;
  void SetPosition(Vec at);  // its middle, from the parent's middle, y up
  void SetPosition(Vec3 at);
  void SetDepth(float z);
  float depth() const { return position_.z; }
  Vec size() const;
  void SetSize(Vec size);
  Vec scale() const;
  void SetScale(Vec scale);  // below 0: mirrored. For a sprite of a window: its size
  float turn() const { return turn_; }
  void SetTurn(float degrees);  // counterclockwise
  float alpha() const { return alpha_; }
  void SetAlpha(float alpha);  // for everything below it too
  Color tint() const { return tint_; }
  void SetTint(Color tint);  // for its own components, but nothing below it
  bool clips = false;        // shows nothing of its children outside its own box
  bool untouched = false;    // touches go through it and everything below it

  const Camera* camera() const { return camera_; }
  Placement InParent() const;
  Placement OnScreen() const;          // from its own space to screen units, through its camera
  Box Bounds(const Object& of) const;  // of all that is shown here and below, in the space of `of`

  // ---- layout
  Place place;
  Arrangement arrangement;
  Vec NaturalSize() const;
  void Arrange();  // at once, instead of before the next drawing
  void Changed();  // call it after changing `place` or `arrangement`

 private:
  friend class World;
  friend Object* Find(std::string_view);
  friend void LayOut();
  void EnlistName();
  void DelistName();
  void Delist();  // from all look-ups, with all below
  void EndAll();
  void AllParts(std::vector<Ref<Component>>& parts) const;
  Vec ContentSize() const;
  struct Grid {
    Vec cell;
    int columns, rows;
  };
  Grid GridFor(float width, int count, Vec largest) const;
  bool Yields() const;
  float WidestYielding(float room) const;
  void ArrangeChildren();
  void ArrangeFreely(const Box& inner);
  void ArrangeLine(const Box& inner);
  void ArrangeGrid(const Box& inner);
  void Put(Vec at, Vec size);

  Object* parent_ = nullptr;
  bool shown_ = true, kept_ = false, leaving_ = false;
  bool scale_is_size_ = false;  // true: scale_ only says what is mirrored
  bool arranged_ = false;       // false: nothing above it is arranged either
  bool named_ = false;          // whether the look-up by name has it
  Object *next_named_ = nullptr, *previous_named_ = nullptr;
  std::string name_;
  std::vector<std::unique_ptr<Object>> children_;
  std::vector<std::unique_ptr<Component>> parts_;
  const Camera* camera_ = nullptr;
  Vec3 position_;
  Vec size_, scale_{1, 1};
  float turn_ = 0, alpha_ = 1;
  Color tint_;
  mutable bool measured_ = false;
  mutable Vec natural_;
};

template <class T>
void Field<T>::Bind(Object& object) {
  if constexpr (std::is_same_v<T, Object>)
    static_cast<Ref<T>&>(*this) = object;
  else
    static_cast<Ref<T>&>(*this) = object.Get<T>();
}

}  // namespace engine
