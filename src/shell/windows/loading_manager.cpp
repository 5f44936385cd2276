#include "shell/windows/loading_manager.h"

#include <algorithm>
#include <iterator>

#include "config/tips.h"
#include "engine/draw/ahead.h"
#include "net/game_logic.h"
#include "shell/windows/notices.h"

namespace {

constexpr int32_t kTimeOut = 30;

// Most replies come so soon that the player should see nothing of the wait, so the veil takes every
// touch at once but appears late. One that is still fading out comes back without that delay, so
// that several waits in a row look like one.
void Lower(Object& veil) {
  constexpr float kVeilDelay = .25f, kFade = .2f;
  veil.Show();
  veil.untouched = false;
  engine::AwaitView();  // a page would flash up without what the server has been asked for
  engine::BeginFade(veil, 1, kFade).delay = veil.alpha() == 0 ? kVeilDelay : 0;
}

// Lets touches through at once, while the veil is still fading out.
void Lift(Object& veil) {
  constexpr float kFade = .16f;  // as long as a warning takes to appear
  veil.untouched = true;
  engine::HoldPicture(engine::kUnnoticed);  // what the answer brought is first seen with its icons
  if (veil.alpha() == 0) return veil.Hide();
  engine::EndWait();
  engine::BeginFade(veil, 0, kFade, engine::Ease::kLinear,
                    [](Tween& fade) { fade.object().Hide(); });
}

}  // namespace

void LoadingManager::Created() {
  if (&instance() == this)
    object().Keep();
  else
    object().Destroy();
}

void LoadingManager::AddLoadingCmd(uint32_t number, bool wish) {
  CommandList = {number};
  wish ? AwaitResult() : ShowLoading();
}

void LoadingManager::AddLoadingCmdNoAnim(uint32_t number) {
  CommandList = {number};
  err = MB_TEXT::NET_REQ_TIMEOUT;
  _ShowLoading(kTimeOut, false);
}

void LoadingManager::ShowLoading() {
  err = MB_TEXT::NET_REQ_TIMEOUT;
  _ShowLoading(kTimeOut, true);
}

void LoadingManager::AwaitResult() {
  ShowLoading();
  wish_ = true;
}

void LoadingManager::_ShowLoading(int32_t seconds, bool animation) {
  if (!LoadingSprite) LoadingSprite = PelmCmn::GetObjFromPrefab("LoadingBg");
  if (!LoadingSprite) return;
  if (!shown()) Lower(*LoadingSprite);
  LoadingSprite->Child<Object>("LoadingAnimate")->Show(animation);
  Stop("Countdown");
  Run("Countdown", Countdown(seconds));
}

bool LoadingManager::shown() const {
  return LoadingSprite && LoadingSprite->shown() && !LoadingSprite->untouched;
}

void LoadingManager::HideLoading() {
  wish_ = false;
  if (shown()) Lift(*LoadingSprite);
  Stop("Countdown");
  if (!std::exchange(loginover, true)) PelmCmn::SendMessage("SceneManager", "LoginOver");
}

Routine LoadingManager::Countdown(int32_t seconds) {
  for (; seconds > 0; seconds--) co_await Wait(1);
  HideLoading();  // stops this countdown, but what follows still runs
  CommandList.clear();
  WarnWithTip(err);
}

void LoadingManager::CheckCmdReturn(uint32_t number) {
  if (CommandList.empty()) return;
  std::erase(CommandList, number);  // the start-up may have added `number` again
  if (CommandList.empty()) HideLoading();
}

void LoadingManager::LoginAddInitialData() {
  loginover = false;
  std::ranges::copy(GameLogicMsg::start_up_replies, std::back_inserter(CommandList));
  ShowLoading();
}
