// The root of the scene "Tiled", which is loaded once and lies out of sight in the other views.
#pragma once
#include "shell/engine_names.h"
#include "world/map/map_panel.h"

class WorldMap : public Component {
 public:
  void Created() override;
  void Start() override;
  void Update() override;
  void Draw(engine::Painter& painter) override;

  Field<TiledDraggablePanel> TiledPanel;
  Field<TiledCoord> CurCoordXY;
  Field<Object> Indicator;
  BOOST_DESCRIBE_CLASS(WorldMap, (), (TiledPanel, CurCoordXY, Indicator), (), ())

 private:
  void PreparePictures();

  bool in_sight_ = false;
  float prepared_for_ = 0;  // the scale that pictures were prepared for, in pixels per unit
};
