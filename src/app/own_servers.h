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

// To be called before the login: the settings may be lost or damaged, but the local server knows
// who plays here.
void RememberPlayer(server::LocalServer& server);

// To be called between two frames: tells the player what went wrong with the local server's saves,
// as soon as nothing else needs their attention.
void ShowSaveProblem(server::LocalServer& server);
