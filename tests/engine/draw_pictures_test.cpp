#include <sys/resource.h>

#include <csignal>

#include "engine/draw/ahead.h"
#include "engine/draw/picture_cache.h"
#include "engine/draw/screen.h"
#include "engine/draw_fixture.h"

namespace engine {
namespace {

constexpr uint32_t kRed = 0xff0000, kGreen = 0x00ff00, kBlue = 0x0000ff, kWhite = 0xffffff;

const std::string kCut =  // red corners, green edges, blue inside
    "<path d=\"M0 0H12V12H0z\" fill=\"#f00\"/><path d=\"M4 0H8V12H4zM0 4H12V8H0z\" fill=\"#0f0\"/>"
    "<path d=\"M4 4H8V8H4z\" fill=\"#00f\"/>";
const std::string kSquare = "<path d=\"M0 0H10V10H0z\" fill=\"#fff\"/>";

TEST_F(DrawTest, FramesKeepTheirCornersOnWholePixels) {
  Write("cuts.txt", "plate 4 4 4 4  # a frame\n");
  Write("plate.svg", Svg(12, 12, kCut));
  Open(1280, 720);  // 2.25 pixels per unit, but 2 whole ones for frames
  ShowFinished([](Painter& p) { p.Picture("plate", {{100, 200}, {60, 40}}); });
  const Surface seen = Seen();
  const int left = 158, right = 293, top = 225, bottom = 315;  // x 70 to 130, y 220 to 180 units
  for (auto [x, y, color] :
       std::initializer_list<std::tuple<int, int, uint32_t>>{{left - 1, top, 0},
                                                             {left, top - 1, 0},
                                                             {left, top, kRed},
                                                             {left + 7, top + 7, kRed},
                                                             {left + 9, top, kGreen},
                                                             {left, top + 9, kGreen},
                                                             {left + 9, top + 9, kBlue},
                                                             {right - 1, top, kRed},
                                                             {right, top, 0},
                                                             {right - 8, top + 7, kRed},
                                                             {right - 10, top, kGreen},
                                                             {right - 1, bottom - 1, kRed},
                                                             {right - 8, bottom - 8, kRed},
                                                             {right - 10, bottom - 10, kBlue},
                                                             {right - 1, bottom, 0}})
    EXPECT_EQ(Pixel(seen, x, y), color) << x << ' ' << y;
}

TEST_F(DrawTest, OtherPicturesKeepTheirShapeAndFollowTheirObject) {
  Write(
      "half.svg",
      Svg(20, 10,
          "<path d=\"M0 0H10V10H0z\" fill=\"#f00\"/><path d=\"M10 0H20V10H10z\" fill=\"#00f\"/>"));
  Open();
  Painter& painter = BeginPicture();
  const Box box{{}, {40, 40}};
  painter.Enter({{100, 100}}, nullptr, {});
  painter.Picture("half", box);
  painter.Enter({{200, 100}, {-1, 1}}, nullptr, {});
  painter.Picture("half", box);
  painter.Enter({{300, 100}, {1, 1}, 90}, nullptr, {});
  painter.Picture("half", box);
  painter.Enter({{400, 100}, {.5f, .5f}, 180}, nullptr, {255, 255, 255, 128});
  painter.Picture("half", box);
  const Box left_side = Box::Between({0, 0}, {100, 320});
  painter.Enter({{100, 200}}, &left_side, {});
  painter.Picture("half", box);
  ShowPicture();
  WaitForPictures();
  const Surface seen = Seen();
  struct {
    int x, y;
    uint32_t color;
  } cases[] = {{90, 220, kRed},  {110, 220, kBlue}, {90, 205, 0},      {190, 220, kBlue},
               {210, 220, kRed}, {300, 230, kRed},  {300, 210, kBlue}, {285, 220, 0},
               {95, 120, kRed},  {105, 120, 0}};
  for (auto& c : cases) EXPECT_EQ(Pixel(seen, c.x, c.y), c.color) << c.x << ' ' << c.y;
  EXPECT_NEAR(int(Pixel(seen, 395, 220)), 128, 1);  // upside down, half as large, half as bright
  EXPECT_NEAR(int(Pixel(seen, 405, 220) >> 16), 128, 1);
}

TEST_F(DrawTest, FilledBoxesTurnWithTheirObject) {
  Open();
  Painter& painter = BeginPicture();
  painter.Enter({{100, 100}, {1, 1}, 45}, nullptr, {});
  painter.Fill({{}, {60, 60}}, {255, 0, 0});
  ShowPicture();
  const Surface seen = Seen();
  for (auto [x, y] : {std::pair{100, 220}, {100, 182}, {62, 220}, {100, 258}})
    EXPECT_EQ(Pixel(seen, x, y), kRed) << x << ' ' << y;
  for (auto [x, y] : {std::pair{74, 194}, {126, 246}}) EXPECT_EQ(Pixel(seen, x, y), 0u);
}

TEST_F(DrawTest, ABrokenPictureShowsAPlateAMissingOneASignAndEachIsLoggedOnce) {
  Write("i_help.svg", Svg(10, 10, kSquare));
  Write("torn.svg", Svg(20, 10, kSquare).substr(0, 60));
  Write("garbled.svg", Svg(20, 10, "<path d=\"M0 0H10><g>"));
  Open();
  for (int i = 0; i < 3; i++)
    ShowFinished([](Painter& p) {
      p.Picture("torn", {{100, 100}, {60, 30}});
      p.Picture("garbled", {{100, 200}, {60, 30}});
      p.Picture("garbled", {{200, 200}, {60, 30}});
      p.Picture("../secret", {{200, 100}, {60, 30}});
      p.Picture("", {{300, 100}, {60, 30}});
      p.Picture("transparent", {{300, 100}, {60, 30}});
    });
  using testing::HasSubstr;
  EXPECT_THAT(log_, testing::UnorderedElementsAre(HasSubstr("../secret"), HasSubstr("torn.svg"),
                                                  HasSubstr("garbled.svg")));
  const Surface seen = Seen();
  EXPECT_NE(Pixel(seen, 72, 220), 0u);
  EXPECT_EQ(Pixel(seen, 187, 207), kWhite);
  EXPECT_EQ(Pixel(seen, 300, 220), 0u);
}

TEST_F(DrawTest, AMovingPictureIsStretchedAndRedrawnAtRest) {
  Write("dot.svg", Svg(10, 10, kSquare));
  Open();
  const auto kept = [&] {
    const auto all = std::filesystem::directory_iterator(folder_ / "cache/quendirt/pictures");
    return std::distance(begin(all), end(all));
  };
  const auto show = [&](float scale) {
    Painter& painter = BeginPicture();
    painter.Enter({{100, 100}, {scale, scale}}, nullptr, {});
    painter.Picture("dot", {{}, {40, 40}});
    ShowPicture();
  };
  show(1);
  WaitForPictures();
  for (float scale = 1.1f; scale < 3; scale += .1f) show(scale);
  EXPECT_TRUE(PicturesPending());
  EXPECT_EQ(kept(), 1);
  EXPECT_EQ(Pixel(Seen(), 145, 220), kWhite) << "it is shown meanwhile";
  show(3);
  WaitForPictures();
  EXPECT_EQ(kept(), 2);
  EXPECT_FALSE(PicturesPending());
}

TEST_F(DrawTest, ANewViewIsNotSeenBeforeItsPicturesAreThere) {
  for (const char* art : {"dot.svg", "late.svg"}) Write(art, Svg(10, 10, kSquare));
  Open();
  ShowFinished([](Painter& p) { p.Fill({{100, 100}, {40, 40}}, {255, 0, 0}); });
  HoldPicture();
  Show([](Painter& p) {
    p.Fill({{200, 100}, {40, 40}}, {0, 0, 255});
    p.Picture("dot", {{300, 100}, {40, 40}});
  });
  EXPECT_EQ(Pixel(Seen(), 100, 220), kRed);
  EXPECT_EQ(Pixel(Seen(), 200, 220), 0u);
  WaitForPictures();
  EXPECT_EQ(Pixel(Seen(), 100, 220), 0u);
  EXPECT_EQ(Pixel(Seen(), 200, 220), kBlue);
  EXPECT_EQ(Pixel(Seen(), 300, 220), kWhite);
  SDL_Delay(100);
  Show([](Painter& p) {  // from now on it moves, whatever joins it
    p.Fill({{100, 100}, {40, 40}}, {255, 0, 0});
    p.Picture("late", {{300, 100}, {40, 40}});
  });
  EXPECT_EQ(Pixel(Seen(), 100, 220), kRed);
}

struct Page : Component {
  void Draw(Painter& painter) override {
    painter.Fill({{-50, 0}, {40, 40}}, {0, 0, 255});
    painter.Picture("dot", {{50, 0}, {40, 40}});
  }
};

TEST_F(DrawTest, APageThatATapOpensIsFirstSeenWithItsPictures) {
  Write("dot.svg", Svg(10, 10, kSquare));
  Open();
  Object& page = Canvas().Add();
  page.Add<Page>();
  page.Hide();
  Object& button = Canvas().Add();
  button.SetSize({40, 40});
  button.Add<Button>().on_click = [&] { page.Show(); };
  Frame(0);
  TouchDown(0, ScreenSize() / 2);
  Frame(0);
  TouchUp(0, ScreenSize() / 2);
  Frame(0);
  EXPECT_TRUE(page.Visible());
  EXPECT_EQ(Pixel(Seen(), 190, 160), 0u);
  WaitForPictures();
  EXPECT_EQ(Pixel(Seen(), 190, 160), kBlue);
  EXPECT_EQ(Pixel(Seen(), 290, 160), kWhite);
  ClearWorld();
}

TEST_F(DrawTest, AClickOnTheOldPictureIsNotForTheNewView) {
  Open();
  int skipped = 0;
  const auto add = [](const char* name, std::function<void()> on_click) {
    Object& button = Canvas().Add(name);
    button.SetSize({40, 40});
    button.Add<Button>().on_click = std::move(on_click);
  };
  const auto click_after = [](double seconds) {
    for (; seconds > 0; seconds -= .1) Frame(.1);
    TouchDown(0, ScreenSize() / 2);
    Frame(0);
    TouchUp(0, ScreenSize() / 2);
    Frame(0);
  };
  add("attack", [&] {
    add("skip", [&] { skipped++; });
    AwaitView();
    TheScreen().held = UINT64_MAX;
  });
  click_after(.1);
  SDL_Delay(kUnnoticed + 20);
  click_after(.6);
  HoldPicture();    // now the new view appears
  click_after(.1);  // sooner than anybody can react to it
  EXPECT_EQ(skipped, 0);
  click_after(.6);
  EXPECT_EQ(skipped, 1);
  ClearWorld();
}

TEST_F(DrawTest, TheOldPictureStaysWhileANewViewIsAwaited) {
  Open();
  const auto fill = [](Color color) {
    return [color](Painter& p) { p.Fill({{100, 100}, {40, 40}}, color); };
  };
  ShowFinished(fill({255, 0, 0}));
  AwaitView();
  TheScreen().held = UINT64_MAX;  // kUnnoticed may be too short for a busy machine
  Show(fill({0, 0, 0}));
  EXPECT_EQ(Pixel(Seen(), 100, 220), kRed);
  HoldPicture();
  Show(fill({0, 0, 255}));
  EXPECT_EQ(Pixel(Seen(), 100, 220), kBlue);
  AwaitView();
  ShowFinished(fill({255, 0, 0}));  // the new view never comes
  EXPECT_EQ(Pixel(Seen(), 100, 220), kRed);
}

TEST_F(DrawTest, AnUncoveredWindowShowsTheOldPictureUntilTheNewViewIsThere) {
  Write("dot.svg", Svg(10, 10, kSquare));
  OpenScreen({480, 320, true});
  ShowFinished([](Painter& p) { p.Fill({{100, 100}, {40, 40}}, {255, 0, 0}); });
  SDL_Surface& window = *SDL_GetWindowSurface(TheScreen().window);
  SDL_FillRect(&window, nullptr, 0x808080);  // something lay in front of it
  TheScreen().lost = true;
  HoldPicture();
  Show([](Painter& p) { p.Picture("dot", {{300, 100}, {40, 40}}); });
  EXPECT_EQ(Row(window, 220)[100] & 0xffffff, kRed);
}

TEST_F(DrawTest, CachedPicturesAreNeverOutdatedOrDamaged) {
  const std::string red = Svg(10, 10, "<path d=\"M0 0H10V10H0z\" fill=\"#f00\"/>");
  const auto see = [&](const std::string& svg) {
    Write("dot.svg", svg);
    Open();
    ShowFinished([](Painter& p) { p.Picture("dot", {{100, 100}, {40, 40}}); });
    const uint32_t color = Pixel(Seen(), 100, 220);
    CloseScreen();
    return color;
  };
  EXPECT_EQ(see(red), kRed);
  EXPECT_EQ(see(Svg(10, 10, kSquare)), kWhite) << "changed art is drawn anew";
  for (auto& entry : std::filesystem::directory_iterator(folder_ / "cache/quendirt/pictures")) {
    std::fstream file(entry.path(), std::ios::in | std::ios::out | std::ios::binary);
    file.seekp(20);
    file << "damaged";
  }
  EXPECT_EQ(see(red), kRed);
  EXPECT_TRUE(log_.empty());
}

TEST_F(DrawTest, CachedPicturesComeBackUnchanged) {
  const PictureCache cache(folder_ / "pictures");
  Surface picture = NewSurface(61, 47);
  uint32_t x = 1;
  for (int y = 0; y < picture->h; y++)
    for (int i = 0; i < picture->w; i++) {
      // Runs, small steps, large steps and repeated colours.
      if (y % 4 == 0) x = x * 1664525 + 1013904223;
      if (y % 4 == 1) x += 0x010201;
      if (y % 4 == 2) x += 0x050708;
      Row(*picture, y)[i] = y % 8 < 4 ? x : x | 0xff000000;
    }
  cache.Write("source", *picture);
  const Surface back = cache.Read("source", 61, 47);
  ASSERT_TRUE(back);
  for (int y = 0; y < picture->h; y++)
    ASSERT_TRUE(std::equal(Row(*picture, y), Row(*picture, y) + 61, Row(*back, y))) << y;
  EXPECT_FALSE(cache.Read("other source", 61, 47));
}

TEST_F(DrawTest, AFullDiskIsLoggedOnce) {
  Write("dot.svg", Svg(10, 10, kSquare));
  Write("dash.svg", Svg(20, 10, kSquare));
  Open();
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  const rlimit full{10, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &full);
  ShowFinished([](Painter& p) {
    p.Picture("dot", {{100, 100}, {40, 40}});
    p.Picture("dash", {{200, 100}, {40, 40}});
  });
  setrlimit(RLIMIT_FSIZE, &before);
  EXPECT_EQ(Pixel(Seen(), 100, 220), kWhite);
  EXPECT_EQ(log_.size(), 1u);
  EXPECT_TRUE(std::filesystem::is_empty(folder_ / "cache/quendirt/pictures"));
}

TEST_F(DrawTest, TheScreenFollowsTheWindowsShapeAsFarAsLayoutsCan) {
  Open(1280, 720);
  EXPECT_NEAR(ScreenSize().x, 568.9f, .1f);
  for (const auto& [pixels, units] : {std::pair{Vec{1200, 750}, Vec{512, 320}},
                                      {{1400, 1000}, {480, 342.9f}},
                                      {{2000, 600}, {768, 320}},
                                      {{1000, 1000}, {480, 360}}}) {
    ResizeScreen(int(pixels.x), int(pixels.y));
    EXPECT_LT((ScreenSize() - units).Length(), .1f) << pixels.x;
  }
  const Vec low = ScreenPoint(0, 875), high = ScreenPoint(1000, 125);
  EXPECT_NEAR(low.x, 0, 1);
  EXPECT_NEAR(low.y, 0, 1);
  EXPECT_NEAR(high.x, 480, 1);
  EXPECT_NEAR(high.y, 360, 1);
  ShowFinished([](Painter& p) { p.Fill({{284, 160}, {600, 400}}, {255, 255, 255}); });
  const Surface seen = Seen();
  EXPECT_EQ(seen->h, 1000);
  EXPECT_NE(Pixel(seen, 500, 121), kWhite);
  EXPECT_EQ(Pixel(seen, 0, 128), kWhite);
  EXPECT_THROW(SavePicture("/no/such/folder/a.png"), std::runtime_error);
}

}  // namespace
}  // namespace engine
