// The ways to get free diamonds. It asks the server when it opens, and the reply fills it.
#pragma once
#include "config/tables/store_tables.h"
#include "shell/windows/window.h"

class FreeGemWin : public Window {
 public:
  static constexpr const char* kPath = "FreeGem/FreeGemWin";
  static FreeGemWin& OpenWindow() { return ::OpenWindow<FreeGemWin>(); }
  void Start() override { AskAgain(); }
  void AskAgain() override;
  void InitialData();
  void Refresh() override { InitialData(); }

  Field<List> reward_grid;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(FreeGemWin, (Window), (reward_grid, empty_label), (), ())
};

class FreeGemItem : public Component {
 public:
  void InitialData(const FreeGemInfo& info);
  void GetGem();

  Field<Sprite> logo_icon;
  Field<Label> item_desc;
  BOOST_DESCRIBE_CLASS(FreeGemItem, (), (GetGem, logo_icon, item_desc), (), ())

 private:
  uint32_t item_id = 0;  // a FreeGemType
};
