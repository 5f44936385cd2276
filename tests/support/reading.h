// What a player reads off the screen, for tests of lists and notices.
#pragma once
#include <string>
#include <vector>

#include "engine/widgets/sprite.h"
#include "support/hands.h"

namespace hands {

inline bool Shown(const std::string& name) { return engine::Find(name) != nullptr; }

inline std::string ArtOf(const std::string& name, const std::string& in) {
  return The(name, in).Get<engine::Sprite>()->art();
}

// What the shown labels of an object say, with "|" between them.
inline std::string Words(const engine::Object& object) {
  if (!object.alive() || !object.shown()) return "";
  std::string words = object.Get<engine::Label>() ? object.Get<engine::Label>()->text() : "";
  for (const auto& child : object.children()) {
    const std::string more = Words(*child);
    words += (words.empty() || more.empty() ? "" : "|") + more;
  }
  return words;
}

// The words of each shown row of a list.
inline std::vector<std::string> RowsOf(const std::string& list, const std::string& in = "") {
  std::vector<std::string> rows;
  for (const auto& row : The(list, in).children())
    if (row->alive() && row->shown()) rows.push_back(Words(*row));
  return rows;
}

// The text of the label called `label` in each shown row of a list.
inline std::vector<std::string> Column(const std::string& list, const std::string& label) {
  std::vector<std::string> texts;
  for (const auto& row : The(list).children())
    if (row->alive() && row->shown()) texts.push_back(row->Child<engine::Label>(label)->text());
  return texts;
}

}  // namespace hands
