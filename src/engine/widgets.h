// All widgets at once, for windows.
#pragma once
#include "engine/animation.h"
#include "engine/button.h"
#include "engine/check_box.h"
#include "engine/label.h"
#include "engine/list.h"
#include "engine/scroll.h"
#include "engine/slider.h"
#include "engine/sprite.h"
#include "engine/text_field.h"
#include "engine/tile_map.h"
#include "engine/tween.h"
#include "engine/window_frame.h"
