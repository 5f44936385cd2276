#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "config/switches.h"
#include "config/tables/army_tables.h"
#include "config/tables/city_tables.h"
#include "config/tables/contest_tables.h"
#include "config/tables/event_tables.h"
#include "config/tables/expedition_tables.h"
#include "config/tables/guild_tables.h"
#include "config/tables/help_tables.h"
#include "config/tables/item_tables.h"
#include "config/tables/player_tables.h"
#include "config/tables/quest_tables.h"
#include "config/tables/research_tables.h"
#include "config/tables/server_tables.h"
#include "config/tables/store_tables.h"
#include "config/tables/world_tables.h"

// All configuration tables. They are filled once, at login, and only read from then on. Maps that
// are indexed by two numbers have keys such as "100_3". Where a field's name is hard to guess, the
// first line of its table in resources/MB/Update has a plain one.
// No {} after a container: every file that includes this would instantiate its members.
struct Tables {
  // Built into the game
  std::map<std::string, std::string> Config_Map;
  std::string ClientVersion;
  int32_t AppID{};
  std::string TermText;

  // Servers and switches
  std::map<int32_t, ServerVersion> ServerVersion_Map;
  std::map<std::string, ServerInfo> ServerInfo_Map;
  std::vector<ServerControl> ServerControl_List;
  std::map<uint32_t, CmnDefineMBInfo> CmnDefineMBInfo_Map;
  std::map<uint32_t, CmnDefineFloatMBInfo> CmnDefineFloatMBInfo_Map;

  // Texts
  std::map<int32_t, std::string> Warn_Err_Tips_Map;
  std::map<uint32_t, HelpInfo> HelpInfo_Map;
  std::map<uint32_t, InstanceMBInfo> InstanceMBInfo_Map;
  std::vector<std::string> BadNameList;
  std::vector<std::vector<std::string>> PlayerNames, PlayerNamesEn;  // by column

  // The player
  CharTemplate CharTemplate_Info{};
  std::map<uint32_t, CharLevelExp> CharLevelExp_Map;
  std::map<int32_t, VipRightInfo> VipRightInfo_Map;
  FriendQuotaInfo FriendQuota_Info{};
  std::map<int32_t, ChangeNameInfo> ChangeNameInfo_Map;
  float HeroTopGrow{};

  // The city
  std::map<int32_t, std::map<int32_t, BuildingInfo>> BuildingInfo_Map;
  std::map<int32_t, BuildingDesc> BuildingDesc_Map;
  std::map<uint32_t, CastleInfo> CastleInfo_Map;
  std::map<uint32_t, BarrackInfo> BarrackInfo_Map;
  std::map<uint32_t, MechPlantInfo> MechPlantInfo_Map;
  std::map<uint32_t, CityWallInfo> CityWallInfo_Map;
  std::map<uint32_t, WareHouseInfo> WareHouseInfo_Map;
  std::map<uint32_t, UniversityInfo> UniversityInfo_Map;
  std::map<uint32_t, WorkShopInfo> WorkShopInfo_Map;
  MarketConfig MarketConfig_Cfg{};
  std::map<uint32_t, MarketInfo> MarketInfo_Map;
  std::map<uint32_t, GoldMarketLevel> GoldMarketLevel_Map;  // no table fills it
  std::map<std::string, CityResInfo> CityResInfo_Map;
  std::map<uint32_t, BuildQueue> BuildQueue_Map;
  std::map<uint32_t, ChangeResPrice> ChangeResPrice_Map;
  std::map<uint32_t, BuildingNum> BuildingNum_Map;
  float SiegeDebuff{};
  AccelerateInfo Accelerate_Info{};
  std::map<int32_t, float> Accelerate_Discount_Map;

  // The army
  std::vector<SoldierMBInfo> SoldierMB_List;
  std::vector<SoldierDescInfo> SoldierDesc_List;
  std::vector<SoldierCounterData> SoldierCounterList;
  std::vector<MechMBInfo> MechMBInfo_List;
  std::map<std::string, UpgradeMechInfo> UpgradeMechInfo_Map;
  std::vector<ArmyDeathRate> ArmyDeathRateList;

  // Skills and research
  std::map<uint32_t, std::map<uint32_t, SkillInfo>> SkillInfo_Map;
  std::map<uint32_t, SkillDesc> SkillDesc_Map;
  uint32_t ResetSkillDiamond{};
  std::map<uint32_t, std::map<uint32_t, TechInfo>> TechInfo_Map;
  std::map<uint32_t, TechDesc> TechDesc_Map;
  std::map<std::string, SpecialTechInfo> SpecialTechInfo_Map;
  std::map<uint32_t, SpecialTechDesc> SpecialTechDesc_Map;

  // Items
  std::map<uint32_t, ItemInfo> ItemInfo_Map;
  std::vector<EquipInfo> EquipInfo_List;
  std::map<uint32_t, EquipDescInfo> EquipDescInfo_Map;
  std::map<uint32_t, EquipMakeInfo> EquipMakeInfo_Map;
  std::vector<WorkShopItem> WorkShopItem_List;
  WorkShopCrystalItem WorkShopCrystalItem_Info{};
  std::map<uint32_t, StatusInfo> StatusInfo_Map;
  std::map<uint32_t, ShopItemInfo> ShopInfo_Map;

