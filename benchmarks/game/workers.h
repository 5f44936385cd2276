// Whether the workers that draw pictures are idle. This has a file of its own, because the screen's
// headers can't be included together with the scene's.
#pragma once

bool PictureWorkersIdle();
