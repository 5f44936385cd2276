// Moves the player's city to a tile, with an item from the bag or one bought on the spot.
#pragma once
#include "shell/windows/window.h"

class MoveCityWin : public Window {
 public:
  static constexpr const char* kPath = "WorldMap/MoveCityWin";
  static MoveCityWin& OpenWindow();
  void InitialLocateMoveData();
  void Refresh() override { InitialLocateMoveData(); }
  void ShowTarget(int32_t x, int32_t y);  // beside the map; elsewhere, the player types the place

  void MoveCity();
  void SureMoveCity();
  void BuyUseItem();
  void SureBuyUseMoveCity();

  Field<Label> title_label, item_name_label, item_desc_label, have_num_label, need_num_label,
      price_label;
  Field<Sprite> item_icon;
  Field<Object> use_btn, buy_use_btn;
  Field<TextField> xPosCol, yPosCol;
  BOOST_DESCRIBE_CLASS(MoveCityWin, (Window),
                       (MoveCity, BuyUseItem, title_label, item_name_label, item_desc_label,
                        have_num_label, need_num_label, price_label, item_icon, use_btn,
                        buy_use_btn, xPosCol, yPosCol),
                       (), ())

 private:
  void DimBehind(bool dims);
};
