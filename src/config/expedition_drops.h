// What an expedition level may drop. Its table lists groups of four, "0*kind*num*id", whose first
// piece is not used.
#pragma once

#include "config/number_groups.h"
#include "config/tables/expedition_tables.h"

struct ExpeditionDrop {
  size_t entry = 0;        // position in the table's list
  bool equipment = false;  // otherwise an item
  uint32_t id = 0, num = 0;
};

// Entries that are neither item nor equipment, or whose kind or id is not a number, are left out.
inline std::vector<ExpeditionDrop> DropsOf(const BTMBInfo& level) {
  constexpr uint32_t kItem = 2, kEquipment = 3;
  const std::vector<std::string_view> fields = SplitCell(level.DropItemStr);
  std::vector<ExpeditionDrop> drops;
  for (size_t entry = 0; entry < fields.size() / 4; ++entry) {
    const auto number = [&](size_t field) {
      const auto read = ReadGroups<1>(fields[4 * entry + field]);
      return read.empty() ? 0 : read[0][0];
    };
    const uint32_t kind = number(1), id = number(3);
    if (id == 0 || (kind != kItem && kind != kEquipment)) continue;
    drops.push_back({entry, kind == kEquipment, id, number(2)});
  }
  return drops;
}
