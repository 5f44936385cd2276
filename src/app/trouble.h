#pragma once

#include "server/local_server.h"

// Before the login: settings may be lost or damaged, and the local server knows who plays here.
void RememberPlayer(server::LocalServer& server);

// Between two frames: tells the player what went wrong with the local server's saves, as soon as
// nothing else has his attention.
void ShowTrouble(server::LocalServer& server);
