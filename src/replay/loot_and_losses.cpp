/*
 * Fills the two blocks of a battle report from the data of one battle. BattleLoot turns each piece
 * of loot into a row. BattleLosses writes a heading and a list for each side, with GetLossStr
 * adding up an army's units before any row is made. Both clear their lists first, so the same
 * object can show one report after another.
 */
#include "replay/loot_and_losses.h"

#include <map>

#include "config/find.h"
#include "config/tables/army_tables.h"
#include "config/tips.h"
#include "protocol/enums.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"

namespace {

// A forwarded report may name troops and things that don't exist.
void ShowIconAndText(Object& row, const std::string& icon, const std::string& text) {
  row.Child<Sprite>("Icon")->SetArt(engine::HasArt(icon) ? icon : "");
  row.Child<Label>("Text")->SetText(text);
}

std::string LootText(const LootUnit& unit, bool win) {
  // This is a range test, so it relies on the order of the enum: a type added between these two
  // counts as a score.
  if (unit.nType1 >= loot_type_championship_score && unit.nType1 <= loot_type_call_boss_score)
    return PelmCmn::GetNumStr(unit.nNum3);
  // The sign shown comes from `win`, not from the number: -5 reads +5 after a win. Widening to 64
  // bits first keeps abs from overflowing on the lowest 32-bit value.
  const auto amount = PelmCmn::GetNumStr(static_cast<uint64_t>(std::abs(int64_t{unit.nNum3})));
  return win ? "+" + amount : "[FF0000]-" + amount + "[-]";
}

struct LossData {
  uint32_t type = 0, level = 0;
  uint64_t dead_num = 0, hurt_num = 0;
};

void GetLossStr(List& troop_obj, const std::optional<std::vector<CombatLogArmyUnit>>& army) {
  std::map<std::string, LossData> losses;
  for (const CombatLogArmyUnit& unit : army.value_or(std::vector<CombatLogArmyUnit>())) {
    if (unit.nDeadNum9 == 0 && unit.nHurtNum8 == 0) continue;
    LossData& loss = losses[PairKey(unit.nExcelID3, unit.nLevel4)];
    // Units of the same kind and level share a row: 3 dead and 4 hurt, then 1 dead and 2 hurt,
    // make 4 dead and 6 hurt, shown as 10 losses with 4 dead.
    loss = {unit.nExcelID3, unit.nLevel4, loss.dead_num + unit.nDeadNum9,
            loss.hurt_num + unit.nHurtNum8};
  }
  troop_obj.Clear();
  // Three cases differ here: an army that the report leaves out gets no row, an empty one gets
  // "nobody", and one without losses gets "none".
  if (losses.empty() && army) troop_obj.AddRow("no_losses", army->empty() ? "nobody" : "none");
  for (int index = 0; const auto& [key, loss] : losses) {
    // The replay shows machines of level 100 as those of level 110, so this does, too.
    const uint32_t pictured = loss.type == CATAPULT && loss.level == 100 ? 110 : loss.level;
    Object& row = troop_obj.AddRow(FormatText("item{0}", index++), "loss");
    ShowIconAndText(row, PelmCmn::GetIconFromSoldierID(loss.type, pictured),
                    PelmCmn::GetSoldierDescFromMb(loss.type, loss.level).Name);
    row.Child<Label>("Figures")->SetText(
        PelmCmn::FormatTip(MB_TEXT::BATTLE_LOG_LOSS, loss.dead_num + loss.hurt_num, loss.dead_num));
  }
}

std::string NameAndGuild(const std::string& name, const std::string& guild) {
  // Escaped after joining, so that brackets in either name can't act as colour markup.
  return engine::EscapeMarkup(guild.empty() ? name : name + " (" + guild + ")");
}

std::string PlaceIf(bool told, uint32_t x, uint32_t y) {
  return told ? FormatText("({0},{1})", x, y) : "";
}

bool AllyDefended(uint32_t type) {
  return type == combat_type_pvp_assist_defender || type == combat_type_occupy_assist_defender;
}

// Allies and besiegers stand out in green; an ordinary defender keeps the label's own colour.
std::string DefenderRole(uint32_t type) {
  const auto green = [](int32_t tip) { return "[00FF00]" + PelmCmn::FormatTip(tip) + "[-]"; };
  if (AllyDefended(type)) return green(MB_TEXT::ASSISTANT_TITLE);
  if (type == combat_type_pvp_occupier || type == combat_type_occupy_occupier ||
      type == combat_type_rescue)
    return green(MB_TEXT::BESIEGER_TITLE);
  return PelmCmn::FormatTip(MB_TEXT::DEFENDER_TITLE);
}

}  // namespace

bool IsOffTheMap(uint32_t combat_type) {
  return combat_type == combat_type_victor_path || combat_type == combat_type_elite_challenge ||
         combat_type == combat_type_bt_deploy || combat_type == combat_type_global_mine;
}

void BattleLoot::ShowReward(std::span<const LootUnit> loot_data, bool win) {
  award_obj->Clear();
  for (int index = 0; const LootUnit& unit : loot_data)
    ShowIconAndText(award_obj->AddRow(FormatText("item{0:D2}", index++)),
                    PelmCmn::GetIconNameFromLootUnit(unit), LootText(unit, win));
  no_loot->Show(loot_data.empty());
}

void BattleLosses::ShowLossDetail(const CombatData& combat_data, bool places) {
  const CombatData& battle = combat_data;
  const uint32_t type = battle.nCombatType;
  // IsOffTheMap doesn't cover combat_type_global_mine_pvp, which hides its places as well and so
  // is tested separately.
  places = places && !IsOffTheMap(type) && type != combat_type_global_mine_pvp;

  attack_loss_title->SetText(PelmCmn::FormatTip(MB_TEXT::ATTACK_TITLE) + " " +
                             NameAndGuild(battle.AttackerName, battle.AttackerGuild));
  attack_place->SetText(PlaceIf(places, battle.nAttackerPosX, battle.nAttackerPosY));
  GetLossStr(*attack_loss_troop_obj, battle.AttackArmyArray);

  defense_loss_title->SetText(DefenderRole(type) + " " +
                              NameAndGuild(battle.DefenderName, battle.DefenderGuild));
  // If an ally defended, only the attacker's place is told.
  defense_place->SetText(
      PlaceIf(places && !AllyDefended(type), battle.nDefenderPosX, battle.nDefenderPosY));
  GetLossStr(*defense_loss_troop_obj, battle.DefenderArmyArray);
  // Comes last, so that a new report opens at its top even if the one before was scrolled down.
  loss_scroll->ToStart();
}
