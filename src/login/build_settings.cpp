#include "login/build_settings.h"

#include "config/tables/tables.h"

std::string BuildSetting(const std::string& key) {
  const auto& config = CommonMB::tables.Config_Map;
  const auto found = config.find(key);
  return found == config.end() || found->second == "none" ? "" : found->second;
}
