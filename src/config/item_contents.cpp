#include "config/item_contents.h"

#include <algorithm>

#include "config/number_groups.h"
#include "config/numbers.h"
#include "protocol/enums.h"
#include "protocol/items.h"

// "kind*id*num*...,weight*kind*id*num*...": what is certain, and what is drawn at random.
static std::vector<ChestContent> ContentsOfRandomChest(std::string_view text) {
  if (std::ranges::count(text, ',') != 1) return {};
  const auto known = [](uint32_t kind) {
    const bool is = kind == ChestContent::ITEM || kind == ChestContent::EQUIPMENT;
    return is ? static_cast<ChestContent::Kind>(kind) : ChestContent::UNKNOWN;
  };
  const size_t comma = text.find(',');
  std::vector<ChestContent> contents;
  for (const auto [kind, id, num] : ReadGroups<3>(text.substr(0, comma))) {
    contents.push_back({known(kind), id, num});
  }
  for (const auto [weight, kind, id, num] : ReadGroups<4>(text.substr(comma + 1))) {
    contents.push_back(
        {.kind = known(kind), .id = id, .num = num, .random = true, .weight = weight});
  }
  return contents;
}

std::vector<ChestContent> ContentsOf(const ItemInfo& item) {
  if (item.UseType == ItemUse::RANDOM_CHEST) return ContentsOfRandomChest(item.ItemStr);
  std::vector<ChestContent> contents;
  if (item.UseType == ItemUse::ARMY_CHEST) {
    for (const auto [type, level, num] : ReadGroups<3>(item.ItemStr)) {
      contents.push_back({ChestContent::TROOPS, type, num, level});
    }
  } else if (item.UseType == ItemUse::CHEST || item.UseType == ItemUse::RESOURCE) {
    for (const auto [id, num] : ReadGroups<2>(item.ItemStr)) {
      contents.push_back({ChestContent::ITEM, id, num});
    }
  }
  return contents;
}

Materials MaterialsOf(const EquipMakeInfo& recipe) {
  Materials materials;
  for (const auto [id, num] : ReadGroups<2>(recipe.ItemStr)) {
    if (id == ItemExcelID::MEDAL) {
      materials.medals = num;
    } else {
      materials.others.push_back({id, num});
    }
  }
  return materials;
}

int32_t WorkshopSeconds(int64_t each, uint32_t num, float faster) {
  const int64_t plain = std::min<int64_t>(std::clamp<int64_t>(each, 0, INT32_MAX) * num, INT32_MAX);
  if (faster <= 0) return static_cast<int32_t>(plain);
  return ToInteger<int32_t>(static_cast<float>(plain) / (1 + faster));
}
