#include "army/training_item.h"

#include "army/mech_manager.h"
#include "army/soldier_manager.h"
#include "city/speed_up/work_row.h"
#include "config/tables/army_tables.h"
#include "config/tips.h"
#include "protocol/enums.h"
#include "shell/parts/buttons.h"

void TrainingItem::InitialTrainData(const Running<ArmyTrainingUnit>& train_unit) {
  ShowTroops(train_unit.nExcelID5, train_unit.nLevel6, train_unit.nNum7);
  ShowTime(train_unit.end, train_unit.nTotalTime4, train_unit.nEventID1, te_type_train_army);
  OfferStop(
      *cancel_btn, MB_TEXT::SURE_CANCEL_WORK, Runs(train_unit.nEventID1, te_type_train_army),
      [event = train_unit.nEventID1] { SoldierManager::instance().CancelTrainSoldier(event); });
}

void TrainingItem::InitialWaitTrainData(const ArmyWaitUnit& wait_unit) {
  ShowTroops(wait_unit.nExcelID3, wait_unit.nLevel4, wait_unit.nNum5);
  train_time_slider->Set(0);
  train_time_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::WAITING));
  EnableButton(*speed_up_btn, false);
  OfferStop(
      *cancel_btn, MB_TEXT::SURE_CANCEL_WAIT_WORK,
      [id = wait_unit.nID1] {
        return std::ranges::count(SoldierManager::instance().WaitTrainList, id,
                                  &ArmyWaitUnit::nID1) != 0;
      },
      [id = wait_unit.nID1, slot = wait_unit.nAutoID6] {
        SoldierManager::instance().CancelWaitTrainSoldier(slot, id);
      });
}

void TrainingItem::InitialMechData(const Running<TEHatchArmyUnit>& train_unit) {
  ShowTroops(train_unit.nExcelID2, train_unit.nLevel3, train_unit.nNum4);
  ShowTime(train_unit.end, train_unit.nTotalTime6, train_unit.nEventID1, te_type_mech);
  OfferStop(*cancel_btn, MB_TEXT::SURE_CANCEL_WORK, Runs(train_unit.nEventID1, te_type_mech),
            [event = train_unit.nEventID1] { MechManager::instance().CancelTrainMech(event); });
}

void TrainingItem::ShowTroops(uint32_t type, uint32_t level, uint32_t num) {
  soldier_icon->Show(type, level);
  soldier_name->SetText(PelmCmn::GetSoldierInfoFromMb(type, level).Name);
  const uint32_t owned = SoldierManager::instance().GetMySoldierInfo(type, level).nNum3;
  have_num_label->SetText(PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER, owned));
  train_num_label->SetText(PelmCmn::FormatTip(MB_TEXT::TRAIN_NUMBER, num));
}

void TrainingItem::ShowTime(int64_t end_time, uint32_t total_time, uint64_t event_id,
                            uint32_t event_type) {
  CountWorkDown(*this, *train_time_slider, *train_time_label, end_time, total_time);
  EnableButton(*speed_up_btn, true, "button2");
  OfferSpeedUp(*speed_up_btn, end_time, total_time, event_id, event_type);
}
