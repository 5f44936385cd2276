// The window for calling the dragon. Its first tab shows the egg and the donations so far, or the
// dragon once it has come.
#pragma once
#include "quests/events/ranked_event_win.h"

class DragonSummonWin : public RankedEventWin {
 public:
  static constexpr const char* kPath = "DragonSummon/DragonSummonWin";
  static void OpenWindow();
  DragonSummonWin();
  void AskAgain() override;
  void OpenDragonDontionWin();
  void OpenRecordWin();
  void LocateDragon();
  void OpenHelpWin();

  Field<Object> egg_obj, dragon_obj;
  Field<ProgressBar> donation_progress, blood_progress;
  Field<Label> res_need_label, blood_label, coords_label;
  BOOST_DESCRIBE_CLASS(DragonSummonWin, (RankedEventWin),
                       (OpenDragonDontionWin, OpenRecordWin, LocateDragon, OpenHelpWin, egg_obj,
                        dragon_obj, donation_progress, blood_progress, res_need_label, blood_label,
                        coords_label),
                       (), ())

 private:
  RankedEvent& Event() const override;
  void ShowDetails() override;
  void TimeIsUp() override;
};
