// Takes the map to a tile whose coordinates the player types.
#pragma once
#include <optional>

#include "shell/scene/scene_manager.h"
#include "shell/windows/window.h"

class WorldMapLocate : public Window {
 public:
  static constexpr const char* kPath = "WorldMap/WorldMapLocateWin";
  void Start() override;
  void VoidGPSDelegate();

  Field<Button> Button1;
  Field<TextField> xPosCol, yPosCol;
  BOOST_DESCRIBE_CLASS(WorldMapLocate, (Window), (VoidGPSDelegate, Button1, xPosCol, yPosCol), (),
                       ())
};

// Empty if a field doesn't hold a number; that field then gets the keyboard.
std::optional<MapTile> TypedTile(TextField& column, TextField& row);
