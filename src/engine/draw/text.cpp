#include "engine/draw/text.h"

#include <glib.h>

#include <charconv>
#include <functional>
#include <unordered_map>

#include "engine/draw/fonts.h"
#include "engine/draw/screen.h"

namespace engine {
namespace {

constexpr int kMeasureSize = 100;      // the size in pixels at which text is measured
constexpr float kWidest = 1500;        // units; a longer line breaks even without a wrap
constexpr size_t kKeptTexts = 4000;    // typeset texts, before unused ones are dropped
constexpr size_t kMaxFieldTexts = 16;  // texts in fields whose line breaks are remembered
constexpr const char* kEllipsis = "…";
constexpr uint32_t kShadow = 0xff040912;

struct Marked {  // a text without its marks, and where its colours begin
  std::string text;
  std::vector<std::pair<size_t, Color>> colors;
};

// Returns the next character and moves `text` past it: '?' for invalid bytes, "" for an invisible
// character.
std::string_view NextCharacter(std::string_view& text) {
  const gunichar code = g_utf8_get_char_validated(text.data(), gssize(text.size()));
  const bool valid = code <= 0x10ffff;  // the larger ones are errors
  const std::string_view character = text.substr(0, valid ? g_unichar_to_utf8(code, nullptr) : 1);
  text.remove_prefix(character.size());
  if (!valid) return "?";
  if (code == '\t') return " ";
  const auto within = [&](uint32_t low, uint32_t high) { return code >= low && code <= high; };
  const bool invisible = (code < 0x20 && code != '\n') || within(0x7f, 0x9f) || code == 0xad ||
                         within(0x200b, 0x200f) || within(0x2028, 0x202e) ||
                         within(0x2060, 0x206f) || within(0xfe00, 0xfe0f) || code == 0xfeff ||
                         within(0x1f3fb, 0x1f3ff);  // the colour of an emoji's skin
  return invisible ? "" : character;
}

// "[RRGGBB]" begins a colour, "[-]" returns to the one before; anything else is text.
bool ReadMark(std::string_view& text, Color base, std::vector<Color>& colors) {
  if (text.starts_with("[-]")) {
    if (colors.size() > 1) colors.pop_back();
    text.remove_prefix(3);
    return true;
  }
  uint32_t rgb = 0;
  if (text.size() < 8 || text[0] != '[' || text[7] != ']') return false;
  const auto [end, error] = std::from_chars(text.data() + 1, text.data() + 7, rgb, 16);
  if (error != std::errc() || end != text.data() + 7 || text[1] == '-') return false;
  // Texts ask for red, green, yellow and the whispers' magenta in pure colours, which glare on
  // steel, or in a dark red that nobody can read there. They get the game's own shades instead.
  static constexpr uint32_t kReadableColors[][2] = {{0xff0000, 0xff806a},
                                                    {0xc80000, 0xff806a},
                                                    {0x00ff00, 0x7dd99c},
                                                    {0xffff00, 0xffc468},
                                                    {0xff00c8, 0xbda7f5}};
  for (const auto& [said, shown] : kReadableColors)
    if (rgb == said) rgb = shown;
  colors.push_back({uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb), base.a});
  text.remove_prefix(8);
  return true;
}

Marked ReadMarks(std::string_view text, const TextLook& look) {
  Marked out{"", {{0, look.color}}};
  std::vector<Color> colors{look.color};
  while (!text.empty()) {
    if (look.markup && ReadMark(text, look.color, colors))
      out.colors.emplace_back(out.text.size(), colors.back());
    else
      out.text += NextCharacter(text);
  }
  return out;
}

size_t BytesOf(std::string_view text, int characters) {
  size_t at = 0;
  while (at < text.size() && characters-- > 0) do
      at++;
    while (at < text.size() && (static_cast<unsigned char>(text[at]) & 0xc0) == 0x80);
  return at;
}

// Whether all characters come before U+0300, so that none joins another.
bool IsSimple(std::string_view text) {
  return std::ranges::all_of(text, [](char c) { return static_cast<unsigned char>(c) < 0xcc; });
}

struct Piece {  // a part of a text that is written in one face and one script
  std::string text;
  int face;
  GUnicodeScript script;
};

// Letters from Hebrew to Khmer join or move by the rules of their script. The others need none, and
// with those of Latin, a stranger's accents could pile up over the lines above.
GUnicodeScript ScriptOf(uint32_t letter) {
  const bool has_rules = letter >= 0x590 && letter < 0x1e00;
  return has_rules ? g_unichar_get_script(letter) : G_UNICODE_SCRIPT_UNKNOWN;
}

std::vector<Piece> Pieces(std::string_view text) {
  std::vector<Piece> pieces;
  while (!text.empty()) {
    const std::string_view character = text.substr(0, BytesOf(text, 1));
    const uint32_t code = g_utf8_get_char(character.data());
    const int face = FaceFor(code);
    const GUnicodeScript script = ScriptOf(code);
    const bool shared = script == G_UNICODE_SCRIPT_COMMON || script == G_UNICODE_SCRIPT_INHERITED;
    if (pieces.empty() || pieces.back().face != face || (pieces.back().script != script && !shared))
      pieces.push_back({"", face, script});
    pieces.back().text += character;
    text.remove_prefix(character.size());
  }
  return pieces;
}

// Returns the font of a piece, which then keeps to the rules of its script.
const Font& FontFor(const Piece& piece, bool bold, int eighths) {
  const Font& font = FontOf(bold, eighths, piece.face);
  if (!font.type) return font;
  const uint32_t code = g_unicode_script_to_iso15924(piece.script);
  const char name[] = {char(code >> 24), char(code >> 16), char(code >> 8), char(code), 0};
  TTF_SetFontScriptName(font.type.get(), name);
  return font;
}

struct Fit {
  size_t bytes = 0;
  int width = 0;  // pixels at kMeasureSize
};

// How much of a line fits into a width.
Fit Measure(std::string_view line, bool bold, int widest) {
  Fit fit;
  // The library shapes all it is given, so it gets no more than a line of the thinnest letters.
  line = line.substr(0, BytesOf(line, widest / (kMeasureSize / 10) + 2));
  for (const Piece& piece : Pieces(line)) {
    const std::string& text = piece.text;
    const Font& font = FontFor(piece, bold, kMeasureSize * 8);
    if (!font.type) return {line.size(), 0};
    if (fit.width >= widest) break;
    int width = 0, count = 0;
    TTF_MeasureUTF8(font.type.get(), text.c_str(), widest - fit.width, &width, &count);
    const size_t bytes = BytesOf(text, count);
    fit = {fit.bytes + bytes, fit.width + width};
    if (bytes < text.size()) break;
  }
  return fit;
}

int Measured(float units, const TextLook& look) {
  return int(std::min(units / look.size, 1e6f) * kMeasureSize) + 1;
}

// Chinese and Japanese are written without spaces, and break between any two letters.
bool BreaksAnywhere(std::string_view from) {
  const uint32_t code = g_utf8_get_char(from.data());
  return code >= 0x3040 && code <= 0x9fff;
}

struct Range : TextLine {
  int width;  // pixels at kMeasureSize
};

std::vector<Range> Break(const std::string& text, const TextLook& look) {
  const float wrap = look.wrap > 0 ? std::min(look.wrap, kWidest) : kWidest;
  const int widest = Measured(wrap, look);
  std::vector<Range> lines;
  size_t at = 0;
  while (true) {
    const size_t stop = std::min(text.find('\n', at), text.size());
    const std::string_view rest = std::string_view(text).substr(at, stop - at);
    auto [fits, width] = Measure(rest, look.bold, widest);
    if (fits < rest.size()) {
      fits = std::max(fits, BytesOf(rest, 1));
      const size_t space = rest.rfind(' ', fits);
      const bool in_word = fits < rest.size() && !BreaksAnywhere(rest.substr(fits));
      if (in_word && space != std::string::npos && space > 0) fits = space;
      width = Measure(rest.substr(0, fits), look.bold, widest + 2 * kMeasureSize).width;
    }
    lines.push_back({{at, at + fits}, width});
    at += fits;
    if (at == stop && stop == text.size()) return lines;
    if (at == stop)
      at++;
    else
      at = std::min(text.find_first_not_of(' ', at), stop);
  }
}

// Shortens a line so that it fits together with the dots after it.
Range Shortened(std::string_view text, const Range& line, const TextLook& look) {
  const int dots = Measure(kEllipsis, look.bold, 2 * kMeasureSize).width;
  const Fit fit = Measure(text.substr(line.begin, line.end - line.begin), look.bold,
                          std::max(0, Measured(look.cut, look) - dots));
  return {{line.begin, line.begin + fit.bytes}, fit.width + dots};
}

std::vector<Run> Runs(const Marked& marked, const Range& line) {
  std::vector<Run> runs;
  for (size_t i = 0; i < marked.colors.size(); i++) {
    const size_t next = i + 1 < marked.colors.size() ? marked.colors[i + 1].first : line.end;
    const size_t begin = std::max(line.begin, marked.colors[i].first),
                 end = std::min(line.end, next);
    if (begin < end)
      runs.push_back({marked.text.substr(begin, end - begin), marked.colors[i].second});
  }
  return runs;
}

struct Key {
  std::string text;
  TextLook look;
  bool operator==(const Key&) const = default;
};
struct Hash {
  size_t operator()(const Key& key) const {
    const auto& l = key.look;
    const size_t rest = std::hash<float>()(l.size * 1000 + l.wrap) ^
                        size_t(l.color.r << 24 | l.color.g << 16 | l.color.b << 8 | l.color.a);
    return std::hash<std::string>()(key.text) * 31 + rest;
  }
};

std::unordered_map<Key, TextBlock, Hash>& Texts() {
  static std::unordered_map<Key, TextBlock, Hash> texts;
  return texts;
}

}  // namespace

