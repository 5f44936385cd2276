// What comes softly over everything else and goes again: warnings, questions, short notices.
//
// One that was dismissed is out of reach at once and gone when it has faded, so the next one always
// begins anew.
#pragma once
#include "shell/windows/window.h"

class PopUp : public Component {
 public:
  virtual void DismissPanel();
  BOOST_DESCRIBE_CLASS(PopUp, (), (DismissPanel), (), ())

 protected:
  void Appear();  // one that is there already goes on from where it stands

 private:
  bool came_ = false, leaves_ = false;
};

// The one that is open, or a new one. It is seen once it has been told to Appear().
template <class T>
T& OpenPopUp() {
  Object* made = PelmCmn::GetObjFromPrefab(T::kPath);
  T* part = made ? made->template Get<T>() : nullptr;
  return part ? *part : engine::Blank<T>();
}

// Darkens the screen behind a pop-up and takes the touches that miss it.
class Shade : public engine::Widget {
 public:
  void Draw(engine::Painter& painter) override;
  bool Touchable() const override { return true; }
  Box TouchArea() const override;
  BOOST_DESCRIBE_CLASS(Shade, (), (), (), ())
};
