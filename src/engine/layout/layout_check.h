// Finds the faults of a layout before a player does.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/object.h"

namespace engine {

// What it asks for and doesn't get: pictures, methods, pages, and the objects that its classes
// name. Lists get a row of each kind, so that these are looked at too.
std::vector<std::string> MissingParts(Object& layout);

// Texts that leave their frame or the screen, or lie over each other, as all stands now.
std::vector<std::string> CrowdedTexts(Object& layout);

// Texts that end in "…": right for a long name, wrong for what the layout itself says.
std::vector<std::string> CutTexts(Object& layout);

}  // namespace engine
