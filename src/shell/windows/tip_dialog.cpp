#include "shell/windows/tip_dialog.h"

#include "config/tips.h"
#include "shell/windows/shortcuts.h"

static constexpr engine::Vec kOffScreen{0, -400};
static constexpr float kSlideSeconds = .2f;

PopTipDialog& PopTipDialog::instance() {
  if (auto* present = engine::FindFirst<PopTipDialog>()) return *present;
  Object* made = PelmCmn::GetObjFromPrefab("PopupTipDialog");
  if (!made) return engine::Blank<PopTipDialog>();
  made->Rename("_PopTipInstance");
  return *made->Get<PopTipDialog>();
}

void PopTipDialog::PopMode1(bool onButton1, bool onButton2) {
  const float beside = onButton1 && onButton2 ? 40.f : 0.f;
  const auto arrange = [this](Button& button, bool on, float x) {
    button.object().Show(on);
    button.object().SetPosition(engine::Vec{x, button.object().position().y});
    button.on_click = [this] { Dissband(); };
  };
  arrange(*Button1, onButton1, -beside);
  arrange(*Button2, onButton2, beside);
}

void PopTipDialog::Mode1(bool onButton1, bool onButton2, int32_t tipID) {
  VoidSetText3(onButton1, onButton2, PelmCmn::GetWarnErrTipFromMB(tipID));
}

void PopTipDialog::VoidSetText3(bool onButton1, bool onButton2, const std::string& text) {
  PopMode1(onButton1, onButton2);
  Text1->SetText(text);
}

void PopTipDialog::VoidSetText1(bool onButton1, bool onButton2, int32_t tipID) {
  Mode1(onButton1, onButton2, tipID);
  Popup();
}

void PopTipDialog::VoidSetText2(bool onButton1, bool onButton2, const std::string& text) {
  VoidSetText3(onButton1, onButton2, text);
  Popup();
}

void PopTipDialog::ShowPopWin(bool onButton1, bool onButton2, const std::string& text, Click on) {
  VoidSetText3(onButton1, onButton2, text);
  VoidButton1(std::move(on));
  Popup();
}

void PopTipDialog::Popup() {
  Depth(0);  // TweenCooldown1() puts the dialog behind the veil and the ninth window
  isCollider->Show();
  SlideIn();
}

void PopTipDialog::Popup1(float depth) {
  Depth(depth);
  isCollider->Hide();
  SlideIn();
}

void PopTipDialog::SlideIn() {
  target->SetPosition(kOffScreen);
  engine::BeginMove(*target, {}, kSlideSeconds);
}

void PopTipDialog::Dissband() {
  engine::BeginMove(*target, kOffScreen, kSlideSeconds, engine::Ease::kInOut,
                    [this](Tween&) { TweenCooldown1(); });
}

void PopTipDialog::TweenCooldown1() {
  Depth(1);
  isCollider->Hide();
}

void PopLackDiamondWin::OpenRechargeWin() {
  DismissPanel();
  PelmCmn::OpenWindow(kStorePath);
}
