// What the engine itself costs beside the drawing, and how it finds objects.
#include <benchmark/benchmark.h>

#include <unordered_map>

#include "engine/inside.h"
#include "engine/layout.h"
#include "engine/painter.h"
#include "engine/tween.h"
#include "engine/widgets.h"
#include "engine/world.h"

namespace engine {
namespace {

struct Picture : Component {
  void Draw(Painter& painter) override { painter.Picture(art, {{}, object().size()}); }
  Vec Natural() const override { return {28, 28}; }
  std::string art;
};
struct Text : Component {
  void Draw(Painter& painter) override { painter.Text(text, {}, {}); }
  Vec Natural() const override { return {40, 10}; }
  std::string text;
};

struct NoPainter : Painter {
  void Picture(std::string_view, Box, Color) override {}
  void Text(std::string_view, const TextLook&, Vec) override {}
  void Fill(Box, Color) override {}
  void Enter(const Placement&, const Box*, Color) override {}
};

// 1,000 pictures and 300 labels in twenty windows; 100 of them move.
void Fill() {
  static const char* const art[] = {"i_iron", "i_oil", "soldier1_1", "castle", "tank_1", "house_1"};
  for (int i = 0; i < 1300; i++) {
    Object& window = i % 65 == 0 ? Canvas().Add("window") : *Canvas().children().back();
    Object& object = window.Add("widget" + std::to_string(i));
    object.SetPosition(
        {static_cast<float>(i * 37 % 540) - 270, static_cast<float>(i * 53 % 290) - 145});
    if (i % 13 < 3)
      object.Add<Text>().text = "Level " + std::to_string(i);
    else
      object.Add<Picture>().art = art[i % 6];
    if (i % 13 != 5) continue;
    Tween& tween = BeginMove(object, {0, 0}, 2);
    tween.repeat = Repeat::kPingPong;
  }
}

void FullFrame(benchmark::State& state) {
  OpenScreen({1280, 720, false});
  Fill();
  Frame(0.01);
  WaitForPictures();
  for (auto _ : state) Frame(0.01);
  ClearWorld();
  CloseScreen();
}
BENCHMARK(FullFrame)->Unit(benchmark::kMicrosecond);

// The same without what the painter does: at most a fifth of the above.
void FullFrameUndrawn(benchmark::State& state) {
  Fill();
  Frame(0.01);
  NoPainter painter;
  std::vector<Tween*> tweens;
  for (auto& window : Canvas().children())
    for (auto& widget : window->children())
      if (auto* tween = widget->Get<Tween>()) tweens.push_back(tween);
  for (auto _ : state) {
    for (Tween* tween : tweens) {
      tween->Reset();
      tween->PlayForward();
    }
    StepTweens();
    NeedsDrawing();
    DrawShown(painter);
  }
  ClearWorld();
}
BENCHMARK(FullFrameUndrawn)->Unit(benchmark::kMicrosecond);

void StillFrame(benchmark::State& state) {
  Fill();
  StepTweens();
  for (auto& window : Canvas().children())
    for (auto& widget : window->children())
      if (auto* tween = widget->Get<Tween>()) tween->Switch(false);
  Frame(0.01);
  for (auto _ : state) Frame(0.01);
  ClearWorld();
}
BENCHMARK(StillFrame)->Unit(benchmark::kMicrosecond);

// A window with a list, filled and shown; each row has 28 widgets.
void OpenWindow(benchmark::State& state) {
  OpenScreen({1280, 720, false});
  const auto open = [&] {
    Object& window = BuildLayout("Test/Barracks", Canvas());
    auto units = window.Child<List>("units");
    for (int i = 0; i < state.range(0); i++) {
      Object& row = units->AddRow("item" + std::to_string(i));
      row.Child<Sprite>("picture")->SetArt("tank_1");
      row.Child<Label>("title")->SetText("Battle tank " + std::to_string(i));
      row.Child<Label>("owned")->SetText("Owned " + std::to_string(i * 31));
      row.Child<Label>("count")->SetText(std::to_string(i));
    }
    Frame(0.01);
    return &window;
  };
  open()->Destroy();
  WaitForPictures();
  for (auto _ : state) {
    Object* window = open();
    state.PauseTiming();
    window->Destroy();
    Frame(0.01);
    state.ResumeTiming();
  }
  ClearWorld();
  CloseScreen();
}
BENCHMARK(OpenWindow)->Arg(8)->Arg(80)->Unit(benchmark::kMillisecond);

constexpr int kMany = 20000;

void FindByName(benchmark::State& state) {
  std::vector<std::string> names;
  for (int i = 0; i < kMany; i++) Canvas().Add(names.emplace_back("Guild/Win" + std::to_string(i)));
  size_t i = 0;
  for (auto _ : state) benchmark::DoNotOptimize(Find(names[i = (i + 7919) % kMany]));
  ClearWorld();
}
BENCHMARK(FindByName);

// A plain table of as many objects, to compare with.
void FindInHash(benchmark::State& state) {
  std::unordered_map<std::string, std::unique_ptr<Object>> objects;
  std::vector<std::string> names;
  for (int i = 0; i < kMany; i++)
    objects[names.emplace_back("Guild/Win" + std::to_string(i))] = std::make_unique<Object>();
  size_t i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(objects.find(names[i = (i + 7919) % kMany])->second->parent());
}
BENCHMARK(FindInHash);

}  // namespace
}  // namespace engine
