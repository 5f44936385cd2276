// The first touch of memory that is new from the system costs more than drawing into it: a large
// window would miss its frame the first time it opens.
#pragma once
#include <cstddef>

namespace engine {

// When pictures have used up some of what was touched, has another thread touch more of it for
// those to come.
void KeepSpareMemory();
void UseSpareMemory(size_t bytes);

}  // namespace engine
