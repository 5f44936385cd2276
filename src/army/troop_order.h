// How many troops to order, and what they cost: resources, items, time and diamonds.
#pragma once
#include <vector>

#include "army/troop_price.h"
#include "shell/parts/cost_row.h"
#include "shell/parts/count_chooser.h"

class TroopOrder : public Component {
 public:
  // Offers as many as the player can pay for, but no more than `most`. If that is none, `order` is
  // disabled, and the price of one shows what is missing.
  void InitialData(const TroopPrice& price, Button& order, uint32_t most = UINT32_MAX);
  void Refresh(const TroopPrice& price, uint32_t most = UINT32_MAX);  // keeps the number if it can

  // The chosen number. If it is 0, tells the player so.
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

// Soldiers can also be trained at once, for diamonds.
class SoldierOrder : public TroopOrder {
 public:
  Field<Label> instant_diamond_label;
  BOOST_DESCRIBE_CLASS(SoldierOrder, (TroopOrder), (instant_diamond_label), (), ())

 private:
  void RefreshResourceUI(uint32_t count) override;
};
