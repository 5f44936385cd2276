#pragma once
#include <string_view>

namespace engine {

struct NameHash {  // for maps that are searched without making a string
  using is_transparent = void;
  size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};

}  // namespace engine
