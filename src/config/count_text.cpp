#include "config/count_text.h"

#include "config/numbers.h"
#include "config/text_format.h"
#include "config/tips.h"

namespace {

std::string CutZeros(std::string number, int32_t zeros) {
  for (; zeros > 0 && number.ends_with('0'); --zeros) number.pop_back();
  if (number.ends_with('.')) number.pop_back();
  return number;
}

}  // namespace

namespace PelmCmn {

std::string GetNumStr(uint32_t num) { return GetNumStr(uint64_t{num}); }

std::string GetNumStr(uint64_t num) {
  if (num < 1000) return std::to_string(num);
  const uint64_t unit = num < 1'000'000 ? 1000 : 1'000'000;
  const std::string& suffix =
      GetWarnErrTipFromMB(unit == 1000 ? MB_TEXT::THOUSAND : MB_TEXT::MILLION);
  if (num % unit == 0) return std::to_string(num / unit) + suffix;
  const float units = static_cast<float>(static_cast<double>(num)) / static_cast<float>(unit);
  if (units < 10) return GetFloatStr(units, 2) + suffix;
  if (units < 100) return CutZeros(DecimalText(units, 1), 1) + suffix;
  return std::to_string(ToInteger<uint64_t>(units)) + suffix;
}

std::string GetFloatStr(float fnum, int32_t CutZeroNum) {
  return CutZeros(DecimalText(fnum, 2), CutZeroNum);
}

}  // namespace PelmCmn
