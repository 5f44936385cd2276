// Pictures that must be ready in the very frame in which they come into view.
#pragma once
#include <string_view>

#include "engine/scene/geometry.h"

namespace engine {

// Has a picture drawn at this size, in units, before it is shown, but after everything that the
// screen waits for. Not for art with borders that keep their size (see Cuts).
void DrawAhead(std::string_view art, Vec size);

// The old picture may stay for so many milliseconds before the player notices a wait.
constexpr int kUnnoticed = 80;

// Call it when a new view appears, or when a tap or an answer may bring one. The old picture stays
// until all art of the new one is there, but no longer than `most`.
void HoldPicture(int most = 500);  // milliseconds

// Call it when the server's answer is about to change the view. The old picture stays until
// HoldPicture() is called, but no longer than kUnnoticed, or than it would be held anyway.
void AwaitView();

// Whether the old picture has stayed for so long that the player may notice.
bool PictureIsLate();

float PixelsPerUnit();

}  // namespace engine
