#include "modes/caves/alliance_cave_npc_win.h"

#include "modes/caves/alliance_crystal_manager.h"
#include "modes/caves/cave_window.h"

void AllianceCaveNPCWin::InitialData(const std::vector<ArmyDeploy>& army_array) {
  cave_picture->SetArt(PictureOf(cave_info));
  production_label->SetText(YieldText(cave_info));
  position_obj->InitialData(army_array);
}

void AllianceCaveNPCWin::AttackCrystalCave() {
  AllianceCrystalManager::instance().ChooseAttackers(cave_info.nID1);
}
