#pragma once
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

class Label : public Widget {
 public:
  TextLook look;     // set by the layout; after a change from code call SetLook
  float drop = 0;    // how far below its middle it stands, for faces that are not even
  float margin = 0;  // kept free at both ends, where it is written on a face

  const std::string& text() const { return text_; }
  void SetText(std::string text);
  void SetLook(const TextLook& look);
  void SetColor(Color color);
  void SetColor(std::string_view named) { SetColor(NamedColor(named)); }
  Vec Printed() const;      // right after the text is set; of all of it
  TextLook Fitted() const;  // as it is drawn in the width that it got

  void Draw(Painter& painter) override;
  Vec Natural() const override;
  bool Yields() const override { return look.wrap <= 0; }

 private:
  TextLook Wrapped() const;
  std::string text_;
};

// What a player wrote, with its colour marks made text.
std::string Unmarked(std::string_view text);

}  // namespace engine
