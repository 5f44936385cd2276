#include "shell/parts/stars.h"

#include <algorithm>

#include "config/text_format.h"
#include "shell/format/icons.h"

static void ShowStars(List& list, int32_t quality, float apart) {
  constexpr int32_t kMax = 120;  // wider than any screen, whatever the server claims
  quality = std::min(quality, kMax);
  list.Clear();
  list.object().arrangement.flow = engine::Flow::kFree;
  for (int32_t index = 0; 2 * index < quality; index++) {
    Object& star = list.AddRow(FormatText("item{0:D2}", index));
    star.SetPosition(Vec{apart * static_cast<float>(index), 0});
    if (auto* sprite = star.Below<Sprite>())
      sprite->SetArt(PelmCmn::GetStarIconName(2 * index + 1 < quality));
  }
}

void PelmCmn::ShowEquipStar(List& star_obj, int32_t quality) { ShowStars(star_obj, quality, 10); }
void PelmCmn::ShowCrystalStar(List& star_obj, int32_t quality) { ShowStars(star_obj, quality, 9); }
