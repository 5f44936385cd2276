// What players may type where.
#pragma once
#include <string>
#include <string_view>

namespace PelmCmn {

bool IsNumeric(std::string_view text);      // digits only, at least one
bool IsNumOrLetter(std::string_view text);  // without accents, at least one

// These warn of the first thing that is wrong.
bool CheckMailFormat(const std::string& mail_str);
bool CheckPassFormat(const std::string& pass_str);

}  // namespace PelmCmn
