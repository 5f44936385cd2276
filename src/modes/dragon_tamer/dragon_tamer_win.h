// The dragon hunt's window. Its first tab lists the dragons, and leads to the chosen one.
#pragma once
#include "protocol/dragon_tamer.h"
#include "quests/events/ranked_event_win.h"

class DragonItem : public Component {
 public:
  void InitialData(const WorldBossCityListUnit& dragon_data);
  void Choose();

  size_t slot = 0;
  Field<Sprite> dragon_icon;
  Field<Label> dragon_name, medal_num_label, force_label;
  Field<ProgressBar> force_slider;
  Field<Object> chosen_bg;
  BOOST_DESCRIBE_CLASS(DragonItem, (),
                       (Choose, dragon_icon, dragon_name, medal_num_label, force_label,
                        force_slider, chosen_bg),
                       (), ())
};

class DragonTamerWin : public RankedEventWin {
 public:
  static constexpr const char* kPath = "DragonTamer/DragonTamerWin";
  static void OpenWindow();
  DragonTamerWin();
  void Created() override;
  void AskAgain() override;
  void ShowDragons(size_t chosen);
  void LocateDragon();
  void OpenDragonTamerHelp();

  Field<Scroll> dragon_panel;
  Field<List> dragon_grid;
  Field<Pager> dragon_pager;
  Field<Label> dragon_refresh_label, chosen_name;
  Field<Object> no_dragon_label, chosen_obj, locate_btn;
  BOOST_DESCRIBE_CLASS(DragonTamerWin, (RankedEventWin),
                       (LocateDragon, OpenDragonTamerHelp, dragon_panel, dragon_grid, dragon_pager,
                        dragon_refresh_label, chosen_name, no_dragon_label, chosen_obj, locate_btn),
                       (), ())

 private:
  RankedEvent& Event() const override;
  void ShowDetails() override;

  WorldBossCityListUnit chosen_;
};
