// The page that says who is wounded, and what it costs to heal them.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "march/overview/treat_soldier_item.h"
#include "protocol/units.h"

class TreatPanel : public Component {
 public:
  void InitialData();
  void RefreshTreaGoldAndDiamond();
  void GoldTreatSoldier() { Treat(false); }
  void DiamondTreatSoldier() { Treat(true); }

  Field<List> treat_grid;
  Field<Object> no_wounded_obj;
  Field<Label> gold_label, gold_treat_label, diamond_treat_label;
  Field<Button> gold_btn, diamond_btn;
  BOOST_DESCRIBE_CLASS(TreatPanel, (),
                       (InitialData, RefreshTreaGoldAndDiamond, GoldTreatSoldier,
                        DiamondTreatSoldier, treat_grid, no_wounded_obj, gold_label,
                        gold_treat_label, diamond_treat_label, gold_btn, diamond_btn),
                       (), ())

 private:
  std::vector<HurtArmyUnit> Chosen() const;  // the number to heal per stack, without zeros
  void Treat(bool use_diamond);

  std::map<std::string, HurtArmyUnit> listed_;  // the wounded that the rows were made for
};
