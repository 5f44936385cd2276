// Layouts: XML files that become object trees. resources/prefab/README.md describes the language.
#pragma once
#include <stdexcept>
#include <string>

#include "engine/scene/object.h"

namespace engine {

// what() names the file and the line.
struct LayoutError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

bool HasLayout(const std::string& layout);

// Builds resources/prefab/<layout>.xml below `parent`; a name that ends in ".xml" is the path of
// any other file. If it throws LayoutError, nothing of the tree remains.
Object& BuildLayout(const std::string& layout, Object& parent, const std::string& name = "");

}  // namespace engine
