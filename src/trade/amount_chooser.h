// How much of a resource, in whole thousands: a slider, and a field that says the same, shortened.
//
//   <use layout="Market/AmountChooser" name="offering_amount"/>
//   offering_amount->on_change = [this] { Show what offering_amount->amount() means; };
//   offering_amount->StartWithin({.most = stock});
#pragma once
#include <functional>

#include "config/market_rules.h"
#include "shell/engine_names.h"

class AmountChooser : public Component {
 public:
  void StartWithin(AmountRange range);         // resets the amount to 0, without on_change
  void SetRange(AmountRange range);            // keeps the amount if it can
  uint32_t amount() const { return amount_; }  // 0, or one within the range
  std::function<void()> on_change;
  // A typed amount was corrected in this frame. If a tap on a button ended the typing, it can't
  // mean the new amount, which the player hasn't seen yet.
  bool unseen() const { return corrected_at_ == engine::Now(); }

  void SliderChange(float share);
  void InPutStart();
  void InPutEdit() { edited_ = true; }
  void InPutChange();

  Field<Slider> res_slider;
  Field<TextField> res_input;
  Field<Label> least_label, most_label;
  BOOST_DESCRIBE_CLASS(AmountChooser, (),
                       (SliderChange, InPutStart, InPutEdit, InPutChange, res_slider, res_input,
                        least_label, most_label),
                       (), ())

 private:
  void Take(uint32_t amount);
  void ShowSlider();

  AmountRange range_;
  uint32_t amount_ = 0;
  bool edited_ = false;
  double corrected_at_ = -1;
};
