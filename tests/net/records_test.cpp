#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

// A field that is missing, doubled, out of place or too wide silently garbles all fields after it.
// The numbers at the ends of the names reveal it, and so do the sizes after the records' names:
//
//   struct STC_GAMECMD_DESTROY_BUILDING_T {  // 12 bytes
//
// This is the size without the contents of counted arrays. A record may leave it out.

namespace {

int Width(const std::string& type) {
  if (type.starts_with("Text<")) return std::stoi(type.substr(5));
  if (type == "Bytes" || type.starts_with("std::vector<")) return 0;
  if (type.find("64") != std::string::npos) return 8;
  if (type.find("16") != std::string::npos) return 2;
  return type.find("8") != std::string::npos ? 1 : 4;
}

// What is wrong with the lines of a record, from its name to the closing brace.
std::string Fault(const std::string& record) {
  std::istringstream lines(record);
  std::string line, fields;
  std::getline(lines, line);
  const size_t comment = line.find("// ");
  const int told = comment == std::string::npos ? -1 : std::atoi(line.c_str() + comment + 3);
  while (std::getline(lines, line)) fields += line.substr(0, line.find("//"));

  int place = 0, size = 0;
  std::string before;
  std::istringstream rest(fields);
  for (std::string field; std::getline(rest >> std::ws, field, ';') && field != "}";) {
    if (field.starts_with("enum ") || field.starts_with("bool operator==")) continue;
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
    if (Width(type) == 0 && before != "int32_t") return field + ": no int32_t count before it";
    before = type;
    size += Width(type);
  }
  if (told >= 0 && told != size) return "has " + std::to_string(size) + " bytes";
  return "";
}

// Checks the records of a header and returns how many it has.
int Check(const std::filesystem::path& file) {
  std::ifstream in(file);
  const std::string text{std::istreambuf_iterator<char>(in), {}};
  int records = 0;
  for (size_t at = 0; (at = text.find("\nstruct ", at)) != std::string::npos; ++records) {
    ++at;
    const size_t brace = text.find('{', at);
    const size_t end = text[brace + 1] == '}' ? brace : text.find("\n};", at);
    EXPECT_EQ(Fault(text.substr(at, end - at)), "") << file << text.substr(at, brace - at);
  }
  return records;
}

TEST(Records, FieldsStandInTheirPlaces) {
  EXPECT_EQ(Check("src/net/frame.h"), 6);
  for (const auto& file : std::filesystem::directory_iterator("src/protocol")) Check(file);
}

TEST(Records, FaultsAreFound) {
  const std::string start = "struct Record {  // 9 bytes\n", good = "uint8_t nCmd1 = 6;\n";
  EXPECT_EQ(Fault(start + good + "Text<4> szName3{};\nint32_t n4 = 0;  // ;\nBytes s5{};\n"), "");
  for (const char* wrong : {"uint64_t nID3 = 0;", "uint64_t nID1 = 0;", "Text<8> szName2{};",
                            "uint64_t nID2;", "uint64_t nID = 0;", "uint32_t nID2 = 0;",
                            "uint32_t n2 = 0; Bytes s3{}; int32_t n4 = 0;"}) {
    EXPECT_NE(Fault(start + good + wrong), "") << wrong;
  }
}

}  // namespace
