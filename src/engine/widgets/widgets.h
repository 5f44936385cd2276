// All widgets at once, for windows.
#pragma once
#include "engine/scene/tween.h"
#include "engine/widgets/animation.h"
#include "engine/widgets/button.h"
#include "engine/widgets/check_box.h"
#include "engine/widgets/label.h"
#include "engine/widgets/list.h"
#include "engine/widgets/scroll.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text_field.h"
#include "engine/widgets/tile_map.h"
#include "engine/widgets/window_frame.h"
