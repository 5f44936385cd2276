#include "config/update/cache_path.h"

#include "engine/platform/files.h"
#include "engine/platform/platform.h"

std::string PelmCmn::GetCachePath() {
  switch (engine::RunsOn()) {
    case engine::Device::kDevelopment:
      return "cache/";
    case engine::Device::kOther:
      return "";
    default:
      return engine::DataFolder() + "/";
  }
}
