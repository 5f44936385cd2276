// A tile of the dock that opens to show more tiles (Main/More.xml); hidden if there are none. It
// shows a badge while any of them does. Any object tagged "badge" counts as a badge.
#pragma once
#include "shell/engine_names.h"
#include "shell/scene/scene_manager.h"

class Drawer : public Component {
 public:
  void Created() override;
  void LateUpdate() override;

  void Toggle() { drawer->Show(!drawer->shown()); }
  void DismissPanel() { drawer->Hide(); }

  const Object& tile() const { return *drawer_badge->parent(); }  // opens the drawer

  Field<Object> drawer, drawer_badge;
  BOOST_DESCRIBE_CLASS(Drawer, (), (Toggle, DismissPanel, drawer, drawer_badge), (), ())

 private:
  SCENE_TYPE view_ = NO_SCENE;  // the scene of the previous frame
};

// Takes the taps that miss an open drawer.
class Beside : public Component {
 public:
  bool Touchable() const override { return true; }
  Box TouchArea() const override { return {{}, {4000, 4000}}; }
};
