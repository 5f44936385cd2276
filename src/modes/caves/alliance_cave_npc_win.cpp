#include "modes/caves/alliance_cave_npc_win.h"

#include <algorithm>

#include "march/deploy/soldier_deploy_win.h"
#include "modes/caves/alliance_crystal_manager.h"
#include "modes/caves/cave_window.h"

void AllianceCaveNPCWin::InitialData(const std::vector<ArmyDeploy>& army_array) {
  cave_picture->SetArt(PictureOf(cave_info));
  production_label->SetText(YieldText(cave_info));
  position_obj->InitialData(army_array);
}

void AllianceCaveNPCWin::Refresh() {
  const auto& caves = AllianceCrystalManager::instance().CrystalCaveList;
  const auto cave = std::ranges::find(caves, cave_info.nID1, &GlobalMine::nID1);
  if (cave == caves.end() || cave->nGuildID3 == 0) return;
  SoldierDeployWin::CallOff(combat_type_global_mine);  // the player meant to fight the garrison
  DismissPanel();
}

void AllianceCaveNPCWin::AttackCrystalCave() {
  AllianceCrystalManager::instance().ChooseAttackers(cave_info.nID1);
}
