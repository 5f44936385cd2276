#include "army/train_panel.h"

#include "army/army_detail_info_win.h"
#include "army/barrack_win.h"
#include "army/mech_manager.h"
#include "army/soldier_manager.h"
#include "army/upgrade_win.h"
#include "city/building_manager.h"
#include "config/tables/server_tables.h"
#include "config/tips.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/parts/buttons.h"

void TrainPanel::RevealPanel(uint32_t type, uint32_t level) {
  now_type = type;
  now_level = level;
  troop_order->InitialData(GetPrice(), *train_btn);
  Refresh();
}

void TrainPanel::Refresh() {
  troop_order->Refresh(GetPrice());
  troop_card->InitialData(PelmCmn::GetSoldierInfoFromMb(now_type, now_level));
  ShowUpgradeBtn();
}

void TrainPanel::OpenSoldierDetailWin() {
  OpenWindow<ArmyDetailInfoWin>().InitialData({now_type, now_level, 0});
}

void TrainPanel::OfferUpgrade(const std::string& why_not) {
  EnableButton(*upgrade_btn, why_not.empty(), "button2");
  no_upgrade_label->SetText(why_not);
}

// ---- soldiers: upgraded one level at a time

void TrainSoldierPanel::ShowUpgradeBtn() {
  const SoldierMBInfo& next = PelmCmn::GetSoldierInfoFromMb(now_type, now_level + 1);
  const uint32_t cap = PelmCmn::GetServerControl(GAME_FEATURE::ARMY).Value;
  const bool top = next.ExcelID == 0 || (cap != 0 && now_level >= cap);
  OfferUpgrade(top ? "Highest level"
               : next.BarrackLevel > int64_t{BarrackWin::Level()}
                   ? PelmCmn::FormatTip(MB_TEXT::UNLOCK_SOLDIER_NEED_LEVEL, next.BarrackLevel)
                   : "");
}

void TrainSoldierPanel::TrainSoldier() {
  const uint32_t num = troop_order->Take(MB_TEXT::TRAIN_NUM_IS_NULL);
  if (num == 0) return;
  SoldierManager::instance().TrainSoldier(now_type, BarrackWin::AutoID, now_level, num);
  NewbieQuestManager::HideUIPromptArrow();
}

void TrainSoldierPanel::InstantTrainSoldier() {
  const uint32_t num = troop_order->Take(MB_TEXT::TRAIN_NUM_IS_NULL);
  if (num == 0) return;
  SoldierManager::instance().InstantTrainSoldier(now_type, BarrackWin::AutoID, now_level, num);
  NewbieQuestManager::HideUIPromptArrow();
}

void TrainSoldierPanel::UpgradeSoldier() {
  OpenWindow<UpgradeSoldierWin>().InitialData(now_type, now_level);
}

// ---- machines: upgraded five levels at a time

void TrainMechPanel::ShowUpgradeBtn() {
  const MechMBInfo& next = PelmCmn::GetMechInfo(now_type, now_level + MechManager::kLevelStep);
  const bool offered = now_level < PelmCmn::GetServerControl(GAME_FEATURE::MECHPLANT).Value;
  upgrade_btn->object().Show(offered);
  OfferUpgrade(!offered            ? ""
               : next.ExcelID == 0 ? "Highest level"
               : next.MechPlantLevel > int64_t{BuildingManager::MechPlantLevel}
                   ? PelmCmn::FormatTip(MB_TEXT::UNLOCK_MECH_NEED_PLANT, next.MechPlantLevel)
                   : "");
}

void TrainMechPanel::TrainSoldier() {
  const uint32_t num = troop_order->Take(MB_TEXT::TRAIN_NUM_IS_NULL);
  if (num != 0) MechManager::instance().TrainMech(now_type, now_level, num);
}

void TrainMechPanel::UpgradeMech() {
  OpenWindow<UpgradeMechWin>().InitialData(now_type, now_level);
}
