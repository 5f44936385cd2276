#include "server/world/army.h"

#include "config/tables/army_tables.h"
#include "server/core/tables.h"

namespace server {

Goods PriceOfOne(uint32_t type, uint32_t level) {
  const SoldierMBInfo& soldier = PelmCmn::GetSoldierInfoFromMb(type, level, GameTables());
  return {static_cast<uint32_t>(soldier.Iron), static_cast<uint32_t>(soldier.Oil),
          static_cast<uint32_t>(soldier.Silicon), static_cast<uint32_t>(soldier.Gold)};
}

void AddTroops(Game& game, uint32_t type, uint32_t level, uint32_t num) {
  auto& troops = game.Get<Army>().troops;
  ArmyUnit* const stack = FindStack(troops, type, level);
  if (stack) {
    stack->nNum3 += num;
  } else {
    troops.push_back({type, level, num});
  }
}

bool TakeTroops(Game& game, uint32_t type, uint32_t level, uint32_t num) {
  ArmyUnit* const stack = FindStack(game.Get<Army>().troops, type, level);
  if (!stack || stack->nNum3 < num) return false;
  stack->nNum3 -= num;
  return true;
}

void AddWounded(Game& game, uint32_t type, uint32_t level, uint32_t num) {
  auto& hurt = game.Get<Army>().hurt;
  if (HurtArmyUnit* const stack = FindStack(hurt, type, level)) {
    stack->nNum3 += num;
  } else if (num != 0) {
    hurt.push_back({type, level, num});
  }
}

}  // namespace server
