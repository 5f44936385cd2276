#include "server/features.h"

namespace server {

void AddFeatures(Game&) {}

}  // namespace server