// Drops texts that the last frame didn't use: a countdown makes a new one every second.
void TidyTexts() {
  static size_t most = kKeptTexts;
  if (Texts().size() < most) return;
  const uint64_t now = TheScreen().pictures;
  std::erase_if(Texts(), [&](const auto& entry) { return entry.second.used + 1 < now; });
  most = std::max(kKeptTexts, Texts().size() * 2);
}

TextBlock& Typeset(std::string_view text, const TextLook& look) {
  TextLook key = look;
  key.align = Align::kLeft;  // a text is typeset once for all alignments
  auto [found, fresh] = Texts().try_emplace({std::string(text), key});
  TextBlock& set = found->second;
  set.used = TheScreen().pictures;
  if (!fresh || look.size <= 0) return set;
  // The game's own font has letters with accents, but no accents that come after their letter.
  std::unique_ptr<char, decltype(&g_free)> composed(nullptr, g_free);
  if (!IsSimple(text))
    composed.reset(g_utf8_normalize(text.data(), gssize(text.size()), G_NORMALIZE_DEFAULT_COMPOSE));
  const Marked marked = ReadMarks(composed ? composed.get() : text, look);
  for (Range range : Break(marked.text, look)) {
    const bool cut = look.cut > 0 && range.width > Measured(look.cut, look);
    if (cut) range = Shortened(marked.text, range, look);
    auto runs = Runs(marked, range);
    if (cut) runs.push_back({kEllipsis, runs.empty() ? look.color : runs.back().color});
    set.lines.push_back(runs.empty() ? nullptr : std::make_unique<Line>(std::move(runs), look));
    set.size.x = std::max(set.size.x, float(range.width) / kMeasureSize * look.size);
    if (cut) break;
  }
  if (!marked.text.empty()) set.size.y = float(set.lines.size()) * look.size * kLineHeight;
  return set;
}

