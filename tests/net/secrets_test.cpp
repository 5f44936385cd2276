#include "net/secrets.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

namespace {

std::string FileWith(const std::string& substitution, const std::string& swaps,
                     const std::string& table_key) {
  const std::string file = testing::TempDir() + "secrets" + std::to_string(getpid()) + ".json";
  std::ofstream(file) << R"({"substitution": [)" << substitution << R"(], "swaps": )" << swaps
                      << R"(, "table_key": ")" << table_key << "\"}";
  return file;
}

TEST(Secrets, AreReadWholeOrNotAtAll) {
  std::string values = "255";
  for (int i = 254; i >= 0; --i) values += ", " + std::to_string(i);
  const std::string key = "0123456789abcdef0123456789abcdef";

  const Secrets secrets = ReadSecrets(FileWith(values, "[[1, 2], [3, 15]]", key));
  EXPECT_EQ(secrets.substitution[0], 255);
  EXPECT_EQ(secrets.inverse[254], 1);
  EXPECT_EQ(secrets.swaps, (std::array<uint8_t, 4>{1, 2, 3, 15}));
  EXPECT_EQ(secrets.table_key, key);

  const std::string doubled = values.substr(0, values.size() - 1) + "1";
  const std::array<std::string, 3> wrong[] = {{doubled, "[[1, 2], [3, 15]]", key},
                                              {"1, 2", "[[1, 2], [3, 15]]", key},
                                              {values, "[[1, 2], [2, 15]]", key},
                                              {values, "[[1, 2], [3, 16]]", key},
                                              {values, "[[1, 2]]", key},
                                              {values, "7", key},
                                              {values, "[[1, 2], [3, 15]]", "1234567"},
                                              {values + ", 256", "[[1, 2], [3, 15]]", key}};
  for (const auto& [substitution, swaps, table_key] : wrong) {
    const std::string file = FileWith(substitution, swaps, table_key);
    try {
      ReadSecrets(file);
      ADD_FAILURE() << swaps << table_key;
    } catch (const std::runtime_error& error) {
      EXPECT_EQ(error.what(), "cannot use the secrets in " + file);
    }
    std::filesystem::remove(file);
  }
  EXPECT_THROW(ReadSecrets("no such file"), std::runtime_error);
}

}  // namespace
