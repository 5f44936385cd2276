#include "modes/campaign/vp_battle_log_win.h"

#include "config/text_format.h"
#include "modes/campaign/vp_manager.h"
#include "quests/guide/newbie_quest_manager.h"
#include "replay/battle_manager.h"
#include "shell/scene/sound_manager.h"

namespace {

Sprite& StarIn(Object& star_obj, uint32_t number) {
  return *star_obj.Child<Sprite>(FormatText("Star{0}", number));
}

const char* BigStar(bool earned) { return earned ? "bigstar_active" : "bigstar_black"; }

}  // namespace

VPBattleLogWin& VPBattleLogWin::OpenWindow() {
  auto& window = ::OpenWindow<VPBattleLogWin>();
  NewbieQuestManager::GuideCloseLogWin();
  return window;
}

void VPBattleLogWin::InitialByCombatData(const CombatData& combat_data, uint32_t star) {
  now_combat_data = combat_data;
  result_icon->SetArt("win_icon");
  Stop("StarShow");
  Run("StarShow", StarShow(star));
  loot->ShowReward(now_combat_data.LootArray.value_or(std::vector<LootUnit>()), true);
  losses->ShowLossDetail(now_combat_data);
}

Routine VPBattleLogWin::StarShow(uint32_t star_num) {
  for (uint32_t i = 1; i <= VPManager::STAR_MAX; ++i) StarIn(*star_obj, i).SetArt("transparent");
  for (uint32_t i = 1; i <= VPManager::STAR_MAX; ++i) {
    StarIn(*star_obj, i).SetArt(BigStar(i <= star_num));
    StarAnimPlay(StarIn(*star_obj, i).object());
    co_await Wait(.25);
  }
}

void VPBattleLogWin::StarAnimPlay(Object& star) {
  star.SetSize({105, 99});
  engine::BeginScale(star, {35, 33}, .2f, engine::Ease::kLinear);
  SoundManager::PlayStarMusic();
}

void VPBattleLogWin::WatchBattle() { BattleManager::LaunchNormalBattleWin(now_combat_data); }

void VPBattleLogWin::DismissPanel() {
  Window::DismissPanel();
  NewbieQuestManager::GuideCloseVPWin();
}

void VPBattleResultWin::InitialByCombatData(const CombatData& combat_data, uint32_t star) {
  for (uint32_t i = 1; i <= VPManager::STAR_MAX; ++i)
    StarIn(*star_obj, i).SetArt(BigStar(i <= star));
  BattleResultWin::InitialByCombatData(combat_data);
}
