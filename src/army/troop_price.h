// What troops cost, by their tables. Soldiers' time depends on the barracks whose window is open.
#pragma once
#include <cstdint>
#include <vector>

struct TroopPrice {  // of one soldier or machine
  uint32_t iron = 0, oil = 0, silicon = 0, gold = 0;
  struct Item {
    uint32_t excel_id = 0, num = 0;
  };
  std::vector<Item> items{};  // medals and cubes, for machines
  float seconds = 0, diamonds = 0;
  uint32_t event_type = 0;  // a VEVURUZOVIVI_EVENT_TYPE: what an order counts as in that event
  float develop_points = 0;

  uint32_t InstantPrice(uint32_t count) const;  // in diamonds
};

TroopPrice SoldierPrice(uint32_t type, uint32_t level);
TroopPrice SoldierUpgradePrice(uint32_t type, uint32_t from_level, uint32_t to_level);
TroopPrice MechPrice(uint32_t type, uint32_t level);
TroopPrice MechUpgradePrice(uint32_t type, uint32_t from_level, uint32_t to_level);
