#include "server/features/attacks/attacks.h"

#include "config/text_format.h"
#include "server/features/attacks/war.h"
#include "server/world/mail.h"

namespace server {

MapPlace PlayerHome(Game& game) { return {game.Get<Player>().x, game.Get<Player>().y}; }

bool IsAlly(Game& game, uint64_t ruler) {
  const uint64_t guild = game.Get<Player>().guild;
  return guild != 0 && ruler != kPlayerId && GetRuler(game, ruler).guild == guild;
}

std::vector<ArmyDeploy> ShareOf(std::vector<ArmyDeploy> troops, uint32_t tenths) {
  for (ArmyDeploy& row : troops) row.nNum5 = std::max(1u, row.nNum5 * tenths / 10);
  return troops;
}

Side SideOf(Game& game, const Garrison& garrison) {
  Ruler ruler = GetRuler(game, garrison.ruler);
  ruler.army = garrison.troops;
  return RulerSide(game, ruler, Losses::kAway);
}

void Report(Game& game, Battle battle, uint64_t owner, const std::string& where) {
  CombatData& data = battle.data;
  const Ruler about = GetRuler(game, owner);
  data.szObjName = about.name;
  data.szObjGuildName = GetGuild(game, about.guild).name;
  const bool guests_defend = data.nCombatType == combat_type_pvp_assist_defender ||
                             data.nCombatType == combat_type_occupy_assist_defender;
  const bool defends = data.DefenderAccountID == kPlayerId || (owner == kPlayerId && guests_defend);
  const std::string title =
      FormatText(battle.Won() != defends ? "Victory over {0}" : "Defeated by {0}",
                 defends ? data.AttackerName : data.DefenderName);
  SendMail(game, {.title = title + where, .flag = MAIL_FLAG_COMBAT, .data = battle.Log()});
}

void ReportLoad(Game& game, const March& march) {
  const std::string load = LootText(LootOf(march.loot));
  if (load.empty()) return;
  SendMail(game, {.title = FormatText("Back from ({0},{1})", march.x, march.y),
                  .text = "Your troops have brought this home:",
                  .flag = MAIL_FLAG_SHOW_LOOT,
                  .data = DataConvert::StrToBytes(load)});
}

Battle DefendPost(Game& game, March& post, uint32_t combat_type, const Side& attacker) {
  Side side = PlayerSide(game, post.army, Losses::kAway);
  side.x = post.x;
  side.y = post.y;
  if (post.combat_type == combat_type_assist_defender)
    StandBehindWall(side, GetRuler(game, post.target).castle);
  const Battle battle = Fight(game, combat_type, attacker, side);
  Report(game, battle, post.target);
  post.army = ToArmyDeploy(battle.Defenders());
  if (battle.Won() || post.army.empty()) {
    SendHome(game, post.id);
  } else if (post.combat_type != combat_type_assist_defender) {
    ReduceHolder(game, {post.x, post.y}, post.army);
    if (post.rate > 0) GatherWithFewer(game, post);
  }
  return battle;
}

void AddAttacks(Game& game) {
  AddCityAttacks(game);
  AddSiteAttacks(game);
  AddSieges(game);
  AddReinforcements(game);
  AddMates(game);
  AddRevenge(game);
}

}  // namespace server
