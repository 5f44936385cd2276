#pragma once
#include <string>

#include "engine/widgets/text_entry.h"
#include "engine/widgets/widget.h"

namespace engine {

// A text that the player writes, in one line or many.
class TextField : public Widget, public TextTarget {
 public:
  std::string hint;  // shown while the field is empty
  // Methods to call when the player changes the text, presses Enter, starts or stops writing.
  std::string edit, submit, start, end;
  int limit = 0;  // characters; 0: more than anyone writes
  bool masked = false, digits = false, many_lines = false;
  bool eager = true;  // if it is a form's first field, it gets the keyboard when the form comes up
  TextLook look;

  const std::string& text() const { return text_; }
  void SetText(std::string text);  // calls no method
  void Enable(bool on = true);
  void Write();  // takes the keyboard, as after a tap
  // Takes the keyboard unasked: `start` and `end` are only called if the player types or taps.
  void Offer();
  bool writing() const { return writing_; }
  // Whether it holds a longer text, which must not be lost.
  bool HasDraft() const { return many_lines && !text_.empty(); }

  void Draw(Painter& painter) override;
  void Destroyed() override;
  bool Touchable() const override { return enabled_; }
  Pointer HoverPointer() const override { return Pointer::kText; }
  void Press(const Touch& touch) override;
  void Drag(const Touch& touch) override;
  void Tap() override { Write(); }

  void Insert(std::string_view text) override;
  void Compose(std::string_view text) override;
  std::string Composed() const override { return composed_; }
  void Press(Key key, bool selecting) override;
  std::string Selected() const override;
  void Submit() override;
  void EntryEnded() override;
  const Object* Place() const override { return &object(); }

 private:
  struct Line : TextLine {  // a line of the shown text
    Vec at;                 // where its left end is in the field
  };
  std::string Shown() const;           // masked if need be, with what is being composed
  size_t InShown(size_t place) const;  // turns a place in the text into one in the shown text
  std::vector<Line> Lines() const;
  static const Line& LineOf(const std::vector<Line>& lines, size_t place);
  float Width(std::string_view shown) const;
  size_t PlaceAt(Vec point) const;
  void FollowCursor();
  void MoveCursor(Key key);
  void TakeKeyboard();
  void Edited();
  void EraseSelected();

  std::string text_, composed_;
  size_t cursor_ = 0, anchor_ = 0;  // bytes; what lies between is selected
  int above_ = 0;                   // how many lines are scrolled out at the top
  // Where the shown part of a long line began when it was clicked. It stays there, or the text
  // would move away from under the mouse.
  size_t clicked_from_ = 0;
  bool enabled_ = true, writing_ = false, only_offered_ = false;
};

}  // namespace engine
