// What the windows for a new offer and a new request share: the player's four stocks, and the
// choice of what to ask for.
#pragma once
#include "shell/windows/window.h"
#include "trade/amount_chooser.h"
#include "trade/resource_choice.h"

class MarketForm : public Window {
 public:
  Field<Label> iron_label, oil_label, silicon_label, gold_label;
  Field<ResourceChoice> lookingfor_obj;
  Field<AmountChooser> lookingfor_amount;
  BOOST_DESCRIBE_CLASS(MarketForm, (Window),
                       (iron_label, oil_label, silicon_label, gold_label, lookingfor_obj,
                        lookingfor_amount),
                       (), ())

 protected:
  // The stocks as they would be after giving that much away.
  void ShowStocks(uint32_t given_type = RESOURCE_TYPE::ALL, uint32_t given = 0);
};
