// Runs the connection as a part of the game: each frame handles at most one message.
#pragma once
#include "shell/engine_names.h"

// Placed in the login scene, and kept for the main scene.
class TcpManager : public Component {
 public:
  void Created() override;
  void Destroyed() override;

  // Lets the connection take one step. Messages wait while a finger may still tap what it rests on,
  // or holds a slider.
  static void Step();
};

// Sets the network's hooks that concern the screen. The login feature sets the others.
void SetNetHooks();
