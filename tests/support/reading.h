// What a player reads off the screen, for tests of lists and of what he is told.
#pragma once
#include <string>
#include <vector>

#include "support/hands.h"

namespace hands {

inline bool Shown(const std::string& name) { return engine::Find(name) != nullptr; }

// What that label says in each shown row of a list.
inline std::vector<std::string> Column(const std::string& list, const std::string& label) {
  std::vector<std::string> texts;
  for (const auto& row : The(list).children())
    if (row->shown()) texts.push_back(row->Child<engine::Label>(label)->text());
  return texts;
}

// Reads a warning or notice and puts it away; empty when there is none.
inline std::string Told() {
  for (const char* path : {"PopWindow/PopWarnWin", "PopWindow/PromptWin"}) {
    if (!Shown(path)) continue;
    const std::string text = TextOf("pop_text", path);
    engine::SendMessage(path, "DismissPanel");
    Pass(.5);
    return text;
  }
  return "";
}

}  // namespace hands
