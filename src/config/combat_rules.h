#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/player_facts.h"
#include "config/tables/army_tables.h"
#include "config/tables/expedition_tables.h"
#include "config/tables/item_tables.h"

inline namespace CMNCMD {

namespace PropertyType {
enum : uint32_t { ATK = 1, DEF = 2, CRIT = 3, RESIST = 4, AVOID = 5, ACCURATE = 6 };
}  // namespace PropertyType

struct PropertyIconInfo {
  std::string icon_name{}, title{};
  uint32_t num = 0;  // per cent
};

}  // namespace CMNCMD

namespace PelmCmn {

// What the player's progress adds to a property of a soldier type, as a fraction. The local server
// passes facts and tables of its own.
float CalcTechAdd(uint32_t soldier_type, uint32_t property, const PlayerFacts& facts = player_facts,
                  const Tables& tables = CommonMB::tables);
float CalcSkillAdd(uint32_t soldier_type, uint32_t property,
                   const PlayerFacts& facts = player_facts,
                   const Tables& tables = CommonMB::tables);
float CalcGuildTechAdd(uint32_t property, const PlayerFacts& facts = player_facts,
                       const Tables& tables = CommonMB::tables);
float CalcEquipAdd(uint32_t property, const PlayerFacts& facts = player_facts,
                   const Tables& tables = CommonMB::tables);
float CalSoldierTotalAdd(uint32_t soldier_type, uint32_t property,
                         const PlayerFacts& facts = player_facts,
                         const Tables& tables = CommonMB::tables);

uint32_t CalcBaseForce(uint32_t soldier_type, uint32_t soldier_level, uint32_t num,
                       const PlayerFacts& facts = player_facts,
                       const Tables& tables = CommonMB::tables);
int32_t CalcNPCForce(float force, int32_t num);
int32_t GetBTLevelForce(const BTMBInfo& bt_info, const Tables& tables = CommonMB::tables);

// How many soldiers one position of a formation may hold: by the player's level, by the command
// skill on top of that, and in total.
uint32_t GetComOfChar(const PlayerFacts& facts = player_facts,
                      const Tables& tables = CommonMB::tables);
uint32_t GetAddCom(const PlayerFacts& facts = player_facts,
                   const Tables& tables = CommonMB::tables);
uint32_t GetTotalCom(const PlayerFacts& facts = player_facts,
                     const Tables& tables = CommonMB::tables);

// The total experience needed for all levels up to this one.
uint32_t GetEquipSynthExp(uint32_t excel_id, uint32_t level,
                          const Tables& tables = CommonMB::tables);
std::vector<PropertyIconInfo> GetEquipValidProperty(const EquipInfo& equip_info);

// Names the last bonus that the soldier has.
std::string GetSoldierTalentStr(const SoldierMBInfo& soldier_info);
// Gives the soldier types that are strong and weak against this one. A type that no row names keeps
// its old value.
void GetCounterSoldier(int32_t soldier_type, int32_t& strong_soldier, int32_t& weak_soldier,
                       const Tables& tables = CommonMB::tables);
// The rates are the same for all battle types.
const ArmyDeathRate& GetSoldierDeathRateFromMb(int32_t ExcelID, int32_t Level, int32_t BattleType,
                                               const PlayerFacts& facts = player_facts,
                                               const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
