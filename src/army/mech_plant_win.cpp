#include "army/mech_plant_win.h"

#include "army/mech_manager.h"
#include "city/building_manager.h"
#include "config/tables/server_tables.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "shell/parts/rows.h"

void MechPlantWin::ListTroops() {
  const int64_t highest = PelmCmn::GetServerControl(GAME_FEATURE::MECHPLANT).Value;
  soldier_grid->Clear();
  int number = -1;
  for (const MechMBInfo& mech : CommonMB::tables.MechMBInfo_List) {
    ++number;
    if (mech.Level > highest) continue;
    const bool locked = mech.MechPlantLevel > int64_t{BuildingManager::MechPlantLevel};
    soldier_grid->Row<SoldierClass>(FormatText("item{0:D2}", number))
        .InitialData(
            mech.ExcelID, mech.Level,
            locked ? PelmCmn::FormatTip(MB_TEXT::UNLOCK_MECH_NEED_PLANT, mech.MechPlantLevel) : "");
  }
}

void MechPlantWin::ListOrders() {
  FillRows<TrainingItem>(*training_grid, MechManager::instance().TrainList,
                         [](TrainingItem& row, const auto& order) { row.InitialMechData(order); });
}

bool MechPlantWin::ShowRunningOrder(TrainingItem& row) {
  const auto& orders = MechManager::instance().TrainList;
  if (!orders.empty()) row.InitialMechData(orders.front());
  return !orders.empty();
}
