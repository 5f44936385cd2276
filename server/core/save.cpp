#include "server/core/save.h"

#include <boost/algorithm/hex.hpp>

namespace server {

// Another compiler may spell field names differently, and would then find no field of any save.
struct Probe {
  int level;
};
static_assert(field_names::name<Probe, 0> == "level");

boost::json::value ToJson(const Bytes& bytes) {
  std::string text(2 * bytes.size(), ' ');
  boost::algorithm::hex_lower(bytes, text.data());
  return ToJson(text);
}

void FromJson(const boost::json::value& json, Bytes& bytes) {
  bytes.clear();
  boost::algorithm::unhex(json.as_string(), std::back_inserter(bytes));
}

}  // namespace server
