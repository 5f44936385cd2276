// Typeset text, with its colour marks read and its lines broken and measured.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/drawing.h"
#include "engine/draw/painter.h"

namespace engine {

struct Run {  // a stretch of text in one colour
  std::string text;
  Color color;
};

class Line : public Drawing {
 public:
  Line(std::vector<Run> runs, const TextLook& look) : runs_(std::move(runs)), look_(look) {}

 protected:
  void Make(const Look& look) override;
  bool IsMadeAtOnce() const override { return true; }

 private:
  std::vector<Run> runs_;
  TextLook look_;
};

struct TextBlock {
  std::vector<std::unique_ptr<Line>> lines;  // null: a line without text
  Vec size;                                  // in units
  uint64_t used = 0;                         // the last frame that asked for it
};

TextBlock& Typeset(std::string_view text, const TextLook& look);  // valid until TidyTexts
void TidyTexts();                                                 // call it between two frames
void ForgetTexts();

// Writes a text as large as it fits into a box. `width` and `height` are in pixels.
Surface WriteInto(const std::string& text, int width, int height);

}  // namespace engine
