#pragma once

#include <cstdint>
#include <string>

struct HelpInfo {
  uint32_t HelpID{};
  std::string HelpTitle{}, HelpContent{};
};

// Title and body of an explanation window.
struct InstanceMBInfo {
  uint32_t ExcelID{};
  std::string mode{}, award{}, Rule1{};
};
