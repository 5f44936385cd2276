// Finds the faults of a layout before a player does.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/object.h"

namespace engine {

// What a layout asks for but doesn't get: pictures, methods, pages, and the objects that its
// classes name. Its lists are given a row of each kind, so that those are checked too.
std::vector<std::string> MissingParts(Object& layout);

// Texts that stick out of their frame or the screen, or overlap, in the layout's present state, and
// lists that do without a scroll but have more rows than there is room for.
std::vector<std::string> CrowdedTexts(Object& layout);

// Texts that are cut short with "…": fine for a long name, wrong for the layout's own words.
std::vector<std::string> CutTexts(Object& layout);

}  // namespace engine
