#include "engine/draw/fonts.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <utility>

#include "engine/platform/files.h"
#include "engine/platform/log.h"
#include "engine/platform/resources.h"

namespace engine {
namespace fs = std::filesystem;

static constexpr size_t kMaxOpenFonts = 64;
// Each has letters that the game's own font and those before it lack.
static constexpr std::array kFallbacks{
    "DroidSansFallbackFull", "DejaVuSans", "D2Coding", "FreeSans", "FreeSerif",
    "Symbola_hint",          "NotoSansCJK"};
static constexpr int kFaces = 1 + kFallbacks.size();

// tools/build unpacks the game's fonts next to the program's folder, and doesn't install them.
static std::vector<std::string> FontFolders() {
  const char* home = std::getenv("HOME");
  const std::string own = home ? home : "";
  return {ProgramFolder() / "../packages/usr/share/fonts/truetype", "/usr/share/fonts",
          "/usr/local/share/fonts", own + "/.local/share/fonts", own + "/.fonts"};
}

std::string FindFont(bool bold, const std::vector<std::string>& families,
                     const std::vector<std::string>& folders) {
  std::string best;
  size_t best_rank = SIZE_MAX;
  for (const auto& folder : folders) {
    std::error_code error;
    constexpr auto kSkipForbidden = fs::directory_options::skip_permission_denied;
    for (fs::recursive_directory_iterator i(folder, kSkipForbidden, error), end; !error && i != end;
         i.increment(error)) {
      const std::string kind = i->path().extension(), name = i->path().stem();
      if (kind != ".ttf" && kind != ".otf" && kind != ".ttc") continue;
      const std::string family = name.substr(0, name.find('-')), style = name.substr(family.size());
      const bool other_style = bold ? style != "-Bold" : !style.empty() && style != "-Regular";
      const auto place = size_t(std::ranges::find(families, family) - families.begin());
      const size_t rank = place * 2 + other_style;
      if (rank < best_rank) best = i->path(), best_rank = rank;
      if (rank == 0) return best;
    }
  }
  return best;
}

static void LogOnce(const std::string& line) {  // not again for each weight and size
  static bool told = false;
  if (!std::exchange(told, true)) Log(line);
}

static std::string ReadFont(bool bold) {
  const std::string file =
      FindFont(bold, {"Play", "DejaVuSans", "NotoSans", "LiberationSans", "Ubuntu"}, FontFolders());
  std::string font = ReadFile(file).value_or("");
  if (font.empty())
    LogOnce("no text can be shown: this computer has no fonts; install fonts-play");
  else if (!fs::path(file).stem().string().starts_with("Play-"))
    LogOnce("the font Play is missing, so " + file + " is used instead; install fonts-play");
  return font;
}

static std::string ReadFallback(const std::string& family) {
  const std::string file = FindFont(false, {family}, FontFolders());
  return fs::path(file).stem().string().starts_with(family) ? ReadFile(file).value_or("") : "";
}

// Returns a font's whole file, which is read when first needed. It is kept in memory because the
// library goes back to the file for every letter.
static const std::string& FontFile(bool bold, int face) {
  static const bool ready = TTF_Init() == 0;
  static std::map<int, std::string> files;
  const auto [file, fresh] = files.try_emplace(face > 0 ? face + 1 : bold);
  if (fresh && ready)
    file->second = face > 0 ? ReadFallback(kFallbacks[size_t(face - 1)]) : ReadFont(bold);
  return file->second;
}

const Font& FontOf(bool bold, int eighths, int face) {
  const std::string& bytes = FontFile(bold, face);
  static std::map<int, Font> open;
  eighths = std::max(eighths, 8);
  auto [found, fresh] = open.try_emplace((eighths * kFaces + face) * 2 + (bold && face == 0));
  if (!fresh || bytes.empty()) return found->second;
  if (open.size() > kMaxOpenFonts) {
    open.clear();
    return FontOf(bold, eighths, face);
  }
  Font& font = found->second;
  // 9 points at 8 dots per inch are 1 pixel, so each dot per inch is an eighth of a pixel.
  const auto dots = static_cast<unsigned>(eighths);
  SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
  font.type.reset(TTF_OpenFontDPIRW(file, 1, 9, dots, dots));
  if (!font.type) {
    LogOnce(std::string("the font cannot be used: ") + TTF_GetError() + "; install fonts-play");
    return font;
  }
  TTF_SetFontHinting(font.type.get(), TTF_HINTING_LIGHT_SUBPIXEL);
  font.ascent = TTF_FontAscent(font.type.get());
  int left, right, low, advance;
  TTF_GlyphMetrics(font.type.get(), 'H', &left, &right, &low, &font.capitals, &advance);
  return font;
}

int FaceFor(uint32_t letter) {
  constexpr int kAnySize = 800;
  if (letter < 0x80) return 0;
  int last = 0;
  for (int face = 0; face < kFaces; face++) {
    const Font& font = FontOf(true, kAnySize, face);
    if (!font.type) continue;
    if (TTF_GlyphIsProvided32(font.type.get(), letter)) return face;
    last = face;
  }
  return last;  // a box, where the game's own font would leave a gap
}

}  // namespace engine
