/*
 * Collects the pictures that a battle will need and draws them all in each frame. Rehearse gathers
 * them from the troops present, the effects and the ships that will strike; Draw applies the
 * current zoom, so the sizes match those on the field. Rehearse adds to the list without clearing
 * it, so call it once for each object.
 */
#include "replay/rehearsal.h"

#include "replay/battle_side.h"
#include "replay/fire_bullet.h"

void Rehearsal::Rehearse(const BattleLogicManager& logic, const CombatData& battle,
                         const Sprite& missile_flash) {
  for (const auto* side : {&logic.attack_data, &logic.defense_data})
    for (const BattleMatrixData& troop : *side)
      if (troop.Num > 0) AddTroop(troop);
  Add(field::kTroopSize, {"tank_fire", "howitzer_fire", "aircraft_fire", "rocket_fire",
                          "tank/smoke", "rocket/soot", "tank/hit", "howitzer/hit", "aircraft/hit",
                          "rocket/hit", "dead/fire", "rocket_hole", "dust/left", "dust/right"});
  Add(FireBullet::kSize,
      {"tank_bullet", "howitzer_fire_bullet", "howitzer_bullet", "aircraft_bullet",
       "rocket_fire_bullet", "rocket_bullet", "fleet_rocket"});
  if (battle.AttackerFleetMissileOpen || battle.DefenderFleetMissileOpen) {
    Add(ShipAnim::kSize, {"missile/rocket", "missile/fire"});
    // These rockets hang under the ship, so both scales apply: 1.25 * .5 = .625. Shots on the
    // field have .5 and are listed separately.
    Add(ShipAnim::kSize * FireBullet::kSize, {"fleet_rocket"});
    pictures_.emplace_back(missile_flash.art(), missile_flash.object().size() * ShipAnim::kSize);
  }
  if (battle.AttackerFleetArtilleryOpen || battle.DefenderFleetArtilleryOpen)
    Add(ShipAnim::kSize, {"artillery/ship", "artillery/gun", "artillery/fire"});
}

void Rehearsal::AddTroop(const BattleMatrixData& troop) {
  Add(field::kTroopSize, {BattleMatrix::GetTroopAnimName(troop.Attack, troop.SoldierID,
                                                         BattleMatrix::DEAD, troop.SoldierLevel)});
  // Howitzers switch to a clip of their own when they fire; the other kinds keep the one they
  // have.
  if (troop.SoldierID == ARCHER)
    Add(field::kTroopSize, {HowitzerAnim::GetHowitzerAnimName(troop.Attack, troop.SoldierLevel)});
}

void Rehearsal::Add(float size, std::initializer_list<std::string> clips) {
  // A name without a clip is passed over silently, so a misspelt one shows only as a picture that
  // isn't ready in time.
  for (const std::string& name : clips)
    if (const auto clip = engine::FindClip(name))
      for (const std::string& art : clip->art)
        pictures_.emplace_back(art, engine::ArtSize(art) * size);
}

void Rehearsal::Draw(engine::Painter& painter) {
  const float zoom = BattleSide::Zoom();
  for (const auto& [art, size] : pictures_) painter.Picture(art, {{}, size * zoom});
}
