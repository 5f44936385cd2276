// Pop-ups fade in over everything else, and out again: warnings, questions, short notices.
//
// A dismissed one loses its name and takes no touch, and is destroyed once it has faded out, so the
// next one is always new.
#pragma once
#include "shell/windows/window.h"

class PopUp : public Component {
 public:
  virtual void DismissPanel();
  BOOST_DESCRIBE_CLASS(PopUp, (), (DismissPanel), (), ())

 protected:
  void Appear();  // fades in; a pop-up that is already there stays

 private:
  bool came_ = false, leaves_ = false;
};

// Returns the open pop-up of that kind, or builds one, which its Appear() then fades in.
template <class T>
T& OpenPopUp() {
  Object* made = PelmCmn::GetObjFromPrefab(T::kPath);
  T* part = made ? made->template Get<T>() : nullptr;
  return part ? *part : engine::Blank<T>();
}

// Darkens the screen behind a pop-up and catches the touches that miss it.
class Shade : public engine::Widget {
 public:
  void Draw(engine::Painter& painter) override;
  bool Touchable() const override { return true; }
  Box TouchArea() const override;
  BOOST_DESCRIBE_CLASS(Shade, (), (), (), ())
};
