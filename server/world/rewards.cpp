#include "server/world/rewards.h"

#include "config/number_groups.h"
#include "config/reward_text.h"
#include "protocol/enums.h"
#include "server/core/tables.h"
#include "server/world/army.h"
#include "server/world/bag.h"

namespace server {

namespace {

void AddEntry(std::string& text, std::initializer_list<uint32_t> fields) {
  const char* before = text.empty() ? "" : ",";
  for (const uint32_t field : fields) {
    text += std::exchange(before, "*");
    text += std::to_string(field);
  }
}

void GrantVipPoints(Game& game, uint32_t points) {
  Player& player = game.Get<Player>();
  player.vip_points += points;
  for (const auto& [level, rights] : GameTables().VipRightInfo_Map) {
    if (std::cmp_greater_equal(player.vip_points, rights.TotalVipCount)) {
      player.vip = std::max(player.vip, static_cast<uint32_t>(level));
    }
  }
}

}  // namespace

void Give(Game& game, const Reward& reward, Told told) {
  if (reward.goods != Goods{}) Grant(game, reward.goods);
  if (reward.exp != 0) GrantExp(game, reward.exp);
  if (reward.energy != 0) GrantEnergy(game, reward.energy);
  if (reward.vip_points != 0) GrantVipPoints(game, reward.vip_points);
  for (const auto& [type, level, num] : reward.troops) AddTroops(game, type, level, num);
  if (!reward.troops.empty()) PushArmy(game);

  told == Told::kByReply ? PutItems(game, reward.items) : PushItems(game, reward.items);
  for (const auto& [kind, num] : reward.equipment) PushPieces(game, kind, num);
}

std::vector<ItemUnit> ParseItems(std::string_view text) {
  std::vector<ItemUnit> items;
  for (const auto& [id, num] : ReadGroups<2>(text)) items.push_back({id, num});
  return items;
}

std::vector<ArmyUnit> ParseTroops(std::string_view text) {
  std::vector<ArmyUnit> troops;
  for (const auto& [type, level, num] : ReadGroups<3>(text)) troops.push_back({type, level, num});
  return troops;
}

Reward ParseReward(std::string_view text) {
  Reward reward;
  for (const auto& [type, count, id, place] : ReadRewards(text)) {
    if (type == award_type_diamond) reward.goods.diamonds += count;
    if (type == award_type_item) reward.items.push_back({id, count});
    if (type == award_type_equipment) reward.equipment.push_back({id, count});
    if (type == award_type_resource && id >= loot_type_iron && id <= loot_type_gold) {
      reward.goods.*kGoods[id - loot_type_iron] += count;
    }
  }
  return reward;
}

std::vector<LootUnit> LootOf(const Reward& reward) {
  std::vector<LootUnit> loot;
  const auto add = [&](uint32_t type, uint32_t id, uint32_t num) {
    if (num != 0) loot.push_back({type, id, static_cast<int32_t>(num)});
  };
  uint32_t type = loot_type_iron;
  for (const auto kind : kGoods) add(type++, 0, reward.goods.*kind);
  add(loot_type_exp, 0, reward.exp);
  for (const auto& [id, num] : reward.items) add(loot_type_item, id, num);
  for (const auto& [id, num] : reward.equipment) add(loot_type_equip, id, num);
  return loot;
}

std::string AwardText(const Reward& reward) {
  std::string text;
  for (const auto& [type, id, signed_num] : LootOf(reward)) {
    const auto num = static_cast<uint32_t>(signed_num);
    if (type <= loot_type_gold) AddEntry(text, {award_type_resource, num, type});
    if (type == loot_type_diamond) AddEntry(text, {award_type_diamond, num, 0});
    if (type == loot_type_item) AddEntry(text, {award_type_item, num, id});
    if (type == loot_type_equip) AddEntry(text, {award_type_equipment, num, id});
  }
  for (const auto& [type, level, num] : reward.troops) {
    AddEntry(text, {award_type_solider, num, type, level});
  }
  return text;
}

std::string LootText(const std::vector<LootUnit>& loot) {
  std::string text;
  for (const auto& [type, id, num] : loot) {
    if (num > 0) AddEntry(text, {type, static_cast<uint32_t>(num), id});
  }
  return text;
}

}  // namespace server
