#include "game/workers.h"

#include "engine/draw/screen.h"

bool PictureWorkersIdle() { return engine::TheScreen().workers->Idle(); }
