// What is going on in the player's city: resources with their boosts, the buildings, and all other
// statuses. A tap on a status shows the items that start it.
#pragma once
#include <set>

#include "config/tables/item_tables.h"
#include "shell/login_state.h"
#include "shell/windows/window.h"

class KingdomStatusWin : public Window {
 public:
  static constexpr const char* kPath = "KingdomStatus/KingdomStatusWin";

  // Set one of these before opening to start with the buildings or with the items of one status.
  static inline bool& show_build_panel = PerLogin<bool>();
  static inline bool& show_atk_status_panel = PerLogin<bool>();
  static inline bool& show_def_status_panel = PerLogin<bool>();
  static inline bool& show_exp_status_panel = PerLogin<bool>();

  static void OpenWindow();
  void Start() override;
  void DismissPanel() override;

  void InitialData();
  void Refresh() override { InitialData(); }
  void ChangePanel();
  void OpenPropPanel(const StatusInfo& info, bool reset);
  void ClosePropPanel();

  Field<Object> tab_obj;
  Field<Tab> res_tab, build_tab, status_tab;
  Field<Object> res_obj, build_obj, status_obj;
  Field<List> res_grid, build_grid, status_grid;
  Field<Label> protect_label;
  Field<Object> props_obj;
  Field<Button> back_btn;
  Field<Sprite> props_icon;
  Field<Label> props_title;
  Field<Scroll> props_panel;
  Field<List> props_grid;
  Field<Label> cap_label;

  BOOST_DESCRIBE_CLASS(KingdomStatusWin, (Window),
                       (ChangePanel, ClosePropPanel, tab_obj, res_tab, build_tab, status_tab,
                        res_obj, build_obj, status_obj, res_grid, build_grid, status_grid,
                        protect_label, props_obj, back_btn, props_icon, props_title, props_panel,
                        props_grid, cap_label),
                       (), ())

 private:
  void Fill();  // starts where the opener asked
  void InitialResources();
  void InitialBuildings();
  void InitialStatuses();
  void ShowItems(bool on);

  bool open_props_panel = false;
  StatusInfo now_status_info;
  std::set<uint32_t> had_;  // this status's items that the player has, or had when the list opened
};
