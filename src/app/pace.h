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
  // Until the next one is due. While the player waits for a server, unseen frames take its answers
  // meanwhile: a start is a dozen questions in a row, and each would cost a picture or two.
  void Rest();

 private:
  std::chrono::steady_clock::time_point next_ = std::chrono::steady_clock::now();
};
