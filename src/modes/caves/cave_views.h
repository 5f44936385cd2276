// All caves at a glance: on their map, where the event is played, or as a list.
#pragma once
#include "modes/caves/cave_window.h"

// A marker on the map, or a row of the list.
class AllianceCrystalCave : public Component {
 public:
  void InitialStar(int32_t star);  // in half stars
  void InitialData(const GlobalMine& data);
  void OpenCaveInfoWin();

  Field<Label> production_label, station_label;
  Field<List> star_obj;
  Field<Sprite> cave_picture;
  Field<Object> free_obj;
  BOOST_DESCRIBE_CLASS(AllianceCrystalCave, (),
                       (OpenCaveInfoWin, production_label, station_label, star_obj, cave_picture,
                        free_obj),
                       (), ())

 private:
  GlobalMine now_info;
};

// The two countdowns that both views of the caves show.
class CavesView : public Window {
 public:
  void AskAgain() override;

  Field<Label> cave_reset_label, buff_time_label;
  Field<Object> buff_obj;
  BOOST_DESCRIBE_CLASS(CavesView, (Window), (cave_reset_label, buff_time_label, buff_obj), (), ())

 protected:
  void StartCountdowns();

 private:
  void ChooseBonus(const GlobalMine& cave);
  void ResetCountdown(int64_t end_time);
  void BuffCountdown(int64_t end_time);

  uint32_t buff_value = 0;    // per cent
  std::string buff_time_str;  // the bonus line's format; empty without a bonus
};

class AllianceCrystalScene : public CavesView {
 public:
  static constexpr const char* kPath = "AllianceCrystal/AllianceCrystalScene";
  static AllianceCrystalScene& OpenWindow() { return ::OpenWindow<AllianceCrystalScene>(); }

  void Created() override;
  void Draw(engine::Painter& painter) override;
  bool Touchable() const override { return true; }  // keeps touches from what lies below
  void InitialData();
  void OpenHelpWin();

  Field<List> cave_root;
  BOOST_DESCRIBE_CLASS(AllianceCrystalScene, (CavesView), (InitialData, OpenHelpWin, cave_root), (),
                       ())
};

// No reply fills it: whoever opens it calls InitialData.
class AllianceCrystalWin : public CavesView {
 public:
  static constexpr const char* kPath = "AllianceCrystal/AllianceCrystalWin";
  static AllianceCrystalWin& OpenWindow() { return ::OpenWindow<AllianceCrystalWin>(); }

  void InitialData();

  Field<Scroll> cave_panel;
  Field<List> cave_grid;
  Field<Label> event_desc_label;
  Field<Object> no_caves_obj;
  BOOST_DESCRIBE_CLASS(AllianceCrystalWin, (CavesView),
                       (InitialData, cave_panel, cave_grid, event_desc_label, no_caves_obj), (), ())
};
