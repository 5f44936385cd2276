#pragma once
#include <functional>
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

class Button : public Widget {
 public:
  std::string click;               // the method that a tap calls; it gets the button's object
  std::function<void()> on_click;  // called after `click`; may be replaced or emptied while it runs
  bool escapes = false;            // this is the way out, which the Escape key takes
  bool quick = false;              // each of several hasty clicks taps it

  // A disabled button takes no touch. How it looks then is the game's choice: see SetArt.
  void Enable(bool on = true) { Take(enabled_, on); }
  bool enabled() const { return enabled_; }
  void SetArt(const std::string& art);
  void SetText(const std::string& text);  // sets the first label on or below the button

  bool Touchable() const override { return enabled_; }
  Box TouchArea() const override { return FingerSizedBox(); }
  Pointer HoverPointer() const override { return Acts() ? Pointer::kHand : Pointer::kArrow; }
  void Press(const Touch&) override;
  void Drag(const Touch& touch) override { Release(touch); }  // no tap can come of it any more
  void Release(const Touch&) override;
  void Tap() override;
  bool Quick() const override { return quick; }

 private:
  // Whether a tap does anything. If not, the button only keeps taps from what it hides.
  bool Acts() const { return !click.empty() || on_click; }

  bool enabled_ = true;
};

}  // namespace engine
