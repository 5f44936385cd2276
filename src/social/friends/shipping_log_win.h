// Who has loaded the player's ship, and whose ship the player can load in return.
#pragma once
#include "protocol/shipping.h"
#include "shell/windows/window.h"

class ShippingLogWin : public Window {
 public:
  static constexpr const char* kPath = "OceanTrade/ShippingLogWin";
  void InitialData();

  Field<List> log_grid;
  Field<Object> no_log_label;
  BOOST_DESCRIBE_CLASS(ShippingLogWin, (Window), (InitialData, log_grid, no_log_label), (), ())
};

class ShippingLogItem : public Component {
 public:
  void InitialData(const WishTreeLog& log_data);
  void WaterOther();
  void OpenPlayerCardWin();

  Field<Label> time_label, name_label, guild_label;
  Field<Object> water_icon;
  BOOST_DESCRIBE_CLASS(ShippingLogItem, (),
                       (WaterOther, OpenPlayerCardWin, time_label, name_label, guild_label,
                        water_icon),
                       (), ())

 private:
  WishTreeLog now_data;
};
