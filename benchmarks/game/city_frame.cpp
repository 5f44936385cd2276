// The city at its fullest, frame by frame, and the same pictures with plain SDL calls.
#include <SDL_image.h>
#include <SDL_ttf.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <map>
#include <utility>

#include "app/features.h"
#include "city/view/main_city.h"
#include "city/view/plot_building.h"
#include "city/windows/building_window.h"
#include "config/load/load.h"
#include "engine/draw/fonts.h"
#include "engine/draw/painter.h"
#include "engine/layout/layout.h"
#include "engine/platform/resources.h"
#include "engine/scene/inside.h"
#include "net/hooks.h"

namespace {

using engine::Placement;

// Writes down what the scene draws, and draws it with the library alone.
class Plain : public engine::Painter {
 public:
  Plain() {
    out_ = SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_ARGB8888);
    renderer_ = SDL_CreateSoftwareRenderer(out_);
  }
  ~Plain() override {
    SDL_DestroyRenderer(renderer_);
    SDL_FreeSurface(out_);
  }

  void Enter(const Placement& on_screen, const Box*, Color) override { place_ = on_screen; }
  void Picture(std::string_view art, Box where, Color) override {
    if (art.empty() || art == "transparent") return;
    const Vec size = where.size * place_.scale * kScale;
    const int w = std::abs(static_cast<int>(size.x)), h = std::abs(static_cast<int>(size.y));
    if (w == 0 || h == 0) return;
    SDL_Texture*& texture = made_[{std::string(art), w}];
    if (!texture) {
      const std::string file = engine::ResourcePath("art/" + std::string(art) + ".svg");
      texture = Take(IMG_LoadSizedSVG_RW(SDL_RWFromFile(file.c_str(), "rb"), w, h));
    }
    Put(texture, where.at, .5f);
  }
  void Text(std::string_view text, const engine::TextLook& look, Vec at) override {
    if (text.empty()) return;
    SDL_Texture*& texture = made_[{std::string(text), -static_cast<int>(look.size * 8)}];
    if (!texture) {
      const auto& font = engine::FontOf(look.bold, static_cast<int>(look.size * kScale * 8));
      texture = Take(TTF_RenderUTF8_Blended(font.type.get(), std::string(text).c_str(),
                                            {look.color.r, look.color.g, look.color.b, 255}));
    }
    Put(texture, at, look.align == engine::Align::kLeft ? 0 : .5f);
  }
  void Fill(Box, Color) override {}

  void Draw() {
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    for (const auto& [texture, where] : copies_)
      SDL_RenderCopy(renderer_, texture, nullptr, &where);
    SDL_RenderPresent(renderer_);
  }

 private:
  static constexpr float kScale = 2.25f;

  SDL_Texture* Take(SDL_Surface* surface) {
    SDL_Texture* const texture = SDL_CreateTextureFromSurface(renderer_, surface);
    SDL_FreeSurface(surface);
    return texture;
  }
  void Put(SDL_Texture* texture, Vec at, float lean) {
    const Vec middle = place_.Of(at) * kScale;
    SDL_Rect where{};
    SDL_QueryTexture(texture, nullptr, nullptr, &where.w, &where.h);
    where.x = static_cast<int>(middle.x - static_cast<float>(where.w) * lean);
    where.y = 720 - static_cast<int>(middle.y) - where.h / 2;
    copies_.emplace_back(texture, where);
  }

  SDL_Surface* out_;
  SDL_Renderer* renderer_;
  Placement place_;
  std::map<std::pair<std::string, int>, SDL_Texture*> made_;
  std::vector<std::pair<SDL_Texture*, SDL_Rect>> copies_;
};

double Milliseconds(auto what) {
  const auto begin = std::chrono::steady_clock::now();
  what();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin)
      .count();
}

void BuildEverything() {
  engine::BuildLayout("Main/TopBar", engine::Canvas());
  engine::BuildLayout("Main/Base", engine::Canvas());
  engine::Find("farm_scene")->SetPosition(Vec{0, 160'000});  // the city is shown
  engine::Frame(0);
  uint32_t slot = 0;
  const auto work_on = [&](const std::string& name, uint32_t type) {
    auto* const building = engine::Canvas().FindChild(name)->Get<PlotBuilding>();
    building->InitialBuilding({++slot, type, 9});
    building->InitialTimeTe({type, slot, slot, BuildState::UPGRADE, 90000, 50000});
    return building;
  };
  for (uint32_t i = 0; i < 30; i++) work_on("Tile" + std::to_string(i), 100 + i % 3);
  for (uint32_t i = 0; i < 5; i++) work_on("Mint" + std::to_string(i), BuildingSort::MINT);
  work_on("UniversityObj", BuildingSort::UNIVERSITY);
  work_on("WareHouseObj", BuildingSort::WAREHOUSE);
  work_on("BarrackObj1", BuildingSort::BARRACK);
  work_on("BarrackObj2", BuildingSort::BARRACK);
  work_on("WorkShopObj", BuildingSort::WORKSHOP);
  work_on("MarketObj", BuildingSort::MARKET);
  work_on("MechPlant", BuildingSort::MECHPLANT);
  OpenBuildingWindow(work_on("CastleObj", BuildingSort::CASTLE)->state);
}

void CityFrame(benchmark::State& state) {
  engine::OpenScreen({1280, 720, false});
  RegisterFeatures();
  const NetHooks hooks = std::exchange(net_hooks, {});  // nobody answers, and nobody minds
  const TableSource built_in = PlainTables("resources");
  CommonMB::InitialConfig(built_in);
  CommonMB::InitialMB(built_in, PlainTables("resources/MB/Update"));
  BuildEverything();
  for (int i = 0; i < 120; i++) engine::Frame(1 / 60.);
  engine::WaitForPictures();

  Plain plain;
  engine::DrawShown(plain);

  Object& city = *engine::FindFirst<MainCity>()->MainCityObj;
  constexpr int kQuiet = 120;
  double full = 0, quiet = 0, theirs = 0;
  int frames = 0;
  for (auto _ : state) {
    frames++;
    // Scrolled by a pixel, everything is drawn again.
    city.SetPosition(Vec{static_cast<float>(frames % 2) / 1.125f, 0});
    full += Milliseconds([] { engine::Frame(1 / 60.); });
    theirs += Milliseconds([&] { plain.Draw(); });
    for (int i = 0; i < 10; i++) engine::Frame(1 / 60.);  // until nothing of that is left
    for (int i = 0; i < kQuiet; i++) quiet += Milliseconds([] { engine::Frame(1 / 60.); });
  }
  quiet /= kQuiet;
  state.counters["full_ms"] = full / frames;
  state.counters["plain_ms"] = theirs / frames;
  state.counters["quiet_ms"] = quiet / frames;
  state.counters["full_to_plain"] = full / theirs;  // at most 1.3
  state.counters["quiet_to_full"] = quiet / full;   // at most 0.1
  engine::ClearWorld();
  engine::CloseScreen();
  net_hooks = hooks;
}
BENCHMARK(CityFrame)->Unit(benchmark::kMillisecond);

}  // namespace
