// How fast the frames follow each other in the real window.
//
//   for (Pace pace; !engine::Quitting(); pace.Rest()) engine::Frame(seconds);
#pragma once
#include <chrono>

// Sixty pictures a second, half as many for who only watches, and a few frames while the window is
// an icon.
class Pace {
 public:
  // Until the next one is due. A frame handles one message, and a start is dozens of questions and
  // answers: while the player waits for them, frames that nobody sees take them in between.
  void Rest();

 private:
  std::chrono::steady_clock::time_point next_ = std::chrono::steady_clock::now();
};
