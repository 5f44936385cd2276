// What the scouts found: who holds a place, what it yields or holds, and who defends it.
#pragma once
#include "march/formation/troop_cells.h"
#include "protocol/world.h"
#include "shell/windows/window.h"

class DetectResultWin : public Window {
 public:
  static constexpr const char* kPath = "Battle/DetectResultWin";
  // Opens a report that a mail contains. `flag` is the mail's MAIL_FLAG. Returns false if the bytes
  // are not a report.
  static bool OpenStored(uint8_t flag, Body report);

  void InitialPlayerData(const STC_GAMECMD_SCOUT_PLAYER_T& msg,
                         const std::vector<ArmyDeploy>& army_array);
  void InitialResData(const STC_GAMECMD_SCOUT_WORLDRES_T& msg,
                      const std::vector<ArmyDeploy>& army_array);
  void InitialCrystalData(const STC_GAMECMD_SCOUT_DIAMOND_ORE_T& msg,
                          const std::vector<ArmyDeploy>& army_array);
  void InitialArmy(const std::vector<ArmyDeploy>& army_array);

  void AttackTarget();
  static void AttackTargetRst();  // called after the troops were sent

  Field<Label> result_title, collect_label, iron_label, oil_label, silicon_label, gold_label,
      champion_point_label;
  Field<Object> loot_obj, loot_root, champion_point;
  Field<Sprite> champion_sprite, target_picture;
  Field<TroopCells> defense_obj;
  Field<Button> attack_btn;
  BOOST_DESCRIBE_CLASS(DetectResultWin, (Window),
                       (AttackTarget, result_title, collect_label, iron_label, oil_label,
                        silicon_label, gold_label, champion_point_label, loot_obj, loot_root,
                        champion_point, champion_sprite, target_picture, defense_obj, attack_btn),
                       (), ())

 private:
  // Sets the target. Returns its coordinates for the title.
  std::string Aim(uint32_t x, uint32_t y, uint32_t kind, const std::string& picture);

  uint32_t target_posx = 0, target_posy = 0, combat_type = 0;
};
