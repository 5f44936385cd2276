#pragma once
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

class Label : public Widget {
 public:
  TextLook look;     // set by the layout; code changes it only through SetLook and SetColor
  float drop = 0;    // how far below the middle the text is, for button faces that are off centre
  float margin = 0;  // units kept free at both ends, for a text on a button's face

  const std::string& text() const { return text_; }
  void SetText(std::string text);
  void SetLook(const TextLook& look);
  void SetColor(Color color);
  void SetColor(std::string_view named) { SetColor(NamedColor(named)); }
  Vec PrintedSize() const;  // the whole text's size, known as soon as the text is set
  TextLook Fitted() const;  // the look with which the text is drawn in the label's width

  void Draw(Painter& painter) override;
  Vec NaturalSize() const override;
  bool Yields() const override { return look.wrap <= 0; }

 private:
  TextLook Wrapped() const;
  std::string text_;
};

// A player's own words, with their colour marks turned into plain text.
std::string EscapeMarkup(std::string_view text);

}  // namespace engine
