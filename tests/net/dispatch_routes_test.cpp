// Reads the registrations from the sources, which name each handler next to its number.
#include "net/dispatch_routes.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>

namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

constexpr const char* kList = "tests/net/dispatch_routes.h";

std::string ReadFile(const std::filesystem::path& file) {
  std::ifstream in(file);
  return {std::istreambuf_iterator<char>(in), {}};
}

template <class Visit>
void ForEachMatch(const std::string& text, const std::regex& pattern, Visit visit) {
  for (std::sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match) {
    visit(*match);
  }
}

// Visits the name and the number of each message.
template <class Visit>
void ForEachMessage(Visit visit) {
  for (const auto& header : std::filesystem::directory_iterator("src/protocol")) {
    ForEachMatch(ReadFile(header.path()), std::regex(R"(\b(GAMECMD_\w+) = (\d+))"),
                 [&](const auto& match) { visit(match[1].str(), std::stoul(match[2])); });
  }
}

// Returns those registrations in `text` that kHandlers lacks, and removes the others from
// `missing`.
std::vector<std::string> WrongRoutes(const std::string& text,
                                     std::map<uint32_t, std::string>& missing) {
  static const auto numbers = [] {
    std::map<std::string, uint32_t> named;
    ForEachMessage([&](const std::string& name, uint32_t number) { named[name] = number; });
    return named;
  }();
  std::vector<std::string> wrong;
  ForEachMatch(text, std::regex("OnReply<&?([\\w:]+)>\\(\\s*(\\w+)\\)"), [&](const auto& match) {
    const std::string handler = match[1];
    const auto number = numbers.find(match[2]);
    const auto known = number == numbers.end() ? kHandlers.end() : kHandlers.find(number->second);
    const bool right = known != kHandlers.end() &&
                       (known->second == handler ||
                        known->second == handler.substr(0, handler.find("::")) + "::*");
    if (!right) wrong.push_back(handler);
    if (right) missing.erase(number->second);
  });
  return wrong;
}

TEST(Messages, HaveNumbersOfTheirOwn) {
  std::map<uint32_t, std::string> taken;
  ForEachMessage([&](const std::string& name, uint32_t number) {
    if (name.ends_with("_BEGIN") || name.ends_with("_END")) return;
    EXPECT_TRUE(taken.emplace(number, name).second) << name << " and " << taken[number];
  });
}

TEST(Routes, AreWhereTheServersExpectThem) {
  auto missing = kHandlers;
  for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
    if (entry.path().extension() != ".cpp") continue;
    EXPECT_THAT(WrongRoutes(ReadFile(entry.path()), missing), IsEmpty())
        << entry.path() << " registers these. If that is right, list them in " << kList;
  }
  EXPECT_THAT(missing, IsEmpty()) << "no source registers these, but they are listed in " << kList;
}

TEST(Routes, AreReportedWhenTheyAreWrong) {
  auto missing = kHandlers;
  EXPECT_THAT(WrongRoutes(R"(
      OnReply<&WorkshopManager::ReqMakePropsRst>(GAMECMD_MAKE_ITEM);
      OnReply<PlayerInfoManager::ReqKickClientDataRst>(
          GAMECMD_GET_KICK_CLIENT_ALL);
      OnReply<&VevuruZoviviManager::End>(GAMECMD_ACTIVITY_DEVELOP_END_NOTIFY);
      OnReply<&ItemsManager::ReqItemDataRst>(GAMECMD_NEW_ITEM);
      OnReply<&MessageManager::NewMail>(GAMECMD_MAIL_BEGIN);
      OnReply<&MessageManager::NewMail>(GAMECMD_NO_SUCH_MESSAGE);)",
                          missing),
              ElementsAre("ItemsManager::ReqItemDataRst", "MessageManager::NewMail",
                          "MessageManager::NewMail"));
  EXPECT_EQ(missing.size(), kHandlers.size() - 3);
}

}  // namespace
