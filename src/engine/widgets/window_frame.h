#pragma once
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

// The steel frame of a window with its title; what lies behind it is dimmed and out of reach.
class WindowFrame : public Widget {
 public:
  const std::string& title() const { return title_; }
  void SetTitle(std::string title) { Take(title_, std::move(title)); }
  bool dims = true;

  void Draw(Painter& painter) override;
  bool Frames() const override { return true; }
  bool Touchable() const override { return true; }
  Box TouchArea() const override;

 private:
  std::string title_;
};

}  // namespace engine
