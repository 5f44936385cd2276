// What every battle report shows: what the battle brought, and what it cost both sides.
//
//   <use layout="Battle/Loot" name="loot"/>        Field<BattleLoot> loot;
//   <use layout="Battle/Losses" name="losses"/>    Field<BattleLosses> losses;
//   loot->ShowReward(*battle.LootArray, won);      losses->ShowLossDetail(battle);
#pragma once
#include <span>

#include "battle/combat_data.h"
#include "shell/engine_names.h"

// Whether this is a battle against one of the game's own armies that are not on the world map.
bool IsOffTheMap(uint32_t combat_type);

class BattleLoot : public Component {
 public:
  // Shows a row for each. Without `win`, they are what was taken away; scores have their own sign.
  void ShowReward(std::span<const LootUnit> loot_data, bool win);

  Field<List> award_obj;
  Field<Object> no_loot;
  BOOST_DESCRIBE_CLASS(BattleLoot, (), (award_obj, no_loot), (), ())
};

class BattleLosses : public Component {
 public:
  // Without `places`, the headings don't tell where the two sides live.
  void ShowLossDetail(const CombatData& combat_data, bool places = true);

  Field<Scroll> loss_scroll;
  Field<Label> attack_loss_title, defense_loss_title, attack_place, defense_place;
  Field<List> attack_loss_troop_obj, defense_loss_troop_obj;
  BOOST_DESCRIBE_CLASS(BattleLosses, (),
                       (loss_scroll, attack_loss_title, defense_loss_title, attack_place,
                        defense_place, attack_loss_troop_obj, defense_loss_troop_obj),
                       (), ())
};
