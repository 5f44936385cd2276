#pragma once

#include <array>
#include <cstdint>

// A war between two guilds, fought out by warriors on a grid. Columns count from left to right,
// rows from bottom to top.
namespace Brackfold {

enum class TagType { Left, Right };
enum class Direction { Left, Right };
enum class WarriorType { Archers, Cavalrys, Catapults, Lancers, Swordsmen, LeaderSwordsmen };
// One cell to the right, to the left, up, down, or none.
enum class MoveAction { Forward, Backward, Up, Down, Stand };

struct Config {
  static constexpr int32_t GRID_ROW_COUNT = 5;
  static constexpr int32_t MAX_WARRIOR_SPACE = 5;  // rows in a column of a team
  static constexpr int32_t MAX_TICK_NUM = 10000;
  static constexpr int32_t NEAR_ENEMY_COUNT = 2;

  int32_t GRID_COLUMN_COUNT = 16;
  int32_t MIN_HALF_SPACE = 3;  // columns that a side leaves empty before the middle

  bool USE_FORCE = true;  // test warriors get a force, not HP, attack and defence

  // Indexed by MoveAction: how likely each step is for a warrior that cannot go where it wants.
  static constexpr std::array<float, 5> COMMON_WARRIOR_PATHFIND_RATIO{1, 1, 1, 1, 20};
  static constexpr std::array<float, 5> CHIEF_WARRIOR_PATHFIND_RATIO{1, 1, 0, 0, 20};

  // Indexed by WarriorType. Leaders have no entry in these tables and cannot fight.
  static constexpr std::array<float, 5> WARRIOR_ATTACK_MAP{0.5f, 1, 0.5f, 1, 1};
  static constexpr std::array<std::array<float, 5>, 5> WARRIOR_COUNTER_MAP{{
      {1, 1.2f, 1, 1.2f, 1},
      {1, 1, 1.2f, 1, 1.2f},
      {1.2f, 1, 1, 1.2f, 1},
      {1, 1.2f, 1, 1, 1.2f},
      {1.2f, 1, 1.2f, 1, 1},
  }};

  // What follows is only for showing a war; no rule reads it.
  float ATK_ENHANCE_RATIO = 1.5f;
  std::array<float, 2> GRID_ORIGIN{-160, -135};
  static constexpr float GRID_WIDTH = 50;
  static constexpr float GRID_HEIGHT = 50;
  static constexpr float GRID_RESOLUTION = 0.00625f;
  static constexpr float WARRIOR_MOVE_DURATION = 1.6f;
  static constexpr float WEAPON_MOVE_DURATION = 0.14f;
  static constexpr float BATTLE_LOGIC_DURATION = 0.8f;
  static constexpr bool SHOW_WEAPON_EFFECT = true;
  static constexpr bool SHOW_DEBUG_CONTENT = false;
  static constexpr bool SORT_WARRIOR_DATA = true;
  static constexpr bool RECORD_LOG = false;
  static constexpr std::array<std::array<float, 8>, 6> WARRIOR_DEFAULT_TRANSFORM{{
      {0, -4, 1, 1, 0, -4, 1, 1},
      {9, 0, 1, 1, 9, 0, 1, 1},
      {3, 6, 0.875f, 0.875f, 3, 6, 0.875f, 0.875f},
      {12, 2, 1, 1, 12, 2, 1, 1},
      {0, 0, 1, 1, 0, 0, 1, 1},
      {0, 22, 2, 2, 5.2f, 15, 1.75f, 1.75f},
  }};

  static Config SmallField() {
    Config config;
    config.GRID_COLUMN_COUNT = 8;
    config.MIN_HALF_SPACE = 2;
    config.GRID_ORIGIN[0] = -200;
    return config;
  }
};

}  // namespace Brackfold
