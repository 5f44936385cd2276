#include "shell/parts/count_chooser.h"

#include <algorithm>
#include <charconv>

#include "config/numbers.h"

void CountChooser::SetRange(uint32_t least, uint32_t most) {
  least_ = least;
  most_ = std::max(least, most);
  if (field->writing() && count_ <= most_) return ShowSlider();  // the player is still typing
  Set(count_);
}

void CountChooser::Set(uint32_t count) {
  const uint32_t allowed = std::clamp(count, least_, most_);
  field->SetText(std::to_string(allowed));
  Take(allowed);
  ShowSlider();
}

void CountChooser::Slid(float share) {
  const uint32_t room = most_ - least_;
  const auto count = ToInteger<uint32_t>(share * static_cast<float>(room));
  Take(least_ + std::min(count, room));
  field->SetText(std::to_string(count_));
}

// An empty field counts as 0, even if that is below the range: it orders nothing.
void CountChooser::Typed() {
  const std::string& text = field->text();
  uint32_t typed = 0;
  std::from_chars(text.data(), text.data() + text.size(), typed);  // 0 if the number is too large
  if (!text.empty()) field->SetText(std::to_string(std::min(typed, most_)));
  Take(std::min(typed, most_));
  ShowSlider();
}

void CountChooser::TypingEnded() { field->SetText(std::to_string(count_)); }

void CountChooser::Take(uint32_t count) {
  if (std::exchange(count_, count) != count && on_change) on_change(count);
}

void CountChooser::ShowSlider() {
  const uint32_t room = most_ - least_;
  const uint32_t above = std::max(count_, least_) - least_;
  slider->SetSilently(room == 0 ? static_cast<float>(count_ != 0)
                                : static_cast<float>(above) / static_cast<float>(room));
}
