#include "items/workshop/equip_material_help_win.h"

#include "city/building_manager.h"
#include "config/tables/server_tables.h"
#include "items/items_win.h"

void EquipMaterialHelpWin::Start() {
  chip9->Show(PelmCmn::GetServerControl(GAME_FEATURE::BURIEDTREASURE).Value >= 9);
}

void EquipMaterialHelpWin::OpenBTWin() { BuildingManager::instance().OpenWC(); }
void EquipMaterialHelpWin::OpenShopWin() { ItemsWin::ShowMaterialPanel(); }
void EquipMaterialHelpWin::OpenConquest() { BuildingManager::instance().OpenVP(); }
