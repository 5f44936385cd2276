#include "city/speed_up/accelerate_win.h"

#include "city/speed_up/accelerate_manager.h"
#include "config/find.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "engine/platform/clock.h"
#include "items/items_manager.h"
#include "shell/format/format.h"
#include "shell/parts/buttons.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"

void AccelerateWin::InitialData(int64_t end_time, uint32_t total_time, uint64_t event_id,
                                uint32_t event_type) {
  now_end_time = end_time;
  now_total_time = total_time;
  now_event_id = event_id;
  now_event_type = event_type;
  // The button charges without asking, so it must show the price.
  const bool priced = PelmCmn::GetAcceleratePrice(1) > 0;
  EnableButton(*instant_btn, priced);
  instant_diamond_label->SetColor(priced ? "dark" : "off");
  ShowItems();
  StartCountdown(
      *this, end_time, [this](int32_t left) { ShowTime(left); }, [this] { InstantAccRst(); });
}

// The reply to a speed-up may have been lost with the connection, so check the work's end time.
void AccelerateWin::Refresh() {
  const auto end_of = Find(AccelerateManager::instance().owners, now_event_type).end;
  const int64_t end = end_of ? end_of(now_event_id) : now_end_time;
  if (end == 0) return InstantAccRst();
  if (end == now_end_time) return ShowItems();
  InitialData(end, now_total_time, now_event_id, now_event_type);
}

void AccelerateWin::ShowItems() {
  std::vector<ItemUnit> owned;
  std::vector<ItemInfo> sold;
  ItemsManager::instance().GetItemBySort(owned, sold);
  for (const ItemUnit& stack : owned) had_.insert(stack.nExcelID1);
  acc_grid->Clear();
  // An item that is used up keeps its row. Otherwise a player who keeps tapping "Use" would use a
  // larger item, or pay.
  for (const uint32_t id : had_)
    NextRow<AccItem>(*acc_grid).InitialHaveItem({id, ItemsManager::instance().GetItem(id).nNum2});
  // Used-up items are offered for sale last; otherwise the prices would slide under the finger.
  std::ranges::stable_sort(sold, {},
                           [&](const ItemInfo& item) { return had_.contains(item.ExcelID); });
  for (const ItemInfo& item : sold) NextRow<AccItem>(*acc_grid).InitialNotHaveItem(item);
}

void AccelerateWin::ShowTime(int32_t left) {
  time_label->SetText(PelmCmn::GetTimeStrFromSec(left));
  instant_diamond_label->SetText(std::to_string(PelmCmn::GetAcceleratePrice(left)));
  time_slider->Set(ElapsedFraction(left, now_total_time));
}

// From then on, a tap would pay for a march's way home, as it keeps its id when it turns back. It
// may arrive a second before the time that is known here.
bool AccelerateWin::TimeIsUp() const { return now_end_time - 1 <= engine::UnixNow(); }

void AccelerateWin::InstantAcc() {
  if (TimeIsUp()) return;
  AccelerateManager::instance().InstantAcc(now_event_id, now_event_type);
}

void AccelerateWin::UseItem(uint32_t excel_id, bool buy) {
  if (TimeIsUp()) return;
  AccelerateManager::instance().AccUseItem(now_event_id, now_event_type, excel_id, 1, buy);
}

void AccelerateWin::InstantAccRst() {
  time_slider->Set(1);
  time_label->SetText("");
  DismissPanel();
}

void AccItem::InitialHaveItem(const ItemUnit& item_unit) {
  Show(PelmCmn::GetItemInfo(item_unit.nExcelID1), false);
  have_label->SetText(PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER, item_unit.nNum2));
  have_label->SetColor(item_unit.nNum2 > 0 ? "green" : "pale");
  EnableButton(*use_btn, item_unit.nNum2 != 0, "button2");
}

void AccItem::InitialNotHaveItem(const ItemInfo& item_info) { Show(item_info, true); }

void AccItem::Show(const ItemInfo& item, bool for_sale) {
  excel_id = item.ExcelID;
  item_icon->SetArt(item.IconName);
  item_name_label->SetText(item.Name);
  desc_label->SetText(item.ItemDesc);
  price_label->SetText(std::to_string(PelmCmn::GetShopInfo(excel_id).Price));
  diamond_obj->Show(for_sale);
  use_btn->object().Show(!for_sale);
  buy_use_btn->Show(for_sale);
}

void AccItem::AccUseItem() {
  if (auto* window = object().Above<AccelerateWin>()) window->UseItem(excel_id, false);
}

void AccItem::BuyAccUseItem() {
  if (auto* window = object().Above<AccelerateWin>()) window->UseItem(excel_id, true);
}