void ForgetTexts() { Texts().clear(); }

Vec TextSize(std::string_view text, const TextLook& look) { return Typeset(text, look).size; }

TextLook FitInto(std::string_view text, TextLook look, float width) {
  // Sizes change in steps, because each size is a font to open.
  constexpr float kSlack = .6f, kSmallest = .84f, kStep = .5f;
  constexpr float kReadable = 7;
  const float wanted = TextSize(text, look).x;
  if (width <= 0 || wanted <= width + kSlack) return look;
  const float smallest =
      std::min(look.size, std::max(kReadable, std::ceil(look.size * kSmallest / kStep) * kStep));
  const float fitting = std::floor(look.size * (width + kSlack) / wanted / kStep) * kStep;
  if (fitting < smallest)
    look.cut = width;  // cut, but as large as the lines around it
  else
    look.size = fitting;
  return look;
}

std::vector<TextLine> TextLines(std::string_view text, const TextLook& look) {
  // The lines are kept, because fields ask for them in every frame.
  static std::unordered_map<Key, std::vector<Range>, Hash> broken;
  if (broken.size() > kMaxFieldTexts) broken.clear();
  const auto [found, fresh] = broken.try_emplace({std::string(text), look});
  if (fresh) found->second = Break(found->first.text, look);
  return {found->second.begin(), found->second.end()};
}

