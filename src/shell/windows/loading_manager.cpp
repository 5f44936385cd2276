#include "shell/windows/loading_manager.h"

#include <algorithm>
#include <iterator>

#include "config/tips.h"
#include "net/game_logic.h"
#include "shell/windows/notices.h"

namespace {

constexpr int32_t kTimeOut = 30;

// Most replies come so soon that the player should see nothing of the waiting. A veil that is still
// in sight comes back at once, so that waits in a row look like one.
void Lower(Object& veil) {
  constexpr float kUnseen = .25f, kFade = .2f;
  veil.Show();
  veil.untouched = false;
  engine::BeginFade(veil, 1, kFade).delay = veil.alpha() == 0 ? kUnseen : 0;
}

// Touches get through at once.
void Lift(Object& veil) {
  constexpr float kFade = .16f;  // as long as a warning takes to come
  veil.untouched = true;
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
  HideLoading();  // stops this countdown, which ends what it has begun all the same
  CommandList.clear();
  WarnWithTip(err);
}

void LoadingManager::CheckCmdReturn(uint32_t number) {
  if (CommandList.empty()) return;
  std::erase(CommandList, number);  // the start may have listed it a second time
  if (CommandList.empty()) HideLoading();
}

void LoadingManager::LoginAddInitialData() {
  loginover = false;
  std::ranges::copy(GameLogicMsg::start_up_replies, std::back_inserter(CommandList));
  ShowLoading();
}
