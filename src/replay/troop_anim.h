// How the four kinds of troops drive and fire. Each cell's object has the animation of its troop,
// which tells the cell when the attack is over.
#pragma once
#include <string>

#include "battle/battle_logic_manager.h"
#include "replay/field.h"

class BattleMatrix;

class TroopAnim : public Component {
 public:
  // Adds the animation of the cell's troop, and places its effects. Null if the kind is unknown.
  static TroopAnim* InitialData(BattleMatrix& matrix);

  void StartMove();  // the troop sways, after a random delay
  void StopMove();   // the troop never sways again
  virtual void Attack(const BattleTickData& tick) = 0;

 protected:
  virtual void PlaceEffects() = 0;
  void Recoil(float by, float seconds);  // moves back by `by`, returns and sways again
  void FireGun(const char* flash, std::optional<Vec> muzzle);
  void Shoot(Vec from);
  void AttackCallbackDelay();  // tells the cell half a second later that the attack is over

  BattleMatrix& cell() const;
  bool left() const;
  int32_t level() const;

 private:
  Routine StartMoveDelay();
  void MoveAmim();

  Vec original_pos;
  bool move = true;
};

class TankAnim : public TroopAnim {
 public:
  void Attack(const BattleTickData& tick) override;

 private:
  void PlaceEffects() override;
};

class HowitzerAnim : public TroopAnim {
 public:
  static std::string GetHowitzerAnimName(bool attack, int32_t level);
  void Attack(const BattleTickData& tick) override;

 private:
  void PlaceEffects() override;
  Routine AttackCoroutine(size_t attack_step);
};

class AircraftAnim : public TroopAnim {
 public:
  void Attack(const BattleTickData& tick) override;

 private:
  void PlaceEffects() override;
  Routine FireBullets();
};

class RocketAnim : public TroopAnim {
 public:
  void Attack(const BattleTickData& tick) override;

 private:
  void PlaceEffects() override;
  Routine StartFire();
  Routine FireBullets();
  Routine FireSound();
};