  // Guilds
  std::map<uint32_t, GuildInfo> GuildInfo_Map;
  uint32_t CreateGuild_Cost{}, QuitGuildTimeLimit{};
  std::map<uint32_t, GuildRight> GuildRight_Map;
  std::map<std::string, GuildTechInfo> GuildTechInfo_Map;
  std::map<uint32_t, GuildDonationInfo> GuildDonationInfo_Map;
  std::vector<GuildInstanceInfo> GuildInstanceInfo_List;
  uint32_t GuildInstanceChallengeNum{}, AddGuildInstancePrice{};
  AllianceCrystalCfg AllianceCrystal_Cfg{};
  std::map<uint32_t, AllianceCrystalCaveInfo> AllianceCrystalCaveInfo_Map;
  std::map<int32_t, AllianceCrystalCaveDesc> AllianceCrystalCaveDesc_Map;
  int32_t CreateAllianceGold{}, AllianceContributeRate{};
  std::map<int32_t, AllianceInfo> AllianceInfo_Map;

  // Quests
  std::map<uint32_t, NewbieGuideMBInfo> NewbieGuideMBInfo_Map;
  std::map<int32_t, NewBieQuestInfo> NewBieQuestInfo_Map;
  std::vector<CharQuestInfo> CharQuestInfo_List;
  std::vector<BuildQuestInfo> BuildQuestInfo_List;
  std::vector<DailyQuestInfo> DailyQuestInfo_List;
  std::map<uint32_t, GuideQuestInfo> GuideQuestInfo_Map;
  std::vector<ContinuesLoginReward> ContinuesLoginReward_List;
  DailyQuestDescInfo DailyQuestDesc_Info{};

  // The store
  std::map<float, RechargeDiamond> RechargeDiamond_Map;
  std::map<uint32_t, FreeGemInfo> FreeGemInfo_Map;
  FirstBuyReward FirstBuyReward_Info{};
  std::map<int32_t, TotalBuyReward> TotalBuyReward_Map;
  std::map<uint32_t, LotteryMBInfo> LotteryInfo_Map;

  // Events
  std::vector<EventInfo> EventInfo_List;
  std::vector<ServerEventInfo> ServerEventInfo_List;
  std::map<int32_t, VevuruZoviviDesc> VevuruZoviviDesc_Map;
  std::map<uint32_t, DevelopPointDesc> DevelopPoint_Map;
  std::vector<AchieveReward> AchieveRewardList;
  std::vector<UniversalPersonalReward> UniversalPersonalRewardList;
  std::vector<UniversalAllianceReward> UniversalAllianceRewardList;

  // Arena, championship, grail war
  ArenaInfo Arena_Info{};
  std::map<int32_t, ArenaEventDesc> ArenaEventDesc_Map;
  std::vector<ArenaEventScore> ArenaEventScoreList;
  std::vector<ChampionSoldierScore> ChampionSoldierScoreList;
  ChampionCfg Champion_Cfg{};
  std::map<int32_t, ChampionDesc> ChampionDesc_Map;
  std::map<int32_t, HolyGrailWarDesc> HolyGrailWarDesc_Map;
  std::map<uint32_t, HolyCityInfo> HolyCityInfo_Map;

  // Campaign, buried treasure, world conquest, dragons
  std::map<std::string, VictorPathInfo> VictorPathInfo_Map;
  std::map<std::string, VictorPathDesc> VictorPathDesc_Map;
  VictorPathCfg VictorPath_Cfg{};
  std::map<std::string, BTMBInfo> BTMBInfo_Map;
  BTCfg BT_Cfg{};
  std::map<uint32_t, BTDesc> BTDesc_Map;
  std::map<uint32_t, WorldConquestInfo> WorldConquestInfo_Map;
  std::map<uint32_t, WorldConquestDesc> WorldConquestDesc_Map;
  WorldConquestCfg WorldConquest_Cfg{};
  uint32_t WCShadowPrice{};
  float DragonMedalRatio{};
  uint32_t DragonRefreshTime{}, DragonMedalResRate{};
  std::map<int32_t, DragonTamerDesc> DragonTamerDesc_Map;
  std::map<int32_t, DragonSummonDesc> DragonSummonDesc_Map;
  std::map<uint32_t, InstanceDescMBInfo> InstanceDescMBInfo_Map;
  std::vector<WildBossMBInfo> WildBossMBInfo_List;
  std::map<uint32_t, WildBossMBInfo> WildBossMBInfo_Map;

  // The world
  std::vector<WorldResInfo> WorldResInfo_List;
  std::map<uint32_t, CrystalMineInfo> CrystalMineInfo_Map;
  std::map<uint32_t, uint32_t> DetectInfo_Map;  // gold that scouting costs, by the target's level
  std::map<uint32_t, NanBeizhanMBInfo> NanBeizhanInfo_Map;
  std::map<int32_t, WorldGoldMineAreaInfo> WorldGoldMineArea_Map;
  std::map<int32_t, WorldGoldMineInfo> WorldGoldMineInfo_Map;
};
