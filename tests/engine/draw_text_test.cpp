#include "engine/draw/fonts.h"
#include "engine/draw_fixture.h"

namespace engine {
namespace {

// The rectangle of all pixels brighter than half.
SDL_Rect Ink(const Surface& seen) {
  int left = seen->w, right = 0, top = seen->h, bottom = 0;
  for (int y = 0; y < seen->h; y++)
    for (int x = 0; x < seen->w; x++)
      if ((Row(*seen, y)[x] & 255) > 127) {
        left = std::min(left, x);
        right = std::max(right, x + 1);
        top = std::min(top, y);
        bottom = std::max(bottom, y + 1);
      }
  return {left, top, right - left, bottom - top};
}

TEST_F(DrawTest, TextIsCentredByItsCapitals) {
  for (int height : {720, 1080, 533}) {
    Open(height * 16 / 9, height);
    const float scale = float(height) / 320;
    for (Align align : {Align::kLeft, Align::kMiddle, Align::kRight}) {
      ShowFinished([&](Painter& p) {
        p.Text("HELMETH", {.size = 12, .color = {}, .align = align}, {200, 100});
      });
      const SDL_Rect ink = Ink(Seen());
      EXPECT_NEAR(float(ink.y) + float(ink.h) / 2, 220 * scale, 1) << height;
      const float anchor = align == Align::kLeft    ? float(ink.x)
                           : align == Align::kRight ? float(ink.x + ink.w)
                                                    : float(ink.x) + float(ink.w) / 2;
      EXPECT_NEAR(anchor, 200 * scale, 3) << height;
      const Vec size = TextSize("HELMETH", {.size = 12});
      EXPECT_NEAR(size.x * scale, float(ink.w), 2 * scale) << height;
    }
  }
}

// Otherwise a countdown over a building would vanish for a frame each second.
TEST_F(DrawTest, ANewTextIsSeenAtOnceInAZoomedView) {
  Open();
  Painter& painter = BeginPicture();
  painter.Enter({{240, 160}, {.5f, .5f}}, nullptr, {});
  painter.Text("IIIIII", {.size = 80, .align = Align::kMiddle}, {});
  ShowPicture();
  EXPECT_GT(Ink(Seen()).w, 20);
}

TEST_F(DrawTest, MarksColourAndEverythingElseIsText) {
  struct {
    const char *text, *same_width;
  } cases[] = {
      {"[FF0000]iron[-]", "iron"},
      {"[ff00a0]iron", "iron"},
      {"a[-]b", "ab"},
      {"[FF000]iron", "{FF000}iron"},
      {"[GG0000]", "{GG0000}"},
      {"[b]x[/b]", "{b}x{/b}"},
      {"[-FF000]", "{-FF000}"},
      {"[\u2060FF0000]x", "{FF0000}x"},
      {"[", "{"},
      {"\xff\xc3(",
       "?"
       "?("},
      {"\xf0\x9f", "??"},
      {"a\r\tb\x01", "a b"},
      {"e\u0301", "é"},
  };
  const auto width = [](std::string text) {
    for (char& c : text) c = c == '{' ? '[' : c == '}' ? ']' : c;
    return TextSize(text, {.markup = false}).x;
  };
  for (auto& c : cases) EXPECT_NEAR(TextSize(c.text, {}).x, width(c.same_width), .01f) << c.text;

  Open();
  ShowFinished([](Painter& p) {
    const TextLook look{.size = 60, .color = {0, 0, 255}};
    p.Text("[FF0000]I[00FE00]I[-]I[-]I", look, {10, 100});
  });
  const Surface seen = Seen();
  std::vector<uint32_t> colors;
  for (int x = 0; x < seen->w; x++) {
    const uint32_t pixel = Pixel(seen, x, 220);
    if ((pixel == 0xff806a || pixel == 0xfe00 || pixel == 0xff) && Pixel(seen, x - 1, 220) != pixel)
      colors.push_back(pixel);
  }
  EXPECT_EQ(colors, (std::vector<uint32_t>{0xff806a, 0xfe00, 0xff806a, 0xff}));
}

TEST_F(DrawTest, LongTextBreaksBetweenWords) {
  const TextLook look{.size = 10, .wrap = 100};
  const float line = TextSize("x", look).y;
  struct {
    const char* text;
    int lines;
  } cases[] = {{"", 0},
               {"short", 1},
               {"one\ntwo", 2},
               {"one\n\nthree\n", 4},
               {"Nine words that are too long for one line", 2},
               {"Averyverylongwordthatfitsnowhereatallinoneline", 3}};
  for (auto& c : cases) {
    const Vec size = TextSize(c.text, look);
    EXPECT_EQ(int(size.y / line + .5f), c.lines) << c.text;
    EXPECT_LE(size.x, 100.5f) << c.text;
  }
}

TEST_F(DrawTest, AMissingFontIsReplacedByTheNextBest) {
  const auto fonts = folder_ / "fonts/deep";
  std::filesystem::create_directories(fonts);
  const auto best = [&](bool bold, const char* family = "Play") {
    const std::vector<std::string> folders{"/no/such/folder", folder_ / "fonts"};
    return std::filesystem::path(FindFont(bold, {family, "DejaVuSans"}, folders)).filename();
  };
  EXPECT_EQ(best(true), "");
  for (const char* name : {"Other.ttf", "readme.txt"}) std::ofstream(fonts / name) << "x";
  EXPECT_EQ(best(true), "Other.ttf");
  for (const char* name : {"DejaVuSans.ttf", "DejaVuSans-Bold.ttf"})
    std::ofstream(fonts / name) << "x";
  EXPECT_EQ(best(true), "DejaVuSans-Bold.ttf");
  EXPECT_EQ(best(false), "DejaVuSans.ttf");
  std::ofstream(fonts / "Play-Bold.ttf") << "x";
  EXPECT_EQ(best(true), "Play-Bold.ttf");
  std::ofstream(fonts / "D2Coding-Ver1.3.2-all.ttc") << "x";
  EXPECT_EQ(best(false, "D2Coding"), "D2Coding-Ver1.3.2-all.ttc");
  for (const char* name : {"D2Coding-Bold.ttf", "D2Coding-Regular.ttf"})
    std::ofstream(fonts / name) << "x";
  EXPECT_EQ(best(false, "D2Coding"), "D2Coding-Regular.ttf");
}

TEST_F(DrawTest, OtherFontsFillInForLettersOfOtherLanguages) {
  for (const char32_t letter : std::u32string_view(U"さ将们한नতமสአ👍")) {
    const Font& font = FontOf(true, 800, FaceFor(letter));
    EXPECT_TRUE(TTF_GlyphIsProvided32(font.type.get(), letter)) << uint32_t(letter);
  }
}

TEST_F(DrawTest, LettersOfOtherLanguagesStandOnOneLine) {
  Open();
  const auto ink = [&](const char* text, const TextLook& look) {
    ShowFinished([&](Painter& p) { p.Text(text, look, {20, 100}); });
    return Ink(Seen());
  };
  const auto foot = [&](const char* text) {
    const SDL_Rect seen = ink(text, {.size = 60, .color = {}});
    return seen.y + seen.h;
  };
  EXPECT_NEAR(foot("ने"), foot("न"), 1) << "with and without a sign above it";
  EXPECT_NEAR(foot("Ｈ"), foot("H"), 1) << "of a Chinese font and the game's own";
  const char* words = "है है है है है है है है है है है है है है है है है है है है";
  const TextLook small{.size = 12, .color = {}};
  EXPECT_NEAR(float(ink(words, small).w), TextSize(words, small).x, 3);
}

}  // namespace
}  // namespace engine
