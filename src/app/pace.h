// Sets the frame rate of the real window.
//
//   for (Pace pace; !engine::Quitting(); pace.Rest()) engine::Frame(seconds);
#pragma once
#include <chrono>

// As many frames per second as look smooth (see ScreenRate), 30 while no window is open and the
// player does nothing, and a few while the game's window is minimised.
class Pace {
 public:
  // Waits until the next frame is due. A frame handles one message, and a start takes dozens of
  // requests and answers: while the player waits for them, unseen frames in between handle them.
  void Rest();

 private:
  std::chrono::steady_clock::time_point next_ = std::chrono::steady_clock::now();
};
