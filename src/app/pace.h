// How fast the frames follow each other in the real window.
//
//   for (Pace pace; !engine::Quitting(); pace.Rest()) NextPicture(seconds);
#pragma once
#include <chrono>

// The frame that makes the next picture. A frame handles one message, so the dozens of replies of a
// login would keep the player under the veil for as many pictures: while he waits there, some
// frames that nobody sees go first.
void NextPicture(double seconds);

// Sixty pictures a second.
class Pace {
 public:
  void Rest();  // until the next one is due

 private:
  std::chrono::steady_clock::time_point next_ = std::chrono::steady_clock::now();
};
