// In a file of its own, because the screen's headers can't be included together with the scene's.
#pragma once

bool PictureWorkersIdle();
