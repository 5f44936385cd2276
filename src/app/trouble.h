#pragma once

#include "server/local_server.h"

// Between two frames: tells the player what went wrong with the local server's saves, as soon as
// nothing else has his attention.
void ShowTrouble(server::LocalServer& server);
