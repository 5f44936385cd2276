#include "replay/battle_result_lose.h"

#include "city/building_manager.h"
#include "city/research/university_win.h"
#include "player/skills/char_info_win.h"

void BattleResultLose::EnhanceTrain() { BuildingManager::instance().OpenTrainWin(); }

void BattleResultLose::EnhanceTech() { UniversityWin::OpenAtTechnologies(); }

void BattleResultLose::EnhanceSkill() {
  CharInfoWin::show_skill_panel = true;
  CharInfoWin::OpenWindow();
}

void BattleResultLose::EnhanceEquip() { BuildingManager::instance().OpenAircraftCarrierWin(); }

void BattleResultLose::EnhanceCom() { CharInfoWin::OpenWindow(); }
