// What a desktop has beside fingers: a mouse that hovers, and keys that act on what lies in front.
// In front is all that the player could tap, down to the first thing that covers the whole screen:
// a window's or a pop-up's shade, the wait for the server, a view.
#pragma once
#include <optional>

#include "engine/scene/object.h"

namespace engine {

void MouseAt(std::optional<Vec> at);  // in screen units; none: it is outside the picture
Pointer PointerShape();
const Object* Lit();  // drawn brighter, with all below it, because the mouse is on it

void PressEscape();  // taps the way out, if there is one
void PressEnter();   // taps the button of what only informs
enum class Page { kUp, kDown, kFirst, kLast };
void TurnPage(Page page);  // of the list under the mouse, else of the one in front

bool InFront(const Object& object);

// The keyboard's field is left for something else. Taking the way out, nobody wants it checked.
void LeaveFieldFor(const Object* touched);

}  // namespace engine
