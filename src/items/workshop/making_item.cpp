#include "items/workshop/making_item.h"

#include "city/speed_up/work_row.h"
#include "config/tips.h"
#include "protocol/enums.h"
#include "shell/format/icons.h"

ItemInfo EquipProduct(uint32_t excel_id) {
  const EquipDescInfo& equip = PelmCmn::GetEquipDesc(excel_id);
  return {.Name = equip.Name, .IconName = equip.IconName};
}

ItemInfo GemProduct() {
  return {.Name = PelmCmn::GetWarnErrTipFromMB(MB_TEXT::DIAMOND),
          .IconName = PelmCmn::GetDiamondIconName(),
          .ItemDesc = PelmCmn::GetWarnErrTipFromMB(MB_TEXT::GEM_COMBINE_DESC)};
}

void MakingItem::InitialEquipData(const WorkshopOrder& order) {
  ShowProduct(EquipProduct(order.excel_id), order.num);
  Countdown(order);
  ShowSpeedUp(order, te_type_make_equipment);
  OfferStop(*cancel_btn, MB_TEXT::SURE_CANCEL_WORK, Runs(order.event, te_type_make_equipment),
            [event = order.event] { WorkshopManager::instance().CancelMakeEquip(event); });
}

void MakingItem::InitialGemData(const WorkshopOrder& order) {
  ShowProduct(GemProduct(), order.num);
  Countdown(order);
  ShowSpeedUp(order, te_type_make_diamond);
  OfferStop(*cancel_btn, MB_TEXT::SURE_CANCEL_MAKE_GEM, Runs(order.event, te_type_make_diamond),
            [event = order.event] { WorkshopManager::instance().CancelMakeGem(event); });
}

void MakingItem::InitialMakeData(const WorkshopOrder& order) {
  ShowProduct(PelmCmn::GetItemInfo(order.excel_id), order.num);
  Countdown(order);
  OfferStop(
      *cancel_btn, MB_TEXT::SURE_CANCEL_WORK,
      [event = order.event] { return WorkshopManager::instance().MakingPropsMap.contains(event); },
      [event = order.event] { WorkshopManager::instance().CancelMakeProps(event); });
}

void MakingItem::InitialWaitMakeData(const MakeItemWaitQueueUnit& wait) {
  ShowProduct(PelmCmn::GetItemInfo(wait.nExcelID2), wait.nNum3);
  make_time_slider->Set(0);
  make_time_label->SetText(PelmCmn::FormatTip(MB_TEXT::WAITING));
  OfferStop(
      *cancel_btn, MB_TEXT::SURE_CANCEL_WAIT_WORK,
      [id = wait.nQueueID1] { return WorkshopManager::instance().MakingWaitPropsMap.contains(id); },
      [id = wait.nQueueID1] { WorkshopManager::instance().CancelWaitMakeProps(id); });
}

void MakingItem::ShowProduct(const ItemInfo& product, uint32_t num) {
  props_icon->SetArt(product.IconName);
  props_name->SetText(product.Name);
  make_num_label->SetText(std::to_string(num));
}

void MakingItem::Countdown(const WorkshopOrder& order) {
  CountWorkDown(*this, *make_time_slider, *make_time_label, order.end, order.total);
}

void MakingItem::ShowSpeedUp(const WorkshopOrder& order, uint32_t event_type) {
  speedup_btn->object().Show();
  OfferSpeedUp(*speedup_btn, order.end, order.total, order.event, event_type);
}
