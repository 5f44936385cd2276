// What the windows of the crystal caves share.
#pragma once
#include <functional>
#include <string>

#include "protocol/caves.h"
#include "shell/windows/window.h"

std::string YieldText(const GlobalMine& cave);  // "5/10m": crystals, and how often
std::string PictureOf(const GlobalMine& cave);  // it grows with the level

// A window with times at whose end the server has news.
class CaveWindow : public Window {
 public:
  BOOST_DESCRIBE_CLASS(CaveWindow, (Window), (), (), ())

 protected:
  // The label says `line` of the time left, and at last of "0s"; then the server is asked.
  void CountDown(Label& label, int64_t end, std::function<std::string(const std::string&)> line);

 private:
  void TimeIsUp();

  int64_t pause_end_ = 0;
};
