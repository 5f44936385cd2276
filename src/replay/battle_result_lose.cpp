#include "replay/battle_result_lose.h"

#include "city/building_manager.h"
#include "city/research/university_win.h"
#include "config/text_format.h"
#include "player/skills/char_info_win.h"

void BattleResultLose::ShowLosses(const CombatData& battle) {
  uint64_t dead = 0, wounded = 0;
  for (const CombatLogArmyUnit& unit :
       battle.AttackArmyArray.value_or(std::vector<CombatLogArmyUnit>())) {
    dead += unit.nDeadNum9;
    wounded += unit.nHurtNum8;
  }
  losses_label->SetText(
      FormatText("Troops lost: {0} ({1} dead, {2} wounded)", dead + wounded, dead, wounded));
}

void BattleResultLose::EnhanceTrain() { BuildingManager::instance().OpenTrainWin(); }

void BattleResultLose::EnhanceTech() { UniversityWin::OpenAtTechnologies(); }

void BattleResultLose::EnhanceSkill() {
  CharInfoWin::show_skill_panel = true;
  CharInfoWin::OpenWindow();
}

void BattleResultLose::EnhanceEquip() { BuildingManager::instance().OpenAircraftCarrierWin(); }

void BattleResultLose::EnhanceCom() { CharInfoWin::OpenWindow(); }
