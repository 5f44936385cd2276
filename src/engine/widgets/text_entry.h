// Connects the keyboard and the field that is being written in.
#pragma once
#include <string>
#include <string_view>

#include "engine/scene/life.h"

namespace engine {

class Object;

// What a field takes from the keyboard and the system's input method; all texts are UTF-8.
class TextTarget {
 public:
  virtual ~TextTarget() = default;
  virtual void Insert(std::string_view text) = 0;   // typed or pasted
  virtual void Compose(std::string_view text) = 0;  // text that isn't final yet; "" removes it
  virtual std::string Composed() const = 0;
  enum class Key {
    kBackspace,
    kDelete,
    kLeft,
    kRight,
    kHome,
    kEnd,
    kUp,
    kDown,
    kSelectAll,
    kWordLeft,
    kWordRight
  };
  virtual void Press(Key key, bool selecting) = 0;
  virtual std::string Selected() const = 0;                // for copying; never a masked text
  virtual void Submit() = 0;                               // the Enter key was pressed
  virtual void EntryEnded() = 0;                           // the field has lost the keyboard
  virtual const Object* Place() const { return nullptr; }  // the object that shows the field
};

// Gives a field the keyboard. That also ends when the player taps something else or the field is
// hidden.
void BeginEntry(TextTarget& target);
void EndEntry(TextTarget& target);  // does nothing if another field has the keyboard
TextTarget* EntryTarget();

// Writes what the input method is composing, as if the player had confirmed it.
void FinishComposing();

}  // namespace engine
