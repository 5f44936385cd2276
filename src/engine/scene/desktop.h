// What a desktop has besides fingers: a mouse that hovers, and keys that act on what is in front.
// That is everything that the player could tap, down to the first thing that covers the whole
// screen: the shade of a window or a pop-up, the veil while waiting for the server, or a view.
#pragma once
#include <optional>

#include "engine/scene/object.h"

namespace engine {

void SetMousePosition(std::optional<Vec> at);  // in screen units; nullopt: outside the picture
Pointer PointerShape();
const Object* HighlightedObject();  // drawn brighter, with all below it, because the mouse is on it
void Unlight();                     // until the mouse is released: a drag taps nothing

void PressEscape();  // taps the way out, if there is one
void PressEnter();   // taps the button of a notice that asks nothing
enum class Page { kUp, kDown, kFirst, kLast };
void TurnPage(Page page);  // of the list under the mouse, else of the one in front

bool InFront(const Object& object);

// Ends text entry because something else is tapped. If that only closes the window, the field's
// `end` isn't called, so the text isn't checked.
void LeaveFieldFor(const Object* touched);

}  // namespace engine
