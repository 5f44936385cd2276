#include "city/windows/lack_build_queue_win.h"

#include "city/building_cost.h"
#include "city/building_manager.h"
#include "config/tables/city_tables.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "shell/parts/buttons.h"
#include "shell/windows/notices.h"

void LackBuildQueueWin::InitialData(uint32_t excel_id, uint32_t level, uint32_t auto_id) {
  now_excel_id = excel_id;
  now_auto_id = auto_id;
  const uint32_t next_queue = CommonData::player_online_info.AddBuildNum + 1;
  const uint32_t price = PelmCmn::GetBuildingQueuePrice(next_queue);  // 0: no more for sale
  pop_text->SetText(PelmCmn::GetWarnErrTipFromMB(price != 0 ? MB_TEXT::BUILDING_QUEUE_FULL
                                                            : MB_TEXT::BUILDING_QUEUE_MAX));
  EnableButton(*buy_btn, price != 0, "button2");
  buy_queue_price->SetText(std::to_string(price));
  instant_build_price->SetText(std::to_string(NextLevel(excel_id, level).DiamondPrice));
}

void LackBuildQueueWin::Refresh() {
  if (BuildingManager::BuildingTeMap.size() >= CommonData::player_online_info.TotalBuildNum) return;
  DismissPanel();
  PelmCmn::ShowPromptWindow(false, "A crew is free now. Please give your order again.");
}

void LackBuildQueueWin::BuyBuildQueue() {
  BuildingManager::instance().SureBuyBuildQueue();
  DismissPanel();
}

void LackBuildQueueWin::InstantBuild() {
  BuildingManager::instance().ReqInstantBuild(now_excel_id, now_auto_id);
  DismissPanel();
}
