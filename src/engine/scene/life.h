// Who may be gone: everything that others remember derives from Living and is remembered by Ref.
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
  // From here on every Ref reads as none; the memory may stay a while.
  void End() { *life_ = false; }

 private:
  template <class T>
  friend T& Blank();
  std::shared_ptr<bool> life_ = std::make_shared<bool>(true);
};

// A weak reference: reads as none from the moment its target is destroyed.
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

// What an absent widget stands for: nobody finds it, nothing draws it, setting it changes nothing.
template <class T>
T& Blank() {
  static T blank;
  static_cast<Living&>(blank).End();
  return blank;
}

}  // namespace engine
