// Asks which troops go into one place of a formation, and how many. FormationEditor opens it.
#pragma once
#include <functional>

#include "army/soldier_manager.h"
#include "army/troop_icon.h"
#include "shell/parts/count_chooser.h"
#include "shell/windows/window.h"

class SelectSoldierWin : public Window {
 public:
  static constexpr const char* kPath = "Army/SelectSoldierWin";
  using FinishSelectDelegate =
      std::function<void(int32_t position, const ArmyUnit& soldier, uint32_t num)>;
  FinishSelectDelegate FinishSelectCallBack;

  // Offers the troops that FreeStacks returns.
  void InitialData(int32_t pos, const Formation& formation,
                   const std::vector<ArmyDeploy>& standing = {});
  void Refresh() override;
  void SelectSoldier(const Object& row, const ArmyUnit& unit);
  void FinishSelectSoldier();

  Field<List> soldier_panel;
  Field<Object> no_troops_obj;
  Field<Label> com_label;
  Field<CountChooser> select_num;
  BOOST_DESCRIBE_CLASS(SelectSoldierWin, (Window),
                       (FinishSelectSoldier, soldier_panel, no_troops_obj, com_label, select_num),
                       (), ())

 private:
  void ShowStacks(std::vector<ArmyUnit> stacks);

  ArmyUnit select_soldier;  // its nNum3 is how many are free
  int32_t position = 0;
  Formation formation_;
  std::vector<ArmyDeploy> standing_;
  std::vector<ArmyUnit> stacks_;  // those shown
};

// A stack of troops with its name and count. A tap opens its details.
class ArmyInfoItem : public Component {
 public:
  void InitialData(const ArmyUnit& soldier_unit);
  void ShowDetailInfo();

  Field<TroopIcon> soldier_icon;
  Field<Sprite> soldier_bg;
  Field<Label> soldier_name, soldier_num;
  BOOST_DESCRIBE_CLASS(ArmyInfoItem, (),
                       (ShowDetailInfo, soldier_icon, soldier_bg, soldier_name, soldier_num), (),
                       ())

 protected:
  ArmyUnit now_unit;
};

// A stack that can be selected.
class SelectSoldierItem : public ArmyInfoItem {
 public:
  void SelectSoldier();
  void SetSelect(bool chosen) { soldier_bg->SetArt(chosen ? "row_on" : "row"); }
  BOOST_DESCRIBE_CLASS(SelectSoldierItem, (ArmyInfoItem), (SelectSoldier), (), ())
};

// The troops in stock and in `standing`, minus those in the formation; the strongest first.
std::vector<ArmyUnit> FreeStacks(const Formation& formation,
                                 const std::vector<ArmyDeploy>& standing);
