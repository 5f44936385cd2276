// Apart from the scene's headers, which don't go together with the screen's own.
#pragma once

bool PictureWorkersIdle();
