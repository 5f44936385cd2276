#include "config/combat_rules.h"

#include "config/find.h"
#include "config/numbers.h"
#include "config/player_facts.h"
#include "config/tables/guild_tables.h"
#include "config/tables/research_tables.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "protocol/skills.h"

namespace {

// The attack and defence bonuses of the four soldier types have consecutive ids, starting at
// `first`. Returns 0, which no row has, for anything else.
uint32_t BonusId(uint32_t first, uint32_t soldier_type, uint32_t property) {
  const bool has_one = soldier_type >= 1 && soldier_type <= 4 &&
                       (property == PropertyType::ATK || property == PropertyType::DEF);
  return has_one ? first + 2 * (soldier_type - 1) + (property - PropertyType::ATK) : 0;
}

struct Property {
  const char* icon;
  int32_t title;
  float EquipInfo::*of_equip;
  float SoldierMBInfo::*of_soldier;
};

// In the order of PropertyType.
constexpr Property kProperties[] = {
    {"atk_icon", MB_TEXT::ATK_TITLE, &EquipInfo::Attack, &SoldierMBInfo::ATKAdd},
    {"def_icon", MB_TEXT::DEF_TITLE, &EquipInfo::Defense, &SoldierMBInfo::DEFAdd},
    {"crit_icon", MB_TEXT::CRIT_TITLE, &EquipInfo::Crit, &SoldierMBInfo::CritAdd},
    {"resist_icon", MB_TEXT::RESIST_TITLE, &EquipInfo::Resist, &SoldierMBInfo::ResistAdd},
    {"avoid_icon", MB_TEXT::AVOID_TITLE, &EquipInfo::Avoid, &SoldierMBInfo::AvoidAdd},
    {"accurate_icon", MB_TEXT::ACCURATE_TITLE, &EquipInfo::Accurate, &SoldierMBInfo::AccurateAdd},
};

}  // namespace

