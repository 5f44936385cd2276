#include "social/mail/mail_texts.h"

#include "config/number_groups.h"
#include "config/tips.h"
#include "net/text.h"
#include "protocol/enums.h"
#include "shell/format/icons.h"
#include "social/chat/chat_manager.h"

namespace {

// Returns kind, count, id and level of each entry. One with three numbers has level 0, one with
// four is skipped unless `with_level`, and any other is skipped.
std::vector<std::array<uint32_t, 4>> ReadMailEntries(std::string_view text, bool with_level) {
  std::vector<std::array<uint32_t, 4>> entries;
  while (!text.empty()) {
    std::string entry(text.substr(0, text.find(',')));
    text.remove_prefix(std::min(entry.size() + 1, text.size()));
    const auto fields = std::ranges::count(entry, '*') + 1;
    if (fields != 3 && !(fields == 4 && with_level)) continue;
    if (fields == 3) entry += "*0";
    for (const auto& group : ReadGroups<4>(entry)) entries.push_back(group);
  }
  return entries;
}

}  // namespace

std::string OneLine(Body bytes) { return ChatText(DataConvert::BytesToStr(bytes)); }

std::string FromSystemLine() {
  return PelmCmn::FormatTip(MB_TEXT::MAIL_FROM, PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SYSTEM));
}

std::string FromLine(const MailUnit& mail, bool with_guild) {
  if (mail.nType3 == MAIL_TYPE_SYSTEM) return FromSystemLine();
  std::string sender = OneLine(mail.szSender8);
  const std::string guild = OneLine(mail.szGuildName10);
  if (with_guild && !guild.empty()) sender.append("(").append(guild).append(")");
  return PelmCmn::FormatTip(MB_TEXT::MAIL_FROM, sender);
}

std::vector<Reward> ReadAwardText(std::string_view text) {
  std::vector<Reward> rewards;
  for (const auto& [kind, count, id, level] : ReadMailEntries(text, true)) {
    if (kind == award_type_solider) {
      rewards.push_back({PelmCmn::GetIconFromSoldierID(id, level), count});
    } else if (kind >= award_type_diamond && kind <= award_type_resource) {
      rewards.push_back(RewardOf(kind, id, count));
    }
  }
  return rewards;
}

std::vector<Reward> ReadLootText(std::string_view text) {
  std::vector<Reward> rewards;
  for (const auto& [kind, count, id, level] : ReadMailEntries(text, false)) {
    const bool goods = kind >= loot_type_iron && kind <= loot_type_item;
    if (!goods && kind != loot_type_equip && kind != loot_type_world_boss_score) continue;
    rewards.push_back({PelmCmn::GetIconNameFromLootUnit({kind, id}), count});
  }
  return rewards;
}

QuestReward QuestRewardIn(std::string_view award_text) {
  QuestReward all;
  int32_t* const resources[] = {&all.Iron, &all.Oil, &all.Silicon, &all.Gold};
  for (const auto& [kind, count, id, level] : ReadMailEntries(award_text, true)) {
    if (kind == award_type_diamond) all.Diamond += static_cast<int32_t>(count);
    if (kind == award_type_resource && id >= 1 && id <= std::size(resources))
      *resources[id - 1] += static_cast<int32_t>(count);
    if (kind == award_type_item) all.ItemStr += FormatText("{0}*{1}*", id, count);
    if (kind == award_type_equipment) all.EquipStr += FormatText("{0}*{1}*", id, count);
    if (kind == award_type_solider) all.ArmyStr += FormatText("{0}*{1}*{2}*", id, level, count);
  }
  return all;
}
