#include "config/text_format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

namespace {

// Takes "{0}" or "{0:D2}" off the front of `rest` and returns the text for it; nullopt if there is
// neither, or if the argument is missing.
std::optional<std::string> TakePlaceholder(std::string_view& rest,
                                           std::initializer_list<TextArg> args) {
  const size_t close = rest.find('}');
  if (close == std::string_view::npos) return {};
  const char* end = rest.data() + close;

  size_t index = 0;
  const auto [after, error] = std::from_chars(rest.data() + 1, end, index);
  if (error != std::errc() || index >= args.size()) return {};

  size_t digits = 0;
  if (after != end) {
    if (end - after < 3 || after[0] != ':' || after[1] != 'D') return {};
    const auto [last, bad] = std::from_chars(after + 2, end, digits);
    if (bad != std::errc() || last != end || digits > 99) return {};
  }
  std::string text = (args.begin() + index)->text;
  const size_t sign = text.starts_with('-') ? 1 : 0;
  if (text.size() - sign < digits) text.insert(sign, digits - (text.size() - sign), '0');
  rest.remove_prefix(close + 1);
  return text;
}

double TimesPowerOfTen(double value, int power) {
  return power < 0 ? value / std::pow(10.0, -power) : value * std::pow(10.0, power);
}

}  // namespace

TextArg::TextArg(float value) {
  char digits[32];
  const auto result =
      std::to_chars(digits, digits + sizeof(digits), value, std::chars_format::general, 7);
  text.assign(digits, result.ptr);
}

std::string FormatTextList(std::string_view format, std::initializer_list<TextArg> args) {
  std::string text;
  text.reserve(format.size() + 16);
  while (!format.empty()) {
    const size_t brace = std::min(format.find_first_of("{}"), format.size());
    text.append(format.substr(0, brace));
    format.remove_prefix(brace);
    if (format.empty()) break;
    if (format.starts_with("{{") || format.starts_with("}}")) {
      text += format[0];
      format.remove_prefix(2);
    } else if (auto filled = TakePlaceholder(format, args); filled) {
      text += *filled;
    } else {
      text += format[0];
      format.remove_prefix(1);
    }
  }
  return text;
}

std::string DecimalText(float value, int decimals) {
  const double size = std::abs(static_cast<double>(value));
  // Both roundings work on whole numbers: a decimal half has no exact binary form.
  double digits = 0;
  int places = decimals;
  if (size > 0 && std::isfinite(size)) {
    places = 6 - static_cast<int>(std::floor(std::log10(size)));
    digits = std::round(TimesPowerOfTen(size, places));
  }
  if (places > decimals) {
    digits = std::round(TimesPowerOfTen(digits, decimals - places));
    places = decimals;
  }
  char number[64];
  const auto result =
      std::to_chars(number, number + sizeof(number), TimesPowerOfTen(digits, -places),
                    std::chars_format::fixed, decimals);
  std::string text = value < 0 && digits > 0 ? "-" : "";
  return text.append(number, result.ptr);
}
