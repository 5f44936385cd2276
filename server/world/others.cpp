#include "server/world/others.h"

namespace server {

const std::vector<Other>& Others() {
  static const std::vector<Other> others = {
      {2000001, "Vera Holt", 31, 2, 8, 1920000, 501, "Iron Dawn"},
      {2000002, "Captain Brandt", 29, 1, 5, 1410000, 501, "Iron Dawn"},
      {2000003, "Nia Sol", 27, 4, 3, 1080000, 501, "Iron Dawn"},
      {2000004, "Old Marek", 25, 3, 0, 864000, 501, "Iron Dawn"},
      {2000005, "Tomas Reef", 22, 1, 0, 590000, 0, ""},
      {2000006, "Iron Duchess", 22, 2, 6, 712000, 502, "Red Harbour"},
  };
  return others;
}

}  // namespace server
