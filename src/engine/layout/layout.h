// Layouts: XML files that become object trees. README.md in resources/prefab tells the language.
#pragma once
#include <stdexcept>
#include <string>

#include "engine/scene/object.h"

namespace engine {

// What() names the file and the line.
struct LayoutError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

bool HasLayout(const std::string& layout);

// From resources/prefab/<layout>.xml; a name that ends in ".xml" is a file anywhere else. Throws
// LayoutError; nothing of the tree is left then.
Object& BuildLayout(const std::string& layout, Object& parent, const std::string& name = "");

}  // namespace engine
