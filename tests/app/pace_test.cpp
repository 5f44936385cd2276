// How many frames a burst of replies takes.
#include "app/pace.h"

#include <SDL.h>

#include "engine/draw/screen.h"
#include "engine/platform/input.h"
#include "protocol/items.h"
#include "shell/windows/loading_manager.h"
#include "support/playing.h"

// The display and the renderer that the game finds. The functions replace SDL's own.
static int refresh_rate = 0;
static const char* renderer = "software";
extern "C" int SDL_GetCurrentDisplayMode(int, SDL_DisplayMode* mode) {
  mode->refresh_rate = refresh_rate;
  return 0;
}
extern "C" int SDL_GetRendererInfo(SDL_Renderer*, SDL_RendererInfo* info) {
  info->name = renderer;
  info->flags = SDL_RENDERER_TARGETTEXTURE;
  return 0;
}

namespace {

class PaceOfReplies : public Playing {
 protected:
  void LetThirtyRepliesArrive() {
    for (int i = 0; i < 30; ++i) Send(CTS_GAMECMD_GET_ITEM_T{});
    const auto step = std::exchange(engine::on_message_step, [this] { server.Step(); });
    hands::Pass(1);
    engine::on_message_step = step;
    engine::Frame(0);  // reads the replies
  }
  int HandledInOneFrame(bool veiled) {
    LetThirtyRepliesArrive();
    if (veiled) LoadingManager::instance().ShowLoading();
    int handled = 0;
    const auto before = std::exchange(net_hooks.ReplyArrived, [&](uint32_t) { ++handled; });
    Pace pace;
    std::this_thread::sleep_for(std::chrono::milliseconds(20));  // as if the display were slow
    pace.Rest();
    engine::Frame(1 / 60.);
    net_hooks.ReplyArrived = before;
    LoadingManager::instance().HideLoading();
    Settle();
    return handled;
  }
};

TEST_F(PaceOfReplies, IsOnePerFrameUnlessThePlayerWaitsForThem) {
  EnterGame();
  EXPECT_EQ(HandledInOneFrame(false), 1);
  const int veiled = HandledInOneFrame(true);
  EXPECT_GT(veiled, 4);
  EXPECT_LT(veiled, 20) << "a flood of replies must not stop the frames";
}

TEST_F(PaceOfReplies, GoesOnBetweenFramesWhileThePlayerWaits) {
  EnterGame();
  int steps = 0;
  const auto step = std::exchange(engine::on_message_step, [&] { ++steps; });
  const auto rest = [&] {  // a busy machine may sleep through a whole rest
    for (int i = 0; i < 20 && steps == 0; ++i) Pace().Rest();
  };
  rest();
  EXPECT_EQ(steps, 0);
  LoadingManager::instance().ShowLoading();
  const double before = engine::Now();
  rest();
  EXPECT_GT(steps, 0);
  EXPECT_EQ(engine::Now(), before);
  engine::on_message_step = step;
  LoadingManager::instance().HideLoading();
}

TEST_F(PaceOfReplies, LeavesTheOldPictureUntilTheAnswerIsThere) {
  EnterGame();
  EXPECT_FALSE(engine::TheScreen().awaited);
  LoadingManager::instance().ShowLoading();
  EXPECT_TRUE(engine::TheScreen().awaited);
  LoadingManager::instance().HideLoading();
  EXPECT_FALSE(engine::TheScreen().awaited);
}

// Seconds from one frame to the next.
double Rest() {
  const auto begin = std::chrono::steady_clock::now();
  Pace().Rest();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

// Whether the next frame can come within `seconds`. A busy machine may oversleep.
bool CanFollowWithin(double seconds, int tries = 20) {
  for (int i = 0; i < tries; ++i)
    if (Rest() < seconds) return true;
  return false;
}

void TellOfWindow(SDL_WindowEventID what) {
  SDL_Event event{.type = SDL_WINDOWEVENT};
  event.window.event = what;
  SDL_PushEvent(&event);
  engine::ReadInput();
}

TEST_F(PaceOfReplies, IsSlowWhileTheWindowIsMinimisedUnlessAReplyWaits) {
  EnterGame();
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  TellOfWindow(SDL_WINDOWEVENT_MINIMIZED);
  EXPECT_GT(Rest(), .15);
  LetThirtyRepliesArrive();
  EXPECT_TRUE(CanFollowWithin(.15));
  Settle();  // no reply waits any more
  TellOfWindow(SDL_WINDOWEVENT_RESTORED);
  EXPECT_TRUE(CanFollowWithin(.15));
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

TEST_F(PaceOfReplies, IsHalvedWhileThePlayerOnlyWatchesTheCity) {
  EnterGame();
  const auto halved = [] { return !CanFollowWithin(.033); };
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  TellOfWindow(SDL_WINDOWEVENT_ENTER);
  EXPECT_FALSE(halved());
  hands::Pass(4);
  EXPECT_TRUE(halved());
  Tap("portrait_btn");
  EXPECT_FALSE(halved()) << "a window may show a battle";
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

TEST_F(PaceOfReplies, KeepsUpWithAFastDisplayIfAGraphicsCardDraws) {
  const auto open = [] {
    engine::OpenScreen({});
    TellOfWindow(SDL_WINDOWEVENT_ENTER);
  };
  refresh_rate = 144;
  open();
  EXPECT_GT(Rest(), .016);
  SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");  // works without a display
  renderer = "graphics card";
  open();
  EXPECT_TRUE(CanFollowWithin(1 / 144., 100));
  refresh_rate = 0;
  EXPECT_GT(Rest(), .016) << "the rate is unknown";
  SDL_ResetHint(SDL_HINT_RENDER_DRIVER);
  engine::CloseScreen();
}

}  // namespace
