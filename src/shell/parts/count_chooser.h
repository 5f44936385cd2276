// Chooses how many: a slider between two step buttons, a field that shows the number and takes a
// typed one, and "All".
//
//   <use layout="Parts/CountChooser" name="train_number" width="220"/>
//   train_number->on_change = [this](uint32_t count) { ShowCost(count); };
//   train_number->SetRange(0, most);
#pragma once
#include <algorithm>
#include <cstdint>
#include <functional>

#include "shell/engine_names.h"

class CountChooser : public Component {
 public:
  void SetRange(uint32_t least, uint32_t most);  // keeps the count if it can
  void Set(uint32_t count);                      // takes the nearest count that is allowed
  uint32_t count() const { return count_; }
  std::function<void(uint32_t count)> on_change;  // called after each change, even by code

  void Slid(float share);
  void StepDown() { Set(std::max(count_, 1u) - 1); }
  void StepUp() { Set(count_ < most_ ? count_ + 1 : most_); }
  void All() { Set(most_); }
  void Typed();
  void TypingEnded();

  Field<Slider> slider;
  Field<TextField> field;
  BOOST_DESCRIBE_CLASS(CountChooser, (),
                       (Slid, StepDown, StepUp, All, Typed, TypingEnded, slider, field), (), ())

 private:
  void Take(uint32_t count);
  void ShowSlider();

  uint32_t least_ = 0, most_ = 0, count_ = 0;
};
