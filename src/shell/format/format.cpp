#include "shell/format/format.h"

#include <algorithm>

#include "shell/format/input_rules.h"

namespace PelmCmn {
namespace {

struct Duration {
  explicit Duration(int32_t seconds)
      : d(seconds / 86400), h(seconds / 3600 % 24), m(seconds / 60 % 60), s(seconds % 60) {}
  int32_t d, h, m, s;
};

std::string Unit(int32_t number, char unit) { return std::to_string(number) + unit; }

}  // namespace

std::string GetNumStr(int32_t change) {
  if (change >= 0) return "+" + GetNumStr(static_cast<uint32_t>(change));
  return "[FF0000]-" + GetNumStr(static_cast<uint64_t>(-int64_t{change})) + "[-]";
}

std::string GetNumStr(const std::string& text) { return IsNumeric(text) ? text : "0"; }

std::string GetTimeStrFromSec(int32_t seconds) {
  const auto [d, h, m, s] = Duration(seconds);
  std::string text;
  if (d > 0) text += Unit(d, 'd');
  if (h > 0) text += Unit(h, 'h');
  if (m > 0) text += Unit(m, 'm');
  if (s > 0) text += Unit(s, 's');
  return text;
}

std::string GetFullTimeStrFromSec(int32_t seconds) {
  const auto [d, h, m, s] = Duration(seconds);
  if (d > 0) return Unit(d, 'd') + Unit(h, 'h') + Unit(m, 'm');
  if (h > 0) return Unit(h, 'h') + Unit(m, 'm') + Unit(s, 's');
  return m > 0 ? Unit(m, 'm') + Unit(s, 's') : Unit(s, 's');
}

std::string GetSmpTimeStrFromSec(int32_t seconds) {
  const auto [d, h, m, s] = Duration(seconds);
  if (d > 0) return Unit(d, 'd') + Unit(h, 'h') + Unit(m, 'm');
  if (h > 0) return Unit(h, 'h') + Unit(m, 'm');
  return Unit(m > 0 ? m : s > 0, 'm');  // the last minute is shown as 1m
}

std::string GetTwoNumTimeStrFromSec(int32_t seconds) {
  const Duration left(seconds);
  return left.d > 0 ? Unit(left.d, 'd') + Unit(left.h, 'h') : GetSmpTimeStrFromSec(seconds);
}

int32_t GetPageNum(int32_t num, int32_t num_per_page) {
  return num < 1 || num_per_page == 0 ? 1 : (num - 1) / num_per_page + 1;
}

int32_t GetNumLength(int32_t num) {
  return num < 1 ? 0 : static_cast<int32_t>(std::to_string(num).size());
}

std::string GetStarStr(int32_t num) {
  return std::string(static_cast<size_t>(std::max(num, 0)), '*');
}

}  // namespace PelmCmn
