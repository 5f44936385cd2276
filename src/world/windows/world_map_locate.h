// Takes the map to a tile whose numbers the player types.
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

// None when a field holds no number; that one then takes the keyboard.
std::optional<MapTile> TypedTile(TextField& column, TextField& row);
