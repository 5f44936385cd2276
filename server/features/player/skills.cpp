#include "server/features/player/skills.h"

#include "config/find.h"
#include "protocol/skills.h"
#include "server/core/tables.h"
#include "server/world/bag.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/player.h"

namespace server {

namespace {

struct Skills {
  std::map<uint32_t, uint32_t> levels{};
};

const SkillInfo& Level(uint32_t skill, uint32_t level) {
  return PelmCmn::GetSkillInfoFromMb(skill, level, GameTables());
}

void TellSkills(Game& game, const CTS_GAMECMD_GET_SKILL_T&) {
  std::vector<SkillUnit> rows;
  for (const auto& [skill, level] : game.Get<Skills>().levels) rows.push_back({skill, level});
  game.Reply(STC_GAMECMD_GET_SKILL_T{}, rows);
}

void Raise(Game& game, const CTS_GAMECMD_UPGRADE_SKILL_T& request) {
  using Reply = STC_GAMECMD_UPGRADE_SKILL_T;
  auto& levels = game.Get<Skills>().levels;
  const uint32_t skill = request.nExcelID3;
  const SkillInfo& next = Level(skill, Find(levels, skill) + 1);
  if (next.ExcelID == 0) return game.Reply(Reply{Reply::RST_SKILL_TOP});
  if (game.Get<Player>().level < next.CharLevel) {
    return game.Reply(Reply{Reply::RST_CHAR_LEVEL_LOW});
  }
  const uint32_t used = std::min(next.ItemNum, Find(game.Get<Bag>().items, next.ItemID));
  const uint32_t lacking = next.ItemNum - used;
  if (lacking != 0 && !request.bUseDiamond4) return game.Reply(Reply{Reply::RST_LACK_ITEM});
  const uint32_t price = lacking * PelmCmn::GetShopInfo(next.ItemID, GameTables()).Price;
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::RST_LACK_DIAMOND});
  const std::vector<ItemUnit> cost = {{next.ItemID, used}};
  TakeItems(game, cost);
  game.Reply(Reply{.nExcelID2 = skill,
                   .nLevel3 = ++levels[skill],
                   .bUseDiamond4 = price != 0,
                   .nDiamond5 = price},
             cost);
  ReportDeed(game, {Deed::kRaisedSkill, 1, skill, levels[skill]});
}

void Forget(Game& game, const CTS_GAMECMD_RESET_SKILL_T&) {
  using Reply = STC_GAMECMD_RESET_SKILL_T;
  auto& levels = game.Get<Skills>().levels;
  const bool none = std::ranges::all_of(
      levels, [](const auto& each) { return each.first == kCommandSkill || each.second == 0; });
  const uint32_t price = none ? 0 : GameTables().ResetSkillDiamond;
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::DIAMOND_NOT_ENOUGH});
  std::vector<ItemUnit> back;
  for (auto& [skill, level] : levels) {
    for (; skill != kCommandSkill && level > 0; --level) {
      const SkillInfo& paid = Level(skill, level);
      back.push_back({paid.ItemID, paid.ItemNum});
    }
  }
  PutItems(game, back);
  std::erase_if(levels, [](const auto& skill) { return skill.second == 0; });
  game.Reply(Reply{.nDiamond2 = price}, back);
}

}  // namespace

void AddSkills(Game& game) {
  game.Keep<Skills>("skills");
  Facts(game).skill_level = [&game](uint32_t skill) {
    return Find(game.Get<Skills>().levels, skill);
  };
  game.On(TellSkills);
  game.On(Raise);
  game.On(Forget);
}

}  // namespace server
