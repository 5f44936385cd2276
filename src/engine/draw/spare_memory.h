// Touching new memory from the system for the first time costs more than drawing into it: a large
// window would miss its frame the first time it opens. So some is touched in advance.
#pragma once
#include <cstddef>

namespace engine {

// If pictures have used up some of the touched memory, has another thread touch more for the next
// ones.
void KeepSpareMemory();
void UseSpareMemory(size_t bytes);

}  // namespace engine