namespace PelmCmn {

float CalcTechAdd(uint32_t soldier_type, uint32_t property, const PlayerFacts& facts,
                  const Tables& tables) {
  const uint32_t id = BonusId(100, soldier_type, property);
  return GetTechInfoFromMb(id, facts.research_level(id), tables).Effect;
}

float CalcSkillAdd(uint32_t soldier_type, uint32_t property, const PlayerFacts& facts,
                   const Tables& tables) {
  const uint32_t id = BonusId(1, soldier_type, property);
  return GetSkillInfoFromMb(id, facts.skill_level(id), tables).Effect;
}

float CalcGuildTechAdd(uint32_t property, const PlayerFacts& facts, const Tables& tables) {
  return GetGuildTechInfo(property, facts.guild_tech_level(property), tables).Effect;
}

float CalcEquipAdd(uint32_t property, const PlayerFacts& facts, const Tables& tables) {
  if (property < PropertyType::ATK || property > PropertyType::ACCURATE) return 0;
  const auto field = kProperties[property - PropertyType::ATK].of_equip;
  float sum = 0;
  for (const auto& [id, level] : facts.worn_equipment()) {
    sum += GetEquipInfo(id, level, tables).*field;
  }
  return sum;
}

float CalSoldierTotalAdd(uint32_t soldier_type, uint32_t property, const PlayerFacts& facts,
                         const Tables& tables) {
  return CalcEquipAdd(property, facts, tables) +
         CalcSkillAdd(soldier_type, property, facts, tables) +
         CalcTechAdd(soldier_type, property, facts, tables) +
         CalcGuildTechAdd(property, facts, tables);
}

uint32_t CalcBaseForce(uint32_t soldier_type, uint32_t soldier_level, uint32_t num,
                       const PlayerFacts& facts, const Tables& tables) {
  const auto add = [&](uint32_t property) {
    return CalcTechAdd(soldier_type, property, facts, tables) +
           CalcSkillAdd(soldier_type, property, facts, tables);
  };
  const float force = GetSoldierInfoFromMb(static_cast<int32_t>(soldier_type),
                                           static_cast<int32_t>(soldier_level), tables)
                          .Force;
  const float each = force * (add(PropertyType::ATK) + 1 + add(PropertyType::DEF));
  return ToInteger<uint32_t>(std::ceil(static_cast<float>(num) * each));
}

int32_t CalcNPCForce(float force, int32_t num) {
  return ToInteger<int32_t>(std::floor(force * static_cast<float>(num)));
}

int32_t GetBTLevelForce(const BTMBInfo& bt_info, const Tables& tables) {
  if (bt_info.Stage == 0) return 0;
  const size_t troops =
      std::min({bt_info.ArmyList.size(), bt_info.ArmyLevelList.size(), bt_info.ArmyNumList.size()});
  int64_t sum = 0;
  for (size_t i = 0; i < troops; ++i) {
    const auto& soldier =
        GetSoldierInfoFromMb(static_cast<int32_t>(bt_info.ArmyList[i]),
                             static_cast<int32_t>(bt_info.ArmyLevelList[i]), tables);
    sum += CalcNPCForce(soldier.Force, static_cast<int32_t>(bt_info.ArmyNumList[i]));
  }
  const float strength = static_cast<float>(sum) * (bt_info.AtkAdd + 1 + bt_info.DefAdd);
  const float luck = bt_info.Crit + 1 + bt_info.Resist + bt_info.Accurate + bt_info.Avoid;
  return ToInteger<int32_t>(std::floor(strength * luck));
}

uint32_t GetComOfChar(const PlayerFacts& facts, const Tables& tables) {
  const CharTemplate& character = tables.CharTemplate_Info;
  return character.BaseCom + character.GrowCom * (facts.level() - 1);
}

uint32_t GetAddCom(const PlayerFacts& facts, const Tables& tables) {
  const uint32_t level = facts.skill_level(kCommandSkill);
  return ToInteger<uint32_t>(GetSkillInfoFromMb(kCommandSkill, level, tables).Effect);
}

uint32_t GetTotalCom(const PlayerFacts& facts, const Tables& tables) {
  return GetComOfChar(facts, tables) + GetAddCom(facts, tables);
}

uint32_t GetEquipSynthExp(uint32_t excel_id, uint32_t level, const Tables& tables) {
  uint32_t sum = 0;
  for (const EquipInfo& row : tables.EquipInfo_List) {
    const bool counts = row.ExcelID == excel_id && row.Level >= 1 && row.Level <= level;
    if (counts && &row == &GetEquipInfo(excel_id, row.Level, tables)) sum += row.Exp;
  }
  return sum;
}

std::vector<PropertyIconInfo> GetEquipValidProperty(const EquipInfo& equip_info) {
  std::vector<PropertyIconInfo> shown;
  for (const Property& property : kProperties) {
    const float value = equip_info.*property.of_equip;
    if (value <= 0) continue;
    shown.push_back(
        {property.icon, GetWarnErrTipFromMB(property.title), RoundToEven<uint32_t>(value * 100)});
  }
  return shown;
}

std::string GetSoldierTalentStr(const SoldierMBInfo& soldier_info) {
  std::string text = GetWarnErrTipFromMB(MB_TEXT::SOLDIER_TALENT);
  for (const Property& property : kProperties) {
    const float value = soldier_info.*property.of_soldier;
    if (value <= 0) continue;
    text = FormatTip(MB_TEXT::TROOPS_GIFT_STR, GetWarnErrTipFromMB(property.title),
                     RoundToEven<int32_t>(value * 100));
  }
  return text;
}

void GetCounterSoldier(int32_t soldier_type, int32_t& strong_soldier, int32_t& weak_soldier,
                       const Tables& tables) {
  for (const SoldierCounterData& row : tables.SoldierCounterList) {
    if (row.SoldierID1 == soldier_type) weak_soldier = row.CounterSoldierID2;
    if (row.CounterSoldierID2 == soldier_type) strong_soldier = row.SoldierID1;
  }
}

const ArmyDeathRate& GetSoldierDeathRateFromMb(int32_t ExcelID, int32_t Level, int32_t,
                                               const PlayerFacts& facts, const Tables& tables) {
  const auto& rates = tables.ArmyDeathRateList;
  const int32_t selected = facts.selected_server();
  const bool has_own = std::any_of(rates.begin(), rates.end(), [=](const ArmyDeathRate& row) {
    return row.ServerID == selected;
  });
  // The rows of server 0 are for all servers that have none of their own.
  const int32_t server = has_own ? selected : 0;
  return FindFirst(rates, [=](const ArmyDeathRate& row) {
    return row.ServerID == server && row.ExcelID == ExcelID && row.Level == Level;
  });
}

}  // namespace PelmCmn
