#include "shell/format/input_rules.h"

#include <algorithm>
#include <charconv>

#include "config/text_length.h"
#include "config/tips.h"
#include "shell/windows/notices.h"

namespace PelmCmn {
namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

bool Reject(int32_t tip) {
  WarnWithTip(tip);
  return false;
}

}  // namespace

bool IsNumeric(std::string_view text) {
  return !text.empty() && std::ranges::all_of(text, IsDigit);
}

uint32_t TypedCount(std::string_view text) {
  if (!IsNumeric(text)) return 0;
  uint32_t count = UINT32_MAX;
  std::from_chars(text.data(), text.data() + text.size(), count);
  return count;
}

bool IsNumOrLetter(std::string_view text) {
  return !text.empty() &&
         std::ranges::all_of(text, [](char c) { return IsDigit(c) || IsLetter(c); });
}

bool CheckContent(std::string_view text) {
  if (text.empty()) return Reject(MB_TEXT::CONTENT_IS_NULL);
  return Utf16Length(text) <= 1024 || Reject(MB_TEXT::CONTENT_TOO_LONG);
}

bool CheckMailFormat(const std::string& mail_str) {
  constexpr size_t kMaxBytes = 32;  // of an address in a message
  if (mail_str.find('@') == std::string::npos) return Reject(MB_TEXT::MAIL_ADDRESS_WRONG);
  return mail_str.size() <= kMaxBytes || Reject(MB_TEXT::MAIL_ACCOUNT_TOO_LONG);
}

bool CheckPassFormat(const std::string& pass_str) {
  const size_t length = Utf16Length(pass_str);
  if (length < 6) return Reject(MB_TEXT::PASS_TOO_SHORT);
  if (!IsNumOrLetter(pass_str)) return Reject(MB_TEXT::PASS_ISONLY_NUM_LETTER);
  return length <= 20 || Reject(MB_TEXT::PASS_TOO_LONG);
}

}  // namespace PelmCmn
