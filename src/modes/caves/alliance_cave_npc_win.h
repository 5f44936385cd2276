// A cave that no guild holds: what it yields, and the garrison that must be beaten first.
#pragma once
#include "march/formation/troop_cells.h"
#include "protocol/caves.h"
#include "shell/login_state.h"
#include "shell/windows/window.h"

class AllianceCaveNPCWin : public Window {
 public:
  static constexpr const char* kPath = "AllianceCrystal/AllianceCaveNPCWin";
  static AllianceCaveNPCWin& OpenWindow() { return ::OpenWindow<AllianceCaveNPCWin>(); }
  // Set by whoever asks for the garrison; the reply opens the window.
  static inline GlobalMine& cave_info = PerLogin<GlobalMine>();

  void InitialData(const std::vector<ArmyDeploy>& army_array);
  void Refresh() override;  // closes when a guild has taken the cave
  void AttackCrystalCave();

  Field<TroopCells> position_obj;
  Field<Sprite> cave_picture;
  Field<Label> production_label;
  BOOST_DESCRIBE_CLASS(AllianceCaveNPCWin, (Window),
                       (AttackCrystalCave, position_obj, cave_picture, production_label), (), ())
};
