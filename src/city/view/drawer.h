// A tile of the dock that holds more tiles (Main/More.xml). It wears a badge while one of them
// does, and is there only while it holds any. What is tagged "badge" counts as one.
#pragma once
#include "shell/engine_names.h"
#include "shell/scene/scene_manager.h"

class Drawer : public Component {
 public:
  void Created() override;
  void LateUpdate() override;

  void Toggle() { drawer->Show(!drawer->shown()); }
  void DismissPanel() { drawer->Hide(); }

  const Object& tile() const { return *drawer_badge->parent(); }  // what opens it

  Field<Object> drawer, drawer_badge;
  BOOST_DESCRIBE_CLASS(Drawer, (), (Toggle, DismissPanel, drawer, drawer_badge), (), ())

 private:
  SCENE_TYPE view_ = NO_SCENE;  // in which it was last seen
};

// Takes the tap that misses an open drawer.
class Beside : public Component {
 public:
  bool Touchable() const override { return true; }
  Box TouchArea() const override { return {{}, {4000, 4000}}; }
};
