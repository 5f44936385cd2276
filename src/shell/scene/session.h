// The connection as a part of the game: in each frame it handles one message at most.
#pragma once
#include "shell/engine_names.h"

// Lies in the login scene and goes on into the main scene.
class TcpManager : public Component {
 public:
  void Created() override;
  void Destroyed() override;

  // A step of the connection. Nothing is heard while the player has something in hand.
  static void Step();
};

// Gives the network what it asks of the screen. What it asks of the account is the login's.
void ServeNetwork();
