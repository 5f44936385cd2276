// An order of the barracks or the machine plant.
#pragma once
#include "army/troop_icon.h"
#include "protocol/army.h"
#include "shell/engine_names.h"
#include "shell/parts/running.h"

class TrainingItem : public Component {
 public:
  void InitialTrainData(const Running<ArmyTrainingUnit>& train_unit);
  void InitialWaitTrainData(const ArmyWaitUnit& wait_unit);
  void InitialMechData(const Running<TEHatchArmyUnit>& train_unit);

  Field<TroopIcon> soldier_icon;
  Field<Label> soldier_name, have_num_label, train_num_label, train_time_label;
  Field<ProgressBar> train_time_slider;
  Field<Button> cancel_btn, speed_up_btn;
  BOOST_DESCRIBE_CLASS(TrainingItem, (),
                       (soldier_icon, soldier_name, have_num_label, train_num_label,
                        train_time_label, train_time_slider, cancel_btn, speed_up_btn),
                       (), ())

 private:
  void ShowTroops(uint32_t type, uint32_t level, uint32_t num);
  void ShowTime(int64_t end_time, uint32_t total_time, uint64_t event_id, uint32_t event_type);
};
