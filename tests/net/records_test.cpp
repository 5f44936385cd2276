#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

// A field that is missing, doubled or out of place garbles every field behind it without a sound.
// The numbers at the ends of the names tell.

namespace {

std::string ReadWithoutComments(const std::filesystem::path& file) {
  std::ifstream in(file);
  std::string text;
  for (std::string line; std::getline(in, line);) text += line.substr(0, line.find("//")) + '\n';
  return text;
}

// What is wrong with the fields of a record, given as they stand between its braces.
std::string Fault(const std::string& record) {
  std::istringstream fields(record);
  int place = 0;
  std::string before;
  for (std::string field; std::getline(fields >> std::ws, field, ';') && !field.empty();) {
    if (field.starts_with("enum ")) continue;
    const size_t name = field.find(' ') + 1;
    const size_t end = std::min(field.find_first_of(" {", name), field.size());
    const size_t number = field.find_last_not_of("0123456789", end - 1) + 1;
    if (number == end) return field + ": no number";
    if (field.find_first_of("={", end) == std::string::npos) return field + ": no initialiser";

    const std::string type = field.substr(0, name - 1);
    place += type.starts_with("Text<") ? 2 : 1;
    if (field.substr(number, end - number) != std::to_string(place)) {
      return field + ": stands in place " + std::to_string(place);
    }
    const bool counted = type == "Bytes" || type.starts_with("std::vector<");
    if (counted && before != "int32_t") return field + ": no int32_t count before it";
    before = type;
  }
  return "";
}

// Checks the records of a header and returns how many it has.
int Check(const std::filesystem::path& file) {
  const std::string text = ReadWithoutComments(file);
  int records = 0;
  for (size_t at = 0; (at = text.find("\nstruct ", at)) != std::string::npos; ++records) {
    const size_t from = text.find('{', at) + 1;
    size_t to = from;
    for (int open = 1; to < text.size(); ++to) {
      open += text[to] == '{' ? 1 : text[to] == '}' ? -1 : 0;
      if (open == 0) break;
    }
    EXPECT_EQ(Fault(text.substr(from, to - from)), "") << file << text.substr(at, from - at);
    at = from;
  }
  return records;
}

TEST(Records, FieldsStandInTheirPlaces) {
  EXPECT_EQ(Check("src/net/frame.h"), 6);
  for (const auto& file : std::filesystem::directory_iterator("src/protocol")) Check(file);
}

TEST(Records, FaultsAreFound) {
  EXPECT_EQ(
      Fault("\n  uint8_t nCmd1 = 6;\n  Text<32> szName3{};\n  int32_t n4 = 0;\n  Bytes s5{};\n"),
      "");
  for (const char* wrong :
       {"uint8_t nCmd1 = 6; uint32_t nID3 = 0;", "uint8_t nCmd1 = 6; uint32_t nID1 = 0;",
        "uint8_t nCmd1 = 6; Text<32> szName2{};", "uint32_t nLen1 = 0; Bytes szText2{};",
        "uint8_t nCmd1;", "uint8_t nCmd = 6;"}) {
    EXPECT_NE(Fault(wrong), "") << wrong;
  }
}

}  // namespace
