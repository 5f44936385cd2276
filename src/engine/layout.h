// Layouts: XML files that become object trees. README.md in resources/prefab tells the language.
#pragma once
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/object.h"

namespace engine {

// What() names the file and the line.
struct LayoutError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// From resources/prefab/<layout>.xml. Throws LayoutError; nothing of the tree is left then.
Object& BuildLayout(const std::string& layout, Object& parent, const std::string& name = "");

// What a layout asks for that does not exist: pictures, methods. Empty when all is well.
std::vector<std::string> CheckLayout(const std::string& layout);

}  // namespace engine
