#include "army/troop_icon.h"

#include <algorithm>

#include "army/mech_manager.h"
#include "shell/format/icons.h"

void TroopIcon::Show(uint32_t type, uint32_t level) {
  constexpr uint32_t kFirstMachine = 100, kMostStars = 5;
  const uint32_t steps =
      level < kFirstMachine ? level : (level - kFirstMachine) / MechManager::kLevelStep + 1;
  picture->SetArt(PelmCmn::GetIconFromSoldierID(type, level));
  stars->Clear();
  for (uint32_t star = 0; star < std::min(steps, kMostStars); ++star) stars->AddRow();
}
