// What is on the screen, in the order in which it is drawn; touches look at the same list.
#include <algorithm>

#include "engine/draw/painter.h"
#include "engine/platform/input.h"
#include "engine/scene/desktop.h"
#include "engine/scene/inside.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

// A view moved this far away keeps running unseen; nothing in it reaches back to the screen.
constexpr float kAway = 100'000;

ShownList shown;
uint64_t lists_made = 0;
const Object* lit_object = nullptr;  // the highlighted object, while a list is being made
bool list_is_old = true, picture_is_old = true;

struct From {  // what an object inherits from those above it
  Placement space{};
  float depth = 0, alpha = 1;
  int clip = -1;
  bool lit = false;
};

int AddClip(const Object& object, const Placement& at, int outer) {
  const Vec half = object.size() / 2;
  const Vec a = at.Of(half), b = at.Of(half * -1);
  Vec low{std::min(a.x, b.x), std::min(a.y, b.y)}, high{std::max(a.x, b.x), std::max(a.y, b.y)};
  if (outer >= 0) {
    const Box& o = shown.clips[static_cast<size_t>(outer)];
    low = {std::max(low.x, o.left()), std::max(low.y, o.bottom())};
    high = {std::max(low.x, std::min(high.x, o.right())),
            std::max(low.y, std::min(high.y, o.top()))};
  }
  shown.clips.push_back(Box::Between(low, high));
  return static_cast<int>(shown.clips.size()) - 1;
}

void Collect(Object& object, const From& from) {
  const Placement own = object.InParent();
  if (!object.shown() || own.scale.x == 0 || own.scale.y == 0) return;
  From here{from.space.Of(own), from.depth + object.depth(), from.alpha * object.alpha(), from.clip,
            from.lit || &object == lit_object};
  if (std::abs(here.space.at.x) > kAway || std::abs(here.space.at.y) > kAway) return;
  if (!object.parts().empty()) {
    Color tint = object.tint();
    tint.a = static_cast<uint8_t>(std::lround(static_cast<float>(tint.a) * here.alpha));
    shown.objects.push_back({&object, here.space, here.depth, here.clip, tint, here.lit});
  }
  if (object.children().empty()) return;
  if (object.clips) here.clip = AddClip(object, here.space, here.clip);
  if (object.camera()) here.space = here.space.Of(object.camera()->View());
  for (auto& child : object.children()) Collect(*child, here);
}

}  // namespace

const ShownList& ShownObjects() {
  LayOut();
  if (!std::exchange(list_is_old, false)) return shown;
  lists_made++;
  lit_object = HighlightedObject();
  shown.objects.clear();
  shown.clips.clear();
  Collect(Root(), {});
  const auto behind = [](const Shown& a, const Shown& b) { return a.depth > b.depth; };
  if (!std::ranges::is_sorted(shown.objects, behind))
    std::ranges::stable_sort(shown.objects, behind);
  return shown;
}

std::optional<uint64_t> ShownVersion() {
  return list_is_old ? std::nullopt : std::optional(lists_made);
}

void NeedsDrawing() { list_is_old = picture_is_old = true; }

void DrawShown(Painter& painter) {
  const ShownList& list = ShownObjects();
  for (const Shown& s : list.objects) {
    if (s.tint.a == 0) continue;
    painter.Enter(s.on_screen, s.clip < 0 ? nullptr : &list.clips[static_cast<size_t>(s.clip)],
                  s.tint);
    if (s.lit) painter.Light();
    for (auto& part : s.object->parts()) part->Draw(painter);
  }
}

void DrawIfChanged() {
  LayOut();
  if (!picture_is_old && !PicturesPending()) return;
  // Needed even if nothing will be seen: it drops old texts, and countdowns go on making new ones.
  Painter& painter = BeginPicture();
  if (IsMinimized()) return;
  picture_is_old = false;
  DrawShown(painter);
  ShowPicture();
}

}  // namespace engine
