#pragma once

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

// The value of a placeholder, already converted to text.
struct TextArg {
  TextArg(std::string_view value) : text(value) {}
  TextArg(const std::string& value) : text(value) {}
  TextArg(const char* value) : text(value) {}
  TextArg(std::integral auto value) : text(std::to_string(value)) {}
  TextArg(float value);

  std::string text;
};

std::string FormatTextList(std::string_view format, std::initializer_list<TextArg> args);

// Fills "{0}", "{1}" ... and "{0:D2}" (at least two digits); "{{" and "}}" give one brace. Formats
// come from downloaded tables: a placeholder without an argument and a stray brace stay as they
// are.
template <class... Args>
std::string FormatText(std::string_view format, const Args&... args) {
  return FormatTextList(format, {TextArg(args)...});
}

// The value with a fixed number of decimals, as prices and rates from the tables are shown. It is
// rounded to 7 significant digits first and then to the decimals, with halves away from zero each
// time. Infinity and NaN count as 0.
std::string DecimalText(float value, int decimals);
