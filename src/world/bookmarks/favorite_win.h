// The list of bookmarks: all of them, or those of one type.
#pragma once
#include "protocol/world.h"
#include "shell/windows/shortcuts.h"
#include "shell/windows/window.h"

class FavoriteWin : public Window {
 public:
  static constexpr const char* kPath = kBookmarksPath;
  void InitialData();
  void Refresh() override { InitialData(); }
  void ChangeTab();

  Field<Scroll> favorite_panel;
  Field<List> favorite_grid;
  Field<Tab> all_tab, res_tab, friend_tab, enemy_tab;
  Field<Object> no_bookmarks;
  BOOST_DESCRIBE_CLASS(FavoriteWin, (Window),
                       (InitialData, ChangeTab, favorite_panel, favorite_grid, all_tab, res_tab,
                        friend_tab, enemy_tab, no_bookmarks),
                       (), ())
};

class FavoriteItem : public Component {
 public:
  void InitialData(const PositionMark& data);
  void Locate();
  void ShowInfo();
  void DeletePos();
  static void SureDeletePos(const PositionMark& mark);

  Field<Sprite> marck_icon;
  Field<Label> name_label, pos_label;
  BOOST_DESCRIBE_CLASS(FavoriteItem, (),
                       (Locate, ShowInfo, DeletePos, marck_icon, name_label, pos_label), (), ())

 private:
  PositionMark now_data;
};
