// The game servers and the update server that come with the game, as there is no public one to play
// on. Nobody outside this process can reach them.
#pragma once

#include "server/local_server.h"
#include "server/net/update_server.h"

struct OwnServers {
  OwnServers();

  server::LocalServer game;
  server::UpdateServer tables;
};

// Before the login: settings may be lost or damaged, and the local server knows who plays here.
void RememberPlayer(server::LocalServer& server);

// Between two frames: tells the player what went wrong with the local server's saves, as soon as
// nothing else has his attention.
void ShowTrouble(server::LocalServer& server);
