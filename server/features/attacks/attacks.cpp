#include "server/features/attacks/attacks.h"

#include "config/text_format.h"
#include "server/features/attacks/war.h"
#include "server/world/bonus.h"
#include "server/world/mail.h"

namespace server {

MapPlace PlayerHome(Game& game) { return {game.Get<Player>().x, game.Get<Player>().y}; }

bool IsAlly(Game& game, uint64_t ruler) {
  const uint64_t guild = game.Get<Player>().guild;
  return guild != 0 && ruler != kPlayerId && GetRuler(game, ruler).guild == guild;
}

uint32_t ForceOf(Game& game, const std::vector<ArmyDeploy>& troops) {
  std::vector<ArmyUnit> stock;
  for (const ArmyDeploy& row : troops) stock.push_back({row.nExcelID3, row.nLevel4, row.nNum5});
  return PowerOf(game, stock).total;
}

std::vector<ArmyDeploy> ShareOf(std::vector<ArmyDeploy> troops, uint32_t tenths) {
  for (ArmyDeploy& row : troops) row.nNum5 = std::max(1u, row.nNum5 * tenths / 10);
  return troops;
}

Side SideOf(Game& game, const Garrison& garrison) {
  if (garrison.ruler == kPlayerId) return PlayerSide(game, garrison.troops, Losses::kAway);
  Side side = RulerSide(game, garrison.ruler, Losses::kAway);
  const float bonus = static_cast<float>(side.level) / 100;
  side.army = Armed(garrison.troops, bonus, bonus);
  return side;
}

Battle Assault(Game& game, March& march, uint32_t combat_type, Side defender) {
  defender.x = march.x;
  defender.y = march.y;
  Battle battle = Fight(game, combat_type, PlayerSide(game, march.army, Losses::kAway), defender);
  march.army = Unarmed(battle.Attackers());
  return battle;
}

void Report(Game& game, Battle battle, uint64_t owner) {
  CombatData& data = battle.data;
  const Ruler about = GetRuler(game, owner);
  data.szObjName = about.name;
  data.szObjGuildName = GetGuild(game, about.guild).name;
  const bool defends = data.DefenderAccountID == kPlayerId ||
                       (owner == kPlayerId && data.AttackerAccountID != kPlayerId &&
                        !IsAlly(game, data.AttackerAccountID));
  const std::string title =
      FormatText(battle.Won() != defends ? "Victory over {0}" : "Defeat by {0}",
                 defends ? data.AttackerName : data.DefenderName);
  SendMail(game, {.title = title, .flag = MAIL_FLAG_COMBAT, .data = battle.Log()});
}

void AddAttacks(Game& game) {
  AddCityAttacks(game);
  AddSiteAttacks(game);
  AddSieges(game);
  AddReinforcements(game);
  AddRevenge(game);
}

}  // namespace server
