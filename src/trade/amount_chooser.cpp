#include "trade/amount_chooser.h"

#include "config/count_text.h"
#include "shell/format/input_rules.h"

void AmountChooser::StartWithin(AmountRange range) {
  amount_ = 0;
  res_input->SetText("0");
  SetRange(range);
}

void AmountChooser::SetRange(AmountRange range) {
  range_ = range.empty() ? AmountRange{} : range;
  least_label->SetText(PelmCmn::GetNumStr(range_.least));
  most_label->SetText(PelmCmn::GetNumStr(range_.most));
  if (amount_ > range_.most) Take(range_.most);
  ShowSlider();
}

void AmountChooser::ShowSlider() {
  res_slider->SetSilently(amount_ <= range_.least
                              ? 0
                              : static_cast<float>(amount_ - range_.least) /
                                    static_cast<float>(range_.most - range_.least));
}

void AmountChooser::SliderChange(float share) {
  const uint32_t span = range_.most - range_.least;
  const auto slid = ToInteger<uint32_t>(share * static_cast<float>(span));
  Take(range_.least + WholeThousands(std::min(slid, span)));
}

// Shows the amount in full, since "12K" can't be edited.
void AmountChooser::InPutStart() {
  edited_ = false;
  res_input->SetText(std::to_string(amount_));
  res_input->Press(TextField::Key::kSelectAll, false);
}

void AmountChooser::InPutChange() {
  if (!std::exchange(edited_, false)) return Take(amount_);
  const std::string& text = res_input->text();
  const uint32_t typed = PelmCmn::IsNumeric(text) ? PelmCmn::TypedCount(text) : 0;
  const uint32_t amount =
      PelmCmn::IsNumeric(text) ? std::clamp(WholeThousands(typed), range_.least, range_.most) : 0;
  if (amount != typed) corrected_at_ = engine::Now();
  Take(amount);
  ShowSlider();
}

void AmountChooser::Take(uint32_t amount) {
  res_input->SetText(PelmCmn::GetNumStr(amount));
  if (std::exchange(amount_, amount) != amount && on_change) on_change();
}
