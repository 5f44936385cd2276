// Two dialogs that layouts may open; the game itself warns and asks with notices.h and question.h.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "shell/windows/pop_up.h"

// Slides in from below, with a text and up to two buttons.
class PopTipDialog : public Component {
 public:
  static PopTipDialog& instance();
  using Click = std::function<void()>;

  // These only set what the dialog shows.
  void PopMode1(bool onButton1, bool onButton2);  // shows these buttons; either closes the dialog
  void Mode1(bool onButton1, bool onButton2, int32_t tipID);
  void VoidSetText3(bool onButton1, bool onButton2, const std::string& text);
  void VoidButton1(Click on) { Button1->on_click = std::move(on); }
  void VoidButton2(Click on) { Button2->on_click = std::move(on); }  // given

  // These also show the dialog.
  void VoidSetText1(bool onButton1, bool onButton2, int32_t tipID);            // given
  void VoidSetText2(bool onButton1, bool onButton2, const std::string& text);  // given
  void ShowPopWin(bool onButton1, bool onButton2, const std::string& text, Click on);

  void Popup();
  void Popup1(float depth);  // given; lets touches through to what is behind
  void Dissband();
  void TweenCooldown1();                                // called when the dialog has slid out
  void Depth(float depth) { mDepth->SetDepth(depth); }  // 0: as near as questions

  Field<Object> mDepth, target, isCollider;
  Field<Button> Button1, Button2;
  Field<Label> Text1;
  BOOST_DESCRIBE_CLASS(PopTipDialog, (),
                       (Popup, Popup1, Dissband, mDepth, target, isCollider, Button1, Button2,
                        Text1),
                       (), ())

 private:
  void SlideIn();
};

class PopLackDiamondWin : public PopUp {
 public:
  static constexpr const char* kPath = "PopWindow/PopLackDiamondWin";
  void RevealPanel() { Appear(); }
  void OpenRechargeWin();
  BOOST_DESCRIBE_CLASS(PopLackDiamondWin, (PopUp), (RevealPanel, OpenRechargeWin), (), ())
};
