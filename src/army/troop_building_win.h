// The window of a building that makes troops: the building itself, the troops that it can make, and
// what it is working on. The barracks and the machine plant fill the lists.
#pragma once
#include "army/train_panel.h"
#include "army/training_item.h"
#include "city/windows/building_window.h"

class TroopBuildingWin : public BuildingWindow {
 public:
  void InitialData(const BuildingStateInfo& unit) override;
  virtual void RefreshData();  // redraws the open page
  void ShowTrainingPanel();    // after an order was accepted
  void RefreshTrainSoldierPanel() { train_soldier_panel->RefreshUI(); }  // after instant training

  virtual void OpenTrainPanel(uint32_t type, uint32_t level);
  void CloseTrainSoldierWin();

  Field<Tabs> tab_obj;
  Field<Object> soldier_panel;  // the troops; train_soldier_panel lies over them
  Field<List> soldier_grid, training_grid;
  Field<TrainPanel> train_soldier_panel;
  Field<TrainingItem> running_item;  // below the troops
  Field<Object> idle_obj, no_orders_obj;
  Field<Label> force_label;
  BOOST_DESCRIBE_CLASS(TroopBuildingWin, (BuildingWindow),
                       (RefreshData, ShowTrainingPanel, CloseTrainSoldierWin, tab_obj,
                        soldier_panel, soldier_grid, training_grid, train_soldier_panel,
                        running_item, idle_obj, no_orders_obj, force_label),
                       (), ())

 protected:
  enum { DETAIL_TAB, SOLDIER_TAB, TRAINING_TAB };
  virtual void ListTroops() = 0;
  virtual void ListOrders() = 0;
  virtual bool ShowRunningOrder(TrainingItem& row) = 0;  // false if no order is running

 private:
  void ShowTrainPanel(bool shown);
};

// One kind of troops in the list.
class SoldierClass : public Component {
 public:
  // `unlock` says what is missing before these troops can be made; "" if nothing is.
  void InitialData(uint32_t type, uint32_t level, const std::string& unlock);
  void OpenTrainSoldierWin();

  Field<TroopIcon> soldier_icon;
  Field<Label> soldier_name, soldier_num, soldier_atk, soldier_def, load_label, soldier_desc,
      unlock_label;
  Field<Object> locked_obj, open_obj;
  BOOST_DESCRIBE_CLASS(SoldierClass, (),
                       (OpenTrainSoldierWin, soldier_icon, soldier_name, soldier_num, soldier_atk,
                        soldier_def, load_label, soldier_desc, unlock_label, locked_obj, open_obj),
                       (), ())

 private:
  uint32_t now_type = 0, now_level = 0;
  bool can_train = true;
};
