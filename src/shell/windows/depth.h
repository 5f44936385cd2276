// Which open window is in front: each takes the next depth and gives it back when it closes.
#pragma once

namespace CommonData {

float GetDepth();
void SubDepth(float depth);
float GetMaxDepth();  // of the frontmost stacked window; 0: none is open
void ClearDepths();   // when a new scene begins

}  // namespace CommonData
