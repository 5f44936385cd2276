// What the windows of the crystal caves share.
#pragma once
#include "protocol/caves.h"
#include "shell/windows/window.h"

std::string YieldText(const GlobalMine& cave);  // "5/10m": crystals, and how often
std::string PictureOf(const GlobalMine& cave);  // it grows with the level

// A window that asks the server again when a time has run out.
class CaveWindow : public Window {
 public:
  BOOST_DESCRIBE_CLASS(CaveWindow, (Window), (), (), ())

 protected:
  // At once, unless it has just asked: the server may keep answering with a time that has passed.
  void TimeIsUp();
  void StopAsking() { Stop("AskAfterPause"); }  // news have come

 private:
  Routine AskAfterPause();

  int64_t pause_end_ = 0;
};
