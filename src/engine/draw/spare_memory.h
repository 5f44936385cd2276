// The first touch of memory that is new from the system costs more than drawing into it: a large
// window would miss its frame the first time it opens.
#pragma once

namespace engine {

// When the heap has grown, has another thread touch some more of it for the pictures to come.
void KeepSpareMemory();

}  // namespace engine
