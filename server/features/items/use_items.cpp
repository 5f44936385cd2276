#include "server/features/items/use_items.h"

#include "config/find.h"
#include "config/item_contents.h"
#include "config/names.h"
#include "config/number_groups.h"
#include "config/reward_text.h"
#include "config/text_format.h"
#include "protocol/enums.h"
#include "protocol/items.h"
#include "protocol/use_item.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/guild/guild.h"
#include "server/world/bag.h"
#include "server/world/deeds.h"
#include "server/world/mail.h"
#include "server/world/people.h"
#include "server/world/player.h"
#include "server/world/rewards.h"
#include "server/world/status.h"

namespace server {

namespace {

// Takes `num` items from the bag, and with `buy` the price of any that are missing. The result is
// one of the codes that the replies to all uses share.
struct Used {
  int32_t result = 0;
  uint32_t diamonds = 0;
};
Used UseUp(Game& game, uint32_t id, uint32_t use_type, uint32_t num, bool buy = false) {
  using Codes = STC_GAMECMD_USE_ITEM_STATUS_T;
  constexpr uint32_t kMaxItemsUsed = 10000;
  const ItemInfo& item = PelmCmn::GetItemInfo(id, GameTables());
  if (item.ExcelID == 0) return {Codes::ITEM_NOT_EXIST};
  if (item.UseType != use_type) return {Codes::ITEM_TYPE_ERR};
  const uint32_t owned = std::min(num, Find(game.Get<Bag>().items, id));
  const uint32_t price = Times(PelmCmn::GetShopInfo(id, GameTables()).Price, num - owned);
  if (num == 0 || num > kMaxItemsUsed || (owned < num && (!buy || price == 0))) {
    return {Codes::ITEM_NUM_NOT_ENOUGH};
  }
  if (price != 0 && !Charge(game, {.diamonds = price})) return {Codes::RST_LACK_DIAMOND};
  TakeItems(game, {{id, owned}});
  ReportDeed(game, {Deed::kUsedItem, num, id});
  return {0, price};
}

// Uses an item that the same request may buy, and replies.
template <class Reply, class Request>
bool UseOrBuy(Game& game, const Request& request, uint32_t use_type) {
  const auto [cmd, number, id, num, buy] = request;
  const Used used = UseUp(game, id, use_type, num, buy != 0);
  game.Reply(Reply{used.result, id, num, buy, used.diamonds});
  return used.result == 0;
}

const std::string& TextOfItem(uint32_t id) {
  return PelmCmn::GetItemInfo(id, GameTables()).ItemStr;
}

void AddContent(Reward& reward, const ChestContent& content, uint32_t times) {
  constexpr uint32_t kLastResource = 4;
  const uint32_t id = content.id, num = Times(content.num, times);
  if (content.kind == ChestContent::TROOPS) reward.troops.push_back({id, content.level, num});
  if (content.kind == ChestContent::EQUIPMENT) reward.equipment.push_back({id, num});
  if (content.kind != ChestContent::ITEM || id == 0) return;
  if (id > kLastResource) return reward.items.push_back({id, num});
  uint32_t& amount = reward.goods.*kGoods[id - 1];
  amount += std::min(num, UINT32_MAX - amount);
}

// Equal chests that are opened one after the other share a letter until it is read.
void TellWhatWasInside(Game& game, const std::string& chest, const Reward& reward) {
  std::map<std::pair<uint32_t, uint32_t>, uint32_t> inside;  // how much of each type and id
  const auto add = [&](const std::string& loot) {
    for (const RewardEntry& entry : ReadRewards(loot))
      inside[{entry.type, entry.id}] += entry.count;
  };
  add(LootText(LootOf(reward)));
  const auto& mails = game.Get<Mailbox>().mails;
  const MailUnit last = mails.empty() ? MailUnit{} : mails.rbegin()->second.unit;
  if (last.bReaded5 == 0 && last.nFlag4 == MAIL_FLAG_SHOW_LOOT &&
      DataConvert::BytesToStr(last.szTitle12) == chest) {
    add(DataConvert::BytesToStr(last.szExtData16));
    TakeBack(game, last.nMailID1);
  }
  std::vector<LootUnit> loot;
  for (const auto& [kind, num] : inside)
    loot.push_back({kind.first, kind.second, static_cast<int32_t>(num)});
  SendMail(game, {.title = chest,
                  .text = "This was inside:",
                  .flag = MAIL_FLAG_SHOW_LOOT,
                  .data = DataConvert::StrToBytes(LootText(loot))});
}

// Gives what is in `num` chests or packs, with one draw for each. A letter says what was drawn.
void Unpack(Game& game, uint32_t id, uint32_t num) {
  const std::vector<ChestContent> contents = ContentsOf(PelmCmn::GetItemInfo(id, GameTables()));
  uint64_t weights = 0;
  for (const ChestContent& content : contents) weights += content.weight;
  std::vector<uint32_t> drawn(contents.size());
  for (uint32_t chest = 0; chest < num && weights != 0; ++chest) {
    size_t at = 0;
    for (uint32_t lot = Luck(game).Below(weights); lot >= contents[at].weight;) {
      lot -= contents[at++].weight;
    }
    ++drawn[at];
  }
  Reward reward;
  for (size_t at = 0; at < contents.size(); ++at) {
    const uint32_t times = contents[at].random ? drawn[at] : num;
    if (times != 0) AddContent(reward, contents[at], times);
  }
  Give(game, reward);
  if (weights != 0) TellWhatWasInside(game, PelmCmn::GetItemInfo(id, GameTables()).Name, reward);
}

void UseForStatus(Game& game, const CTS_GAMECMD_USE_ITEM_STATUS_T& request) {
  if (!UseOrBuy<STC_GAMECMD_USE_ITEM_STATUS_T>(game, request, ItemUse::STATUS)) return;
  constexpr uint32_t kLongest = 3650 * kSecondsADay;
  for (const auto [status, seconds] : ReadGroups<2>(TextOfItem(request.nExcelID3))) {
    GiveStatus(game, status, std::min(Times(seconds, request.nNum4), kLongest));
  }
}

void UseForResources(Game& game, const CTS_GAMECMD_USE_ITEM_RESOURCE_T& request) {
  if (!UseOrBuy<STC_GAMECMD_USE_ITEM_RESOURCE_T>(game, request, ItemUse::RESOURCE)) return;
  Unpack(game, request.nExcelID3, request.nNum4);
}

void UseForExperience(Game& game, const CTS_GAMECMD_USE_ITEM_EXP_T& request) {
  if (!UseOrBuy<STC_GAMECMD_USE_ITEM_EXP_T>(game, request, ItemUse::EXPERIENCE)) return;
  for (const auto [exp] : ReadGroups<1>(TextOfItem(request.nExcelID3))) {
    GrantExp(game, Times(exp, request.nNum4));
  }
}

void UseForEnergy(Game& game, const CTS_GAMECMD_USE_ITEM_ENERGY_T& request) {
  using Reply = STC_GAMECMD_USE_ITEM_ENERGY_T;
  constexpr uint32_t kEnergyPerCell = 5;
  const ItemInfo& cell = PelmCmn::GetItemInfo(ItemExcelID::ADD_ENERGY, GameTables());
  if (request.nExcelID3 != cell.ExcelID) return game.Reply(Reply{Reply::ITEM_TYPE_ERR});
  if (UseOrBuy<Reply>(game, request, cell.UseType))
    GrantEnergy(game, kEnergyPerCell * request.nNum4);
}

// The contents are pushed, so the replies don't list them, even where they could.
template <class Request, class Reply, uint32_t UseType>
void OpenChest(Game& game, const Request& request) {
  const Used used = UseUp(game, request.nExcelID3, UseType, request.nNum4);
  game.Reply(Reply{used.result, request.nExcelID3, request.nNum4});
  if (used.result == 0) Unpack(game, request.nExcelID3, request.nNum4);
}

int32_t WhyNotRename(Game& game, bool of_guild, const std::string& name) {
  using Reply = STC_GAMECMD_CHANGE_NAME_T;
  if (name.empty() || PelmCmn::IsContainBadName(name, GameTables())) return Reply::NAME_INVALID;
  if (!of_guild) {
    const bool taken = HasNamesake(game, name) || name == game.Get<Account>().character;
    return taken ? Reply::CHAR_NAME_EXIST : Reply::RST_OK;
  }
  if (game.Get<Player>().post != guild_position_chief) return Reply::NOT_GUILD_LEADER;
  return FindGuild(game, name).id != 0 ? Reply::GUILD_NAME_EXIST : Reply::RST_OK;
}

void UseForName(Game& game, const CTS_GAMECMD_CHANGE_NAME_T& request) {
  using Reply = STC_GAMECMD_CHANGE_NAME_T;
  const bool of_guild = request.nType3 == request.type_guild_name;
  if (!of_guild && request.nType3 != request.type_char_name) {
    return game.Reply(Reply{Reply::ITEM_ERR});
  }
  const std::string name = DataConvert::BytesToStr(request.szName5);
  const uint32_t item = of_guild ? ItemExcelID::MODIFY_GUILD_NAME : ItemExcelID::MODIFY_CHAR_NAME;
  if (const int32_t why = WhyNotRename(game, of_guild, name)) return game.Reply(Reply{why});
  if (UseUp(game, item, ItemUse::RENAME, 1).result != 0) {
    return game.Reply(Reply{Reply::ITEM_NOT_ENOUGH});
  }
  (of_guild ? MutableGuild(game, game.Get<Player>().guild).name : game.Get<Account>().character) =
      name;
  if (of_guild) {
    LogGuildEvent(game, game.Get<Player>().guild, GuildEventKind::guild_event_dynamic,
                  FormatText("The guild is called {0} now.", name));
  }
  game.Reply(Reply{Reply::RST_OK, request.nType3, request.szName5, item});
}

void UseForPortrait(Game& game, const CTS_GAMECMD_CHANGE_HEAD_ID_T& request) {
  using Reply = STC_GAMECMD_CHANGE_HEAD_ID_T;
  constexpr uint32_t kPortraits = 4;
  const auto [cmd, number, item, head, buy] = request;
  if (head < 1 || head > kPortraits) return game.Reply(Reply{Reply::ITEM_ERR});
  if (head == game.Get<Account>().head) return game.Reply(Reply{Reply::CHANGE_FAIL});
  const Used used = UseUp(game, item, ItemUse::PORTRAIT, 1, buy != 0);
  if (used.result == 0) game.Get<Account>().head = head;
  game.Reply(Reply{used.result, item, buy, used.diamonds, head});
}

}  // namespace

void AddUseItems(Game& game) {
  game.On(UseForStatus);
  game.On(UseForResources);
  game.On(UseForExperience);
  game.On(UseForEnergy);
  game.On(OpenChest<CTS_GAMECMD_USE_ITEM_BOX_T, STC_GAMECMD_USE_ITEM_BOX_T, ItemUse::CHEST>);
  game.On(OpenChest<CTS_GAMECMD_USE_ITEM_BOX_RAND_T, STC_GAMECMD_USE_ITEM_BOX_RAND_T,
                    ItemUse::RANDOM_CHEST>);
  game.On(OpenChest<CTS_GAMECMD_USE_ITEM_ARMY_T, STC_GAMECMD_USE_ITEM_ARMY_T, ItemUse::ARMY_CHEST>);
  game.On(UseForName);
  game.On(UseForPortrait);
}

}  // namespace server
