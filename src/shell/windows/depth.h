// Which open window is in front. Each takes the next depth, from -2 down to -10, and gives it back
// when it closes; the lowest is the nearest. A tenth window starts again at -2.
#pragma once

namespace CommonData {

float GetDepth();
void SubDepth(float depth);
float GetMaxDepth();  // of the frontmost stacked window; 0: none is open
void ClearDepths();   // when a new scene begins

}  // namespace CommonData