// How far a vowel sign or an accent rises above its font's letters. The picture of such a piece is
// higher by as much, and its first row isn't empty. A tail below the line is counted too, which
// lifts a few Tamil words by some pixels.
static int Rise(const SDL_Surface& piece, const Font& font) {
  const uint32_t* const top = Row(piece, 0);
  const bool rises = std::any_of(top, top + piece.w, [](uint32_t pixel) { return pixel != 0; });
  return rises ? piece.h - TTF_FontHeight(font.type.get()) : 0;
}

// Writes a line. All fonts in it stand on the baseline of the game's own.
static Surface Write(bool bold, int eighths, const std::vector<Run>& runs) {
  struct Part {
    Surface picture;
    int left, below;  // its distance from the line's left end and top
  };
  const int ascent = FontOf(bold, eighths).ascent;
  std::vector<Part> parts;
  int width = 0, height = 0;
  float at = 0;  // where the next part begins: a word's picture may reach beyond its end
  for (const Run& run : runs)
    for (const Piece& piece : Pieces(run.text)) {
      const Font& font = FontFor(piece, bold, eighths);
      if (!font.type) return nullptr;
      const SDL_Color color{run.color.r, run.color.g, run.color.b, run.color.a};
      Surface part =
          Premultiplied(TTF_RenderUTF8_Blended(font.type.get(), piece.text.c_str(), color));
      if (!part) continue;  // the part has only letters without width
      const int left = int(std::lround(at)), lower = ascent - font.ascent;
      const int below = lower > 0 ? std::max(0, lower - Rise(*part, font)) : lower;
      width = std::max(width, left + part->w);
      height = std::max(height, part->h + below);
      parts.push_back({std::move(part), left, below});
      constexpr int kAnyWidth = 1'000'000;
      at += float(Measure(piece.text, bold, kAnyWidth).width * eighths) / (8 * kMeasureSize);
    }
  if (parts.empty()) return nullptr;
  if (parts.size() == 1 && parts[0].below == 0) return std::move(parts[0].picture);
  Surface line = NewSurface(width, height);
  for (const auto& [picture, left, below] : parts)
    if (line) BlendOver(*line, *picture, left, below);
  return line;
}

static Surface WithShadow(const SDL_Surface& line, uint8_t shade) {
  const int below = std::max(1, int(std::lround(TheScreen().scale * .45f)));
  Surface both = NewSurface(line.w, line.h + below);
  for (int y = 0; both && y < line.h; y++)
    for (int x = 0; x < line.w; x++)
      Row(*both, y + below)[x] = Share(kShadow, (Row(line, y)[x] >> 24) * shade / 255);
  if (both) BlendOver(*both, line, 0, 0);
  return both;
}

void Line::Make(const Look& look) {
  Surface line = Write(look_.bold, look.w, runs_);
  const Font& font = FontOf(look_.bold, look.w);
  if (line && look_.shade) line = WithShadow(*line, look_.shade);
  Keep({.look = look, .level = float(font.ascent) - float(font.capitals) / 2}, std::move(line));
}

Surface WriteInto(const std::string& text, int width, int height) {
  const TextLook look{.size = 1, .markup = false};
  const TextBlock& block = Typeset(text, look);
  if (text.empty() || width <= 0 || height <= 0) return nullptr;
  const float size = std::min(float(height) * .8f, float(width) / block.size.x);
  return Write(true, int(size * 8), {{text, look.color}});
}

}  // namespace engine
