// Lets the player choose how much time to take off, and hands the seconds to whoever opened it.
#pragma once
#include <functional>

#include "shell/login_state.h"
#include "shell/windows/window.h"

class PopAccelatePin : public Window {
 public:
  static constexpr const char* kPath = "PopWindow/PopAccelatePin";
  static inline auto& processAccelDelegate =
      PerLogin<std::function<void(int32_t money_type, int32_t nTime)>>();

  void SetAccel(int32_t endTimeSecs);  // given
  void NewbieDoArmyAccel();
  void Destroyed() override { processAccelDelegate = nullptr; }

  Field<CheckBox> chkNow, chk10min, chk1hours, chk2hours, chk4hours;
  Field<Label> RestTime;
  Field<Label> _nowCol, _10minCol, _1hourCol, _2hoursCol, _4hoursCol;
  BOOST_DESCRIBE_CLASS(PopAccelatePin, (Window),
                       (NewbieDoArmyAccel, chkNow, chk10min, chk1hours, chk2hours, chk4hours,
                        RestTime, _nowCol, _10minCol, _1hourCol, _2hoursCol, _4hoursCol),
                       (), ())

 private:
  int32_t AccelEndTimeSecs = 0;
};
