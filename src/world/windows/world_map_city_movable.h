// Moves the city with the older generation's request. Nothing opens this.
#pragma once
#include "shell/engine_names.h"

class WorldMapCityMovable : public Component {
 public:
  void ApplyCityMoveable(int32_t mapX, int32_t mapY);  // given
  void clickCityMovableDelegate();
  void OnProcessCityMoveableDelegate();
  void OnCityMovableClose() { object().Destroy(); }

  void Depth(float depth) { object().SetDepth(depth); }
  float GetDepth() const { return object().depth(); }

  void Created() override { mMapPS = PosCol->text(); }
  void Start() override;
  void Destroyed() override;

  Field<Button> Button1;
  Field<Label> PosCol;
  BOOST_DESCRIBE_CLASS(WorldMapCityMovable, (), (OnCityMovableClose, Button1, PosCol), (), ())

 private:
  int32_t mMapX = 0, mMapY = 0;
  std::string mMapPS;  // the layout's format for the position
};
