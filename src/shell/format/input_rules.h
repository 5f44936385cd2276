// What players may type where.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace PelmCmn {

bool IsNumeric(std::string_view text);      // digits only, at least one
bool IsNumOrLetter(std::string_view text);  // without accents, at least one
// 0 for what is no number; one that is too long gives the largest there is.
uint32_t TypedCount(std::string_view text);

// These warn of the first thing that is wrong.
bool CheckMailFormat(const std::string& mail_str);
bool CheckPassFormat(const std::string& pass_str);
bool CheckContent(std::string_view text);  // of a mail or a comment: not empty, at most 1024 long

}  // namespace PelmCmn
