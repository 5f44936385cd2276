// Rules for what players may type.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace PelmCmn {

bool IsNumeric(std::string_view text);      // digits only, at least one
bool IsNumOrLetter(std::string_view text);  // plain ones only (0-9, a-z, A-Z), at least one
// 0 if `text` isn't a number, UINT32_MAX if it is too large.
uint32_t TypedCount(std::string_view text);

// These return whether a text is valid, and if not, warn the player of the first mistake.
bool CheckMailFormat(const std::string& mail_str);
bool CheckPassFormat(const std::string& pass_str);
bool CheckContent(std::string_view text);  // of a mail or a comment: 1 to 1024 UTF-16 units

}  // namespace PelmCmn
