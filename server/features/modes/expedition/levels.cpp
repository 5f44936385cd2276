// The fights for the levels, and the treasure.
#include "config/combat_rules.h"
#include "config/expedition_drops.h"
#include "config/find.h"
#include "config/text_format.h"
#include "net/text.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/modes/expedition/team.h"
#include "server/world/fight.h"
#include "server/world/mail.h"

namespace server {

namespace {

// How long an attacker takes to return. If the whole team is beaten, it takes longer, or the news
// of that would cover the replay of the last fight.
constexpr uint32_t kReturnSeconds = 15, kDefeatNewsSeconds = 45;

const BTMBInfo& LevelRow(const Team& team) {
  return PelmCmn::GetBTLevelInfoFromMb(team.stage, team.level, GameTables());
}

const std::string& StageName(const Team& team) {
  return Find(GameTables().BTDesc_Map, team.stage).Name;
}

// The force of the defenders that are left, by the client's rule for a level at full strength.
uint32_t DefendersForce(const Team& team) {
  BTMBInfo row = LevelRow(team);
  std::ranges::fill(row.ArmyNumList, 0);
  for (const CombatArmyUnit& troop : team.defenders) {
    const uint32_t place = troop.nRow1 * 3 + troop.nCol2;
    if (place < row.ArmyNumList.size()) row.ArmyNumList[place] = troop.nNum7;
  }
  return PelmCmn::GetBTLevelForce(row, GameTables());
}

// Draws one of the things that the table names for the level.
BuriedTreasureLoot DrawLevelLoot(Game& game, const Team& team) {
  const std::vector<ExpeditionDrop> drops = DropsOf(LevelRow(team));
  if (drops.empty()) return {team.level};
  const ExpeditionDrop drop = Luck(game).OneOf(drops);
  return {.nLevel1 = team.level,
          .nType2 = drop.equipment ? loot_type_equip : loot_type_item,
          .nExtData3 = drop.id,
          .nNum4 = drop.num};
}

void CountLosses(Team& team, const std::vector<CombatLogArmyUnit>& army) {
  for (const CombatLogArmyUnit& troop : army) {
    if (troop.nHurtNum8 + troop.nDeadNum9 == 0) continue;
    auto& [fallen, dead] = team.losses[{troop.nExcelID3, troop.nLevel4}];
    fallen += troop.nHurtNum8 + troop.nDeadNum9;
    dead += troop.nDeadNum9;
  }
}

bool IsBeaten(const Team& team) {
  return std::ranges::all_of(team.members, [](const auto& member) { return member.army.empty(); });
}

void EndExpedition(Game& game, bool won) {
  using Back = STC_GAMECMD_MARCH_BACK_BURIED_TREASURE_T;
  const Team team = OwnTeam(game);
  Reward treasure;
  std::string text, list;
  for (const auto& [level, type, id, num] : won ? team.loot : std::vector<BuriedTreasureLoot>()) {
    text += FormatText(text.empty() ? "{0}*{1}*{2}" : ",{0}*{1}*{2}", type, num, id);
    if (num == 0) continue;
    const bool piece = type == loot_type_equip;
    (piece ? treasure.equipment : treasure.items).push_back({id, num});
    list += FormatText("\n{0} x {1}", num,
                       piece ? PelmCmn::GetEquipDesc(id, GameTables()).Name
                             : PelmCmn::GetItemInfo(id, GameTables()).Name);
  }
  Back back{1, won ? Back::destroy_reason_win : Back::destroy_reason_fail};
  DataConvert::SetArray(back.nLootLen3, back.szLoot4, DataConvert::StrToBytes(text));
  game.Push(GAMECMD_MARCH_BACK_BURIED_TREASURE, back);
  QuitTeam(game, true);

  // The player may not be watching when the expedition ends, so a letter tells the outcome.
  if (!won) {
    SendMail(game, {.title = FormatText("{0}: beaten", StageName(team)),
                    .text = FormatText("The last of your team fell at level {0}.{1}", team.level,
                                       LossesInWords(team))});
    return;
  }
  uint32_t& max_stage = game.Get<Expeditions>().max_stage;
  max_stage = std::max(max_stage, team.stage);
  Give(game, treasure);
  SendMail(game, {.title = FormatText("{0}: the treasure is yours", StageName(team)),
                  .text = FormatText("Your share is among your items:{0}{1}", list,
                                     LossesInWords(team))});
}

void TellLevel(Game& game, const CTS_GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS_T&) {
  using Reply = STC_GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS_T;
  const Team& team = OwnTeam(game);
  if (team.level == 0) return game.Reply(Reply{kNoSuchTeam});
  game.Reply(Reply{.nMarchBackLeftTime2 = team.attacker != 0 ? team.back - game.Now() : 0,
                   .nInstanceStatus3 = team.Status(),
                   .nLevel4 = team.level,
                   .nLeftArmyForce5 = DefendersForce(team)},
             team.loot);
}

void TellLevelDefenders(Game& game, const CTS_GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY_T&) {
  using Reply = STC_GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY_T;
  const Team& team = OwnTeam(game);
  if (team.level == 0) return game.Reply(Reply{kNoSuchTeam});
  game.Reply(Reply{0, team.level}, team.defenders);
}

void OrderAttack(Game& game, const CTS_GAMECMD_START_COMBAT_BURIED_TREASURE_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_BURIED_TREASURE_T;
  Team& team = OwnTeam(game);
  TeamMember* const member = team.Find(request.nObjID3);
  if (team.Leader() != kPlayerId) return game.Reply(Reply{Reply::RST_NOT_LEADER});
  if (team.Status() != TeamStatus::kReady) return game.Reply(Reply{Reply::RST_INSTANCE_STATUS});
  if (!member) return game.Reply(Reply{Reply::RST_OBJ_NOT_IN_TEAM});
  if (member->army.empty()) return game.Reply(Reply{Reply::RST_NO_ARMY_LEFT});
  game.Reply(Reply{0, member->id});
  SendAgainstLevel(game, *member);
}

void TellLevelLog(Game& game, const CTS_GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE_T&) {
  STC_GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE_T reply;
  if (OwnTeam(game).log.empty()) reply.nRst1 = reply.RST_NOT_EXISTS;
  DataConvert::SetArray(reply.nCombatLogSize2, reply.LogBuff3, OwnTeam(game).log);
  game.Reply(reply);
}

}  // namespace

void BeginLevel(Team& team, uint32_t level) {
  team.level = level;
  team.defenders = TableSide("", LevelRow(team)).army;
}

void SendAgainstLevel(Game& game, TeamMember& member) {
  Team& team = OwnTeam(game);
  const bool player = member.id == kPlayerId;
  Side attacker = player ? PlayerSide(game, ToArmyDeploy(member.army), Losses::kAway)
                         : RulerSide(game, member.id, Losses::kNone);
  if (!player) attacker.army = member.army;
  Side enemy = TableSide(StageName(team), LevelRow(team));
  enemy.army = team.defenders;
  enemy.level = team.level;
  const Battle battle = Fight(game, combat_type_bt_deploy, attacker, enemy);

  if (player) CountLosses(team, *battle.data.AttackArmyArray);
  member.army = battle.Attackers();
  team.defenders = battle.Defenders();
  team.won = battle.Won();
  team.log = battle.Log();
  team.attacker = member.id;
  const uint32_t way_back = IsBeaten(team) ? kDefeatNewsSeconds : kReturnSeconds;
  team.back = game.Now() + way_back;
  ++team.attacks;
  game.Push(GAMECMD_COMBAT_RESULT_BURIED_TREASURE,
            STC_GAMECMD_COMBAT_RESULT_BURIED_TREASURE_T{battle.Result(), way_back, member.id,
                                                        MemberForce(game, member)});
  PlanNextMove(game, way_back);
}

void MarchBack(Game& game) {
  Team& team = OwnTeam(game);
  team.attacker = 0;
  if (team.won || team.defenders.empty()) {
    team.loot.push_back(DrawLevelLoot(game, team));
    if (team.level == kExpeditionLevels) return EndExpedition(game, true);
    BeginLevel(team, team.level + 1);
  }
  if (IsBeaten(team)) return EndExpedition(game, false);
  game.Push(GAMECMD_MARCH_BACK_BURIED_TREASURE, STC_GAMECMD_MARCH_BACK_BURIED_TREASURE_T{});
  PlanNextMove(game);
}

void AddLevels(Game& game) {
  game.On(TellLevel);
  game.On(TellLevelDefenders);
  game.On(OrderAttack);
  game.On(TellLevelLog);
}

}  // namespace server
