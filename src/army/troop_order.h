// How many troops to order, and what they take: resources, items, time and diamonds.
#pragma once
#include <vector>

#include "army/troop_price.h"
#include "shell/parts/cost_row.h"
#include "shell/parts/count_chooser.h"

class TroopOrder : public Component {
 public:
  // Offers as many as the player can pay for, but no more than `most`. Where that is none, `order`
  // is out of use and the price of one shows what is lacking.
  void InitialData(const TroopPrice& price, Button& order, uint32_t most = UINT32_MAX);
  void Refresh(const TroopPrice& price, uint32_t most = UINT32_MAX);  // the number stays if it can

  // The number chosen. 0 is none to order: the player is told so.
  uint32_t Take(int32_t tip_if_none) const;

  void Created() override;

  Field<CountChooser> num_chooser;
  Field<CostRow> iron_row, oil_row, silicon_row, gold_row, medal_row, cube_row;
  Field<Label> train_time_label;
  Field<Object> develop_point_obj;
  Field<Label> develop_point_label;
  BOOST_DESCRIBE_CLASS(TroopOrder, (),
                       (num_chooser, iron_row, oil_row, silicon_row, gold_row, medal_row, cube_row,
                        train_time_label, develop_point_obj, develop_point_label),
                       (), ())

 protected:
  virtual void RefreshResourceUI(uint32_t count);
  TroopPrice price;

 private:
  Ref<Button> order_;

  struct Cost {
    CostRow& row;
    uint32_t owned = 0, each = 0;
    bool item = false;
  };
  std::vector<Cost> Costs() const;
  uint32_t GetMaxTrainNum() const;
};

// Soldiers can be had at once, for diamonds.
class SoldierOrder : public TroopOrder {
 public:
  Field<Label> instant_diamond_label;
  BOOST_DESCRIBE_CLASS(SoldierOrder, (TroopOrder), (instant_diamond_label), (), ())

 private:
  void RefreshResourceUI(uint32_t count) override;
};
