#pragma once

#include <functional>

#include "shell/engine_names.h"

// The login scene's panels slide in from above, and back out. A panel that is out takes no touch.
void SlideIn(Tween& panel);
void SlideOut(Tween& panel, std::function<void()> then = {});
