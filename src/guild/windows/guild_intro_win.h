#pragma once
#include "shell/windows/window.h"

// Where an officer writes the guild's introduction. It closes once the server has accepted it.
class GuildIntroWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildIntroWin";
  void InitialData(const std::string& content) { content_input->SetText(content); }
  void SaveIntro();

  Field<TextField> content_input;
  BOOST_DESCRIBE_CLASS(GuildIntroWin, (Window), (SaveIntro, content_input), (), ())
};
