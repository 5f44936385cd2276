#include "modes/dragon_tamer/use_dragon_egg_win.h"

#include "config/labels.h"
#include "config/number_groups.h"
#include "config/numbers.h"
#include "config/text_format.h"
#include "items/items_manager.h"
#include "modes/dragon_tamer/dragon_tamer_manager.h"
#include "shell/format/input_rules.h"
#include "shell/parts/buttons.h"

// The price in medals: 30 for "8000*30,...", and 0 if there is none.
static uint32_t PriceOfEgg(std::string_view text) {
  const auto medals = ReadGroups<2>(text.substr(0, text.find(',')));
  return medals.empty() ? 0 : medals[0][1];
}

void UseDragonEggWin::InitialData(const ItemInfo& item_info) {
  now_item = item_info;
  price = PriceOfEgg(now_item.ItemStr);
  Count();

  item_icon->SetArt(now_item.IconName);
  item_name_label->SetText(now_item.Name);
  item_desc_label->SetText(now_item.ItemDesc);
  num_slider->SetSilently(0);
  ShowCount(1);
  medal_title->SetText("Price / your medals");
  medal_label->SetText(FormatText("{0}/{1}", price, medals_));
}

void UseDragonEggWin::Count() {
  const uint32_t eggs = ItemsManager::instance().GetItem(now_item.ExcelID).nNum2;
  medals_ = PelmCmn::GetMedalNum();
  max_num = price > 0 ? std::min(medals_ / price, eggs) : 0;
}

void UseDragonEggWin::Refresh() {
  const uint32_t shown = medals_;
  Count();
  if (medals_ != shown) ShowCount(PelmCmn::TypedCount(num_input->text()));
}

void UseDragonEggWin::OnSliderChange() {
  const auto count = ToInteger<uint32_t>(num_slider->value() * static_cast<float>(max_num));
  ShowCount(std::max(std::min(count, max_num), 1u));
}

void UseDragonEggWin::InPutEdit() {
  const uint32_t count = Typed();
  num_slider->SetSilently(count == 0 ? 0 : static_cast<float>(count) / static_cast<float>(max_num));
  ShowCost(count);
}

void UseDragonEggWin::InPutChange() { ShowCount(Typed()); }

uint32_t UseDragonEggWin::Typed() const {
  return std::min(PelmCmn::TypedCount(num_input->text()), max_num);
}

void UseDragonEggWin::HatchEgg() {
  const uint32_t count = PelmCmn::TypedCount(num_input->text());
  if (count != 0) DragonTamerManager::instance().HatchDragonEgg(now_item.ExcelID, count);
}

void UseDragonEggWin::ShowCount(uint32_t count) {
  num_input->SetText(std::to_string(count));
  ShowCost(count);
}

void UseDragonEggWin::ShowCost(uint32_t count) {
  const int64_t cost = int64_t{count} * price;
  medal_title->SetText("Your medals / price");
  medal_label->SetText(FormatText("{0}/{1}", medals_, cost));
  const bool lacking = std::max<int64_t>(cost, price) > medals_;
  medal_label->SetColor(lacking ? "red" : "green");
  EnableButton(*hatch_btn, !lacking && count != 0);
  cost_label->SetText(std::to_string(cost));
  cost_label->SetColor(hatch_btn->enabled() ? "dark" : "off");
}
