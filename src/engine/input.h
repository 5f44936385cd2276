// From the window's events to what the game understands: touches, text, pause and quit.
#pragma once
#include "engine/geometry.h"

namespace engine {

void ReadInput();  // all that has come in since; before each frame

// The wheel where no list took it: two fingers that move apart or together.
void Pinch(Vec at, float steps);

}  // namespace engine
