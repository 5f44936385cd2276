#include "army/troop_order.h"

#include <cmath>

#include "config/numbers.h"
#include "config/player_facts.h"
#include "config/tables/item_tables.h"
#include "player/player_record.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "shell/format/format.h"
#include "shell/parts/buttons.h"
#include "shell/windows/notices.h"

void TroopOrder::Created() {
  iron_row->SetKind("i_iron", "Iron");
  oil_row->SetKind("i_oil", "Oil");
  silicon_row->SetKind("i_silicon", "Silicon");
  gold_row->SetKind("i_gold", "Gold");
  medal_row->SetKind("item_medal", "Medals");
}

void TroopOrder::InitialData(const TroopPrice& of_one, Button& order, uint32_t most) {
  const bool takes_items = of_one.items.size() == 2;
  medal_row->object().Show(takes_items);
  cube_row->object().Show(takes_items);
  if (takes_items) {
    const ItemInfo& cube = PelmCmn::GetItemInfo(of_one.items[1].excel_id);
    cube_row->SetKind(cube.IconName, cube.Name);
  }
  order_ = order;
  num_chooser->on_change = [this](uint32_t count) { RefreshResourceUI(count); };
  Refresh(of_one, most);
  num_chooser->Set(order.enabled() ? 0 : 1);
}

void TroopOrder::Refresh(const TroopPrice& of_one, uint32_t most) {
  price = of_one;
  const uint32_t number = std::min(most, GetMaxTrainNum());
  if (order_) EnableButton(*order_, number != 0);
  num_chooser->SetRange(0, std::max(number, 1u));
  RefreshResourceUI(num_chooser->count());
}

uint32_t TroopOrder::Take(int32_t tip_if_none) const {
  const uint32_t count = num_chooser->count();
  if (count == 0) WarnWithTip(tip_if_none);
  return count;
}

std::vector<TroopOrder::Cost> TroopOrder::Costs() const {
  const auto& player = CommonData::player_online_info;
  std::vector<Cost> costs{{*iron_row, player.Iron, price.iron},
                          {*oil_row, player.Oil, price.oil},
                          {*silicon_row, player.Silicon, price.silicon},
                          {*gold_row, player.Gold, price.gold}};
  for (size_t i = 0; i < price.items.size(); ++i) {
    const auto& [item, num] = price.items[i];
    costs.push_back({i == 0 ? *medal_row : *cube_row, player_facts.item(item), num, true});
  }
  return costs;
}

// If one of the costs is 0, the troops are not for sale at all.
uint32_t TroopOrder::GetMaxTrainNum() const {
  uint32_t most = UINT32_MAX;
  for (const Cost& cost : Costs()) {
    most = std::min(most, cost.each == 0 ? 0 : cost.owned / cost.each);
  }
  return most;
}

void TroopOrder::RefreshResourceUI(uint32_t count) {
  for (const Cost& cost : Costs()) cost.row.ShowCount(cost.owned, cost.each, count, cost.item);
  const auto number = static_cast<float>(count);
  train_time_label->SetText(
      PelmCmn::GetTimeStrFromSec(ToInteger<int32_t>(std::ceil(number * price.seconds))));
  ShowDevelopPoints(*develop_point_obj, *develop_point_label, price.event_type,
                    number * price.develop_points);
}

void SoldierOrder::RefreshResourceUI(uint32_t count) {
  TroopOrder::RefreshResourceUI(count);
  const uint32_t diamonds = price.InstantPrice(count);
  instant_diamond_label->SetText(std::to_string(diamonds));
  instant_diamond_label->SetColor(diamonds > CommonData::player_online_info.Diamond ? "red"
                                                                                    : "cyan");
}
