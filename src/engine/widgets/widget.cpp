#include "engine/widgets/widget.h"

#include <charconv>
#include <map>
#include <string>

#include "engine/platform/log.h"

namespace engine {

std::optional<Color> FindColor(std::string_view name) {
  static const std::map<std::string_view, Color> named{
      {"cream", {246, 234, 208}}, {"pale", {169, 188, 214}},  {"brass", {255, 207, 120}},
      {"dark", {36, 26, 12}},     {"amber", {255, 196, 104}}, {"green", {125, 217, 156}},
      {"red", {255, 128, 106}},   {"cyan", {143, 228, 251}},  {"off", {122, 138, 163}},
      {"white", {255, 255, 255}}};
  if (auto i = named.find(name); i != named.end()) return i->second;
  uint32_t rgb = 0;
  auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), rgb, 16);
  if (error == std::errc() && end == name.data() + name.size() && name.size() == 6)
    return Color{uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb)};
  return std::nullopt;
}

Color NamedColor(std::string_view name) {
  const auto color = FindColor(name);
  if (!color) Log("no colour is called " + std::string(name));
  return color.value_or(Color{});
}

Box Widget::FingerSizedBox() const {
  constexpr float kFinger = 24;
  const Vec size = object().size();
  return {{}, {std::max(size.x, kFinger), std::max(size.y, kFinger)}};
}

}  // namespace engine
