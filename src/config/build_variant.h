#pragma once

#include <cstdint>

inline namespace CMNCMD {

enum VERSION_TYPE : int32_t {
  VERSION_INNER = 1,
  VERSION_91 = 2,
  VERSION_APPSTORE = 10,
  GOOGLE_PLAY = 20,
  AMAZON_STORE = 21
};

enum APP_VERSION_TYPE : int32_t {
  QUENDIRT = 1,
  VELLMARCH = 2,
  GP_QUENDIRT = 100,
  AMAZON_QUENDIRT = 200,
  INNER_VERSION = 1000
};

}  // namespace CMNCMD

// The store that this client was built for, and its product name there. Tests change them.
namespace CommonData {
inline VERSION_TYPE VERSION = GOOGLE_PLAY;
inline APP_VERSION_TYPE APP_VERSION = QUENDIRT;
}  // namespace CommonData
