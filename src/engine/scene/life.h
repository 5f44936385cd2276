// For objects that may be destroyed while others still refer to them: they derive from Living, and
// the others hold a Ref.
#pragma once
#include <memory>

namespace engine {

class Living {
 public:
  Living() = default;
  Living(const Living&) = delete;
  Living& operator=(const Living&) = delete;
  virtual ~Living() { End(); }

  bool alive() const { return *life_; }
  const std::shared_ptr<bool>& life() const { return life_; }

 protected:
  // From here on every Ref to it is empty, even if its memory stays for a while.
  void End() { *life_ = false; }

 private:
  template <class T>
  friend T& Blank();
  std::shared_ptr<bool> life_ = std::make_shared<bool>(true);
};

// A weak reference, which is empty from the moment its target is destroyed.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(T* target) : target_(target) {
    if (target) life_ = target->life();
  }
  Ref(T& target) : Ref(&target) {}

  T* get() const { return life_ && *life_ ? target_ : nullptr; }
  explicit operator bool() const { return get() != nullptr; }
  bool operator==(const Ref& other) const { return get() == other.get(); }
  T* operator->() const { return get(); }
  T& operator*() const { return *get(); }

 private:
  T* target_ = nullptr;
  std::shared_ptr<bool> life_;
};

// Stands in for an absent object: nobody finds it, nothing draws it, setting it changes nothing.
template <class T>
T& Blank() {
  static T blank;
  static_cast<Living&>(blank).End();
  return blank;
}

}  // namespace engine
