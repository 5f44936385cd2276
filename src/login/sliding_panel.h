#pragma once

#include "shell/engine_names.h"

// The login scene's panels come in from above and go back there. One that is out takes no touch.
void SlideIn(Tween& panel);
void SlideOut(Tween& panel);
