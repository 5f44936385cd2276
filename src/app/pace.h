// Sets the frame rate of the real window.
//
//   for (Pace pace; !engine::Quitting(); pace.Rest()) engine::Frame(seconds);
#pragma once
#include <chrono>

// Sixty frames a second, half as many while the player only watches, and a few while the window is
// minimised.
class Pace {
 public:
  // Waits until the next frame is due. A frame handles one message, and a start takes dozens of
  // requests and answers: while the player waits for them, unseen frames in between handle them.
  void Rest();

 private:
  std::chrono::steady_clock::time_point next_ = std::chrono::steady_clock::now();
};
