// A cave that a guild holds, with its five positions. It asks for the defenders by itself:
//
//   AllianceCaveDefenderWin::OpenWindow().cave_info = cave;
#pragma once
#include "modes/caves/cave_window.h"

class AllianceCaveDefenderWin : public Window {
 public:
  static constexpr const char* kPath = "AllianceCrystal/AllianceCaveDefenderWin";
  static AllianceCaveDefenderWin& OpenWindow() { return ::OpenWindow<AllianceCaveDefenderWin>(); }
  GlobalMine cave_info;

  void Start() override { AskAgain(); }
  void AskAgain() override;
  void InitialData();
  void AttackDefender();
  void DeployArmy();
  void RecallArmy();

  Field<Scroll> defender_panel;
  Field<List> defender_grid;
  Field<Label> alliance_label, reward_time_label, production_label;
  Field<Sprite> cave_picture;
  Field<Object> attack_btn, occupy_obj;
  BOOST_DESCRIBE_CLASS(AllianceCaveDefenderWin, (Window),
                       (InitialData, AttackDefender, DeployArmy, RecallArmy, defender_panel,
                        defender_grid, alliance_label, reward_time_label, production_label,
                        cave_picture, attack_btn, occupy_obj),
                       (), ())

 private:
  void RewardCountdown(int64_t end_time);
};

// One position in the cave, held or free.
class AllianceCaveDefenderItem : public Component {
 public:
  GlobalMine now_cave_info;

  void InitialData(const GlobalMinePlayer& data);
  void DefendArmy();
  void CheckTroopsDetail();

  Field<Sprite> head_icon;
  Field<Label> position_label, name_label, force_label, crystal_label;
  Field<Object> force_icon, crystal_icon, defend_btn, text_bg, vacant_obj, own_obj;
  BOOST_DESCRIBE_CLASS(AllianceCaveDefenderItem, (),
                       (DefendArmy, CheckTroopsDetail, head_icon, position_label, name_label,
                        force_label, crystal_label, force_icon, crystal_icon, defend_btn, text_bg,
                        vacant_obj, own_obj),
                       (), ())

 private:
  GlobalMinePlayer now_player_info;
};
