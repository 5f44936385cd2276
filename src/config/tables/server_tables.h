#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

inline namespace CMNCMD {

namespace GAME_FEATURE {
enum : uint32_t {
  EQUIP = 1,           // most stars that a piece made in the workshop can have
  BURIEDTREASURE = 2,  // the last stage of the expedition
  ARMY = 3,            // highest soldier level
  CITYHALL = 4,        // highest building level
  MECHPLANT = 8,       // highest machine level; 0 closes the plant
  CONQUEST = 9,
};
}  // namespace GAME_FEATURE

}  // namespace CMNCMD

struct ServerInfo {
  std::string ServerName{}, ServerIP{};
  int32_t ServerPort{};
  std::string ServerStatus{};
  int32_t Priority{}, IsFull{}, ServerID{};
  std::string ServerIPV6{};
};

struct ServerVersion {
  int32_t AppID{};
  std::string Version{};
};

struct ServerControl {
  uint32_t ServerID{}, FeatureID{}, Value{};
};

namespace PelmCmn {

// The selected server's setting for a feature. Of several rows, the last one counts.
const ServerControl& GetServerControl(uint32_t FeatureID);
const std::string& GetServerVersionByAppID(int32_t AppID, const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
