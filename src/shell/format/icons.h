// Which picture stands for what. Anything without one gets "transparent", which draws nothing.
#pragma once
#include <cstdint>
#include <string>

#include "config/combat_rules.h"
#include "protocol/battle.h"
#include "protocol/lottery.h"
#include "shell/engine_names.h"

namespace PelmCmn {

// clang-format off
inline std::string GetTransparentPic()    { return "transparent"; }
inline std::string GetDiamondIconName()   { return "diamond_icon"; }
inline std::string GetGoldIconName()      { return "goldicon"; }
inline std::string GetOilIconName()       { return "oilicon"; }
inline std::string GetSiliconIconName()   { return "siliconicon"; }
inline std::string GetIronIconName()      { return "oreicon"; }
inline std::string GetMedalIconName()     { return "medal"; }  // given
inline std::string GetExpIconName()       { return "exp"; }
inline std::string GetDrawPointName()     { return "draw_point"; }  // given
inline std::string GetChampionScoreIcon() { return "champion_score"; }
inline std::string GetHolyGrailIcon()     { return "grail"; }
inline std::string GetDragonMedalIcon()   { return "dragon_medal"; }
inline std::string GetCrystalMineIcon()   { return "crystalmine"; }
// clang-format on

std::string GetStarIconName(bool complete_star);
std::string GetIsOkPic(bool IsOk);  // the mark for a condition that is met or not
inline void ShowIsOkIcon(Sprite& icon, bool IsOk) { icon.SetArt(GetIsOkPic(IsOk)); }

std::string GetIconFromSoldierID(uint32_t excel_id, uint32_t level);
std::string GetVPLevelIconName(uint32_t stage, uint32_t level);  // for a level of the campaign
std::string GetCharPicName(uint32_t model_id);                   // a player's large portrait
std::string GetCharIconName(int32_t model_id);     // a player's portrait in the top bar
std::string GetCharSmpIconName(int32_t model_id);  // a player's small portrait
bool CheckMale(uint32_t head_id);
std::string GetHolyCityIcon(uint32_t type);
std::string GetTroopIconFromID(uint32_t ExcelID);     // given
std::string GetTroopBigIconFromID(uint32_t ExcelID);  // given

std::string GetResIconName(uint32_t res_type);   // by RESOURCE_TYPE
std::string GetPropertyIconName(uint32_t type);  // by PropertyType
std::string GetBuildingIcon(uint32_t ID);        // by BuildingSort
std::string GetIconNameFromLootUnit(const LootUnit& unit);
std::string GetIconNameFromLotteryUnit(const LotteryUnit& unit);
std::string GetIconNameByTypeID(uint32_t type, uint32_t excel_id);  // by AWARD_TYPE

}  // namespace PelmCmn
