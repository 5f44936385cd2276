// Opens by itself when there are announcements that the player hasn't seen.
#pragma once
#include "shell/windows/window.h"

class AnnounceWin : public Window {
 public:
  static constexpr const char* kPath = "Message/AnnounceWin";
  static AnnounceWin& OpenWindow() { return ::OpenWindow<AnnounceWin>(); }
  void InitialData(const std::string& text) { text_label->SetText(text); }

  Field<Label> text_label;
  BOOST_DESCRIBE_CLASS(AnnounceWin, (Window), (text_label), (), ())
};
