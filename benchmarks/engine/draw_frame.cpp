// What a frame with a full screen of widgets costs, compared with drawing the same pictures with
// plain SDL calls.
#include <SDL_image.h>
#include <SDL_ttf.h>
#include <benchmark/benchmark.h>

#include <cmath>
#include <map>
#include <string>
#include <vector>

#include "engine/draw/fonts.h"
#include "engine/platform/resources.h"
#include "engine/widgets/widgets.h"
#include "support/own_time.h"

namespace engine {
namespace {

constexpr int kPictures = 1000, kLabels = 300, kMoving = 100, kWay = 40;
constexpr float kSide = 28, kFrame = 1 / 60.f;

struct Thing {
  std::string name;
  Vec at;
  bool label;
};

std::vector<Thing> Things() {
  static const char* const art[] = {"i_iron",     "i_oil",      "i_gold",  "i_diamond",
                                    "soldier1_1", "soldier2_3", "house_1", "house_2",
                                    "castle",     "mint",       "tank_1",  "item_egg"};
  std::vector<Thing> things;
  for (int i = 0; i < kPictures + kLabels; i++) {
    const Vec at{float(i * 37 % 540) + 14, float(i * 53 % 290) + 14};
    if (i % 13 < 3)
      things.push_back({"Level " + std::to_string(i), at, true});
    else
      things.push_back({art[i % 12], at, false});
  }
  return things;
}

bool Moves(size_t i) { return i % ((kPictures + kLabels) / kMoving) == 0; }

// Spreads them over twenty windows. Those that move do so by one unit per frame.
void MakeWidgets(const std::vector<Thing>& things) {
  for (size_t i = 0; i < things.size(); i++) {
    Object& window = i % 65 == 0 ? Canvas().Add("window") : *Canvas().children().back();
    Object& object = window.Add("widget" + std::to_string(i));
    const Vec at = things[i].at - ScreenSize() / 2;
    object.SetPosition(at);
    if (things[i].label) {
      object.Add<Label>().SetText(things[i].name);
    } else {
      object.Add<Sprite>().SetArt(things[i].name);
      object.SetSize({kSide, kSide});
    }
    if (Moves(i))
      BeginMove(object, at + Vec{kWay, 0}, kWay * kFrame, Ease::kLinear).repeat = Repeat::kLoop;
  }
}

class Plain {
 public:
  explicit Plain(const std::vector<Thing>& things) {
    out_ = SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_ARGB8888);
    renderer_ = SDL_CreateSoftwareRenderer(out_);
    const Font& font = FontOf(true, int(8.5f * 2.25f * 8));
    for (const Thing& thing : things) {
      SDL_Texture*& texture = made_[thing.name];
      if (!texture) {
        SDL_Surface* surface =
            thing.label
                ? TTF_RenderUTF8_Blended(font.type.get(), thing.name.c_str(), {246, 234, 208, 255})
                : IMG_LoadSizedSVG_RW(
                      SDL_RWFromFile(ResourcePath("art/" + thing.name + ".svg").c_str(), "rb"), 63,
                      63);
        texture = SDL_CreateTextureFromSurface(renderer_, surface);
        SDL_FreeSurface(surface);
      }
      textures_.push_back(texture);
    }
  }
  ~Plain() {
    SDL_DestroyRenderer(renderer_);
    SDL_FreeSurface(out_);
  }
  void Draw(const std::vector<Thing>& things, int frame) {
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    for (size_t i = 0; i < things.size(); i++) {
      const Vec at = (things[i].at + Vec{Moves(i) ? float(frame % kWay) : 0, 0}) * 2.25f;
      SDL_Rect where{int(at.x), 720 - int(at.y), 0, 0};
      SDL_QueryTexture(textures_[i], nullptr, nullptr, &where.w, &where.h);
      where.x -= where.w / 2;
      where.y -= where.h / 2;
      SDL_RenderCopy(renderer_, textures_[i], nullptr, &where);
    }
    SDL_RenderPresent(renderer_);
  }

 private:
  SDL_Surface* out_;
  SDL_Renderer* renderer_;
  std::map<std::string, SDL_Texture*> made_;
  std::vector<SDL_Texture*> textures_;
};

// The engine and plain SDL take turns, so that whatever else the machine is doing slows both alike.
void FullScreen(benchmark::State& state) {
  const std::vector<Thing> things = Things();
  OpenScreen({1280, 720, false});
  Plain plain(things);
  MakeWidgets(things);
  Frame(0);
  WaitForPictures();
  double whole = 0, theirs = 0, own = 0;
  int frame = 0;
  for (auto _ : state) {
    frame++;
    whole += Milliseconds([&] { Frame(kFrame); });
    theirs += Milliseconds([&] { plain.Draw(things, frame); });
  }
  CloseScreen();  // without a screen, a frame is only the engine's own work
  for (int i = 0; i < frame; i++) own += Milliseconds([&] { Frame(kFrame); });
  ClearWorld();
  state.counters["frame_ms"] = whole / frame;
  state.counters["plain_ms"] = theirs / frame;
  state.counters["to_plain"] = whole / theirs;
  state.counters["own_to_drawing"] = own / (whole - own);
}
BENCHMARK(FullScreen)->Unit(benchmark::kMillisecond);

void StillScreen(benchmark::State& state) {
  OpenScreen({1280, 720, false});
  MakeWidgets(Things());
  for (auto& window : Canvas().children())
    for (auto& widget : window->children())
      if (auto* tween = widget->Get<Tween>()) tween->Switch(false);
  Frame(0);
  WaitForPictures();
  for (auto _ : state) Frame(kFrame);
  ClearWorld();
  CloseScreen();
}
BENCHMARK(StillScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
