// A city that the player occupies: the troops there, and what they have taken so far.
#pragma once
#include "march/formation/troop_cells.h"
#include "march/march_manager.h"
#include "shell/windows/window.h"

class SiegeDetailWin : public Window {
 public:
  static constexpr const char* kPath = "March/SiegeDetailWin";
  // Set by whoever asks for the troops.
  static inline Running<SelfOccupy>& siege_data = PerLogin<Running<SelfOccupy>>();

  void InitialData(const std::vector<ArmyDeploy>& army_array);
  void Refresh() override;  // closes when the troops have left
  void RecallTroops();
  static void SureRecallTroops(uint64_t char_id);
  // The yield of each resource per second. All four are assumed to come as fast as iron.
  static float Rate(const SelfOccupy& siege);

  Field<TroopCells> position_obj;
  Field<Label> speed_label, iron_label, oil_label, silicon_label, gold_label;
  BOOST_DESCRIBE_CLASS(SiegeDetailWin, (Window),
                       (RecallTroops, position_obj, speed_label, iron_label, oil_label,
                        silicon_label, gold_label),
                       (), ())
};
