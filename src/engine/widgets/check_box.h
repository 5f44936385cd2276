#pragma once
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

// On or off. In a group at most one box is on. A change there is reported once, by the box that
// turned on, when all boxes have their new state.
class CheckBox : public Widget {
 public:
  std::string change;        // called on every real change, even by code; gets the new state
  std::string tap;           // called after each tap; gets the box's object
  bool keeps_state = false;  // a tap changes nothing: code decides
  bool in_group = false;     // in a group with its siblings, of which at most one is on
  std::string page;          // the object shown while it is on
  std::string art_on = "check_on", art_off = "check_off";

  bool on() const { return on_; }
  void Set(bool on);
  void SetSilently(bool on);

  void Created() override;
  bool Touchable() const override { return true; }
  Box TouchArea() const override { return FingerSizedBox(); }
  Pointer HoverPointer() const override { return Pointer::kHand; }
  void Tap() override;
  bool Quick() const override { return in_group; }  // otherwise a double click would change nothing

 protected:
  virtual void ShowState();

 private:
  bool on_ = false;
};

// A box in a row of tabs.
class Tab : public CheckBox {
 protected:
  void ShowState() override;
};

// A row of tabs, addressed by number.
class Tabs : public Widget {
 public:
  std::string change;  // gets the number of the tab that turned on

  int selected() const;  // -1: none
  void Select(int index);
  void SelectSilently(int index);
};

}  // namespace engine
