// One half of the battlefield: its ground, its six cells and its ships.
#pragma once
#include <array>

#include "replay/battle_matrix.h"
#include "replay/ship_anim.h"

// The ground that slides by under the troops.
class BattleGround : public engine::TileMap {
 public:
  Ref<Object> blade;  // if there is one, the ground begins to the right of it
  void Draw(engine::Painter& painter) override;
};

class BattleSide : public Component {
 public:
  static constexpr int kCells = BattleLogicManager::MAX_ROW * BattleLogicManager::MAX_COLUMN;
  static float Zoom();  // below 1 if the screen is too narrow for both armies

  void InitialSide(bool attack, Object& blade);  // with empty cells
  void Deploy(const BattleLogicManager::Grid& troops);
  BattleMatrix& At(int32_t row, int32_t column) const;
  void ShockScreen();
  void Update() override;

  std::array<Field<BattleMatrix>, kCells> cells;
  Field<BattleGround> ground;
  Field<Object> zoomed, turned, ships;
  Field<Tween> troop_tween;  // brings the cells in
  Field<Object> root;        // holds shots, craters and wrecks
  Field<ShipArtilleryAnim> ship_artillery_obj;
  Field<ShipMissileAnim> ship_missile_obj;
  BOOST_DESCRIBE_CLASS(BattleSide, (),
                       (ground, zoomed, turned, ships, troop_tween, root, ship_artillery_obj,
                        ship_missile_obj),
                       (), ())

 private:
  Routine CloseShockScreen(double delay);

  Vec ahead_;  // the direction in which the troops drive, on the screen
  double begun_ = 0;
};
