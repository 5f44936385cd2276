// The paths of the windows: where the layout of each lies, and the name that it bears while open.
// A few, such as "LoadingBg", have no folder and are written where they are opened.
#pragma once

namespace PrefabName {

using Path = const char*;

inline constexpr Path CharInfoWin = "CharInfo/CharInfoWin";
inline constexpr Path CharSkillInfoWin = "CharInfo/CharSkillInfoWin";
inline constexpr Path CharComIntroWin = "CharInfo/CharComIntroWin";
inline constexpr Path PlayerSmpInfoWin = "CharInfo/PlayerSmpInfoWin";

inline constexpr Path BarrackWin = "Army/BarrackWin";
inline constexpr Path UpgradeSoldierWin = "Army/UpgradeSoldierWin";
inline constexpr Path SelectSoldierWin = "Army/SelectSoldierWin";
inline constexpr Path BuildBarrackWin = "Army/BuildBarrackWin";

inline constexpr Path SoldierDeployWin = "March/SoldierDeployWin";
inline constexpr Path ArmyInfoWin = "March/ArmyInfoWin";
inline constexpr Path ArmyDetailInfoWin = "March/ArmyDetailInfoWin";
inline constexpr Path DefenseWarnWin = "March/DefenseWarnWin";
inline constexpr Path MarchDetailWin = "March/MarchDetailWin";
inline constexpr Path AssistWarnWin = "March/AssistWarnWin";
inline constexpr Path AssistTroopDetailWin = "March/AssistTroopDetailWin";
inline constexpr Path ArmyFormationWin = "March/ArmyFormationWin";
inline constexpr Path SiegeDetailWin = "March/SiegeDetailWin";
inline constexpr Path BesiegedWarnWin = "March/BesiegedWarnWin";
inline constexpr Path AssistCounterSiegeWin = "March/AssistCounterSiegeWin";
inline constexpr Path EnemyTroopWin = "March/EnemyTroopWin";

inline constexpr Path VPLaunchWin = "VP/VPLaunchWin";
inline constexpr Path VPStageWin = "VP/VPStageWin";
inline constexpr Path VPDelpoyWin = "VP/VPDeployWin";
inline constexpr Path VPBattleResultWin = "VP/VPBattleResultWin";
inline constexpr Path VPBattleLogWin = "VP/VPBattleLogWin";

inline constexpr Path WCBattleResultWin = "WC/WCBattleResultWin";

inline constexpr Path PopWarnWin = "PopWindow/PopWarnWin";
inline constexpr Path PopLackDiamondWin = "PopWindow/PopLackDiamondWin";
inline constexpr Path PopAccelatePin = "PopWindow/PopAccelatePin";
inline constexpr Path PopConfirmWin = "PopWindow/PopConfirmWin";
inline constexpr Path PromptWin = "PopWindow/PromptWin";
inline constexpr Path LackBuildQueueWin = "PopWindow/LackBuildQueueWin";
inline constexpr Path LackVipWin = "PopWindow/LackVipWin";
inline constexpr Path LevelUpWin = "PopWindow/LevelUpWin";
inline constexpr Path YouWonWin = "PopWindow/YouWonWin";
inline constexpr Path YouLostWin = "PopWindow/YouLostWin";
inline constexpr Path PopSiegeWarnWin = "PopWindow/PopSiegeWarnWin";

inline constexpr Path BattleScene = "Battle/BattleScene";
inline constexpr Path BattleLogWin = "Battle/BattleLogWin";
inline constexpr Path BattleResultLose = "Battle/BattleResultLose";
inline constexpr Path DetectResultWin = "Battle/DetectResultWin";

inline constexpr Path WorldMapLocateWin = "WorldMap/WorldMapLocateWin";
inline constexpr Path WorldResInfoWin = "WorldMap/WorldResInfoWin";
inline constexpr Path WorldPlayerInfoWin = "WorldMap/WorldPlayerInfoWin";
inline constexpr Path MoveCityWin = "WorldMap/MoveCityWin";
inline constexpr Path WorldCrystalMineInfoWin = "WorldMap/WorldCrystalMineInfoWin";

inline constexpr Path BuildWin = "Building/BuildWin";
inline constexpr Path CastleInfoWin = "Building/CastleInfoWin";
inline constexpr Path WareHouseInfoWin = "Building/WareHouseInfoWin";
inline constexpr Path ResBuildingInfoWin = "Building/ResBuildingInfoWin";
inline constexpr Path ChangeResBuildingWin = "Building/ChangeResBuildingWin";

inline constexpr Path UniversityWin = "Technology/UniversityWin";

inline constexpr Path WorkShopWin = "Workshop/WorkshopWin";
inline constexpr Path EquipMaterialHelpWin = "Workshop/EquipMaterialHelpWin";

inline constexpr Path ItemsWin = "Items/ItemsWin";
inline constexpr Path UseItemWin = "Items/UseItemWin";
inline constexpr Path ChangeNameWin = "Items/ChangeNameWin";
inline constexpr Path ChestInfoWin = "Items/ChestInfoWin";
inline constexpr Path BuyEquipMaterialWin = "Items/BuyEquipMaterialWin";
inline constexpr Path ChangeHeadWin = "Items/ChangeHeadWin";
inline constexpr Path BuyMedalWin = "Items/BuyMedalWin";
inline constexpr Path UseDragonEggWin = "Items/UseDragonEggWin";
inline constexpr Path ItemInfoWin = "Items/ItemInfoWin";

inline constexpr Path EquipWin = "Equip/EquipInfoWin";

inline constexpr Path CollectPosWin = "Favorite/CollectPosWin";
inline constexpr Path FavoriteWin = "Favorite/FavoriteWin";

inline constexpr Path AccelerateWin = "AccelerateWin/AccelerateWin";

inline constexpr Path MessageWin = "Message/MessageWin";
inline constexpr Path WriteMessageWin = "Message/WriteMessageWin";
inline constexpr Path WriteSpecialMessageWin = "Message/WriteSpecialMessageWin";
inline constexpr Path AnnounceWin = "Message/AnnounceWin";

inline constexpr Path CityWallWin = "CityWall/CityWallWin";

inline constexpr Path KingdomStatusWin = "KingdomStatus/KingdomStatusWin";
inline constexpr Path SmpBuildInfoWin = "KingdomStatus/SmpBuildInfoWin";

inline constexpr Path QuestWin = "Quest/QuestWin";

inline constexpr Path GuildCreateWin = "Guild/GuildCreateWin";
inline constexpr Path GuildInfoWin = "Guild/GuildInfoWin";
inline constexpr Path GuildCardWin = "Guild/GuildCardWin";
inline constexpr Path GuildApplyWin = "Guild/GuildApplyWin";
inline constexpr Path GuildMemberWin = "Guild/GuildMemberWin";
inline constexpr Path GuildAbdicateWin = "Guild/GuildAbdicateWin";
inline constexpr Path GuildIntroWin = "Guild/GuildIntroWin";
inline constexpr Path GuildDonateWin = "Guild/GuildDonateWin";
inline constexpr Path DonateTechIntroWin = "Guild/DonateTechIntroWin";
inline constexpr Path DonationIntroWin = "Guild/DonationIntroWin";
inline constexpr Path GuildInstanceScene = "Guild/GuildInstanceScene";
inline constexpr Path GuildInstanceStageWin = "Guild/GuildInstanceStageWin";
inline constexpr Path GIBattleLogWin = "Guild/GIBattleLogWin";
inline constexpr Path GuildCommentWin = "Guild/GuildCommentWin";
inline constexpr Path GuildWriteCommentWin = "Guild/GuildWriteCommentWin";
inline constexpr Path GuildWarSituationWin = "Guild/GuildWarSituationWin";
inline constexpr Path GuildGiftWin = "Guild/GuildGiftWin";

inline constexpr Path RankWin = "Rank/RankWin";

inline constexpr Path ChatCharInfoWin = "Chat/ChatCharInfoWin";

inline constexpr Path SettingWin = "Setting/SettingWin";
inline constexpr Path ModifyPassWin = "Setting/ModifyPassWin";
inline constexpr Path RegisterAccountWin = "Setting/RegisterAccountWin";
inline constexpr Path RedeemWin = "Setting/RedeemWin";
inline constexpr Path TermWin = "Setting/TermWin";

inline constexpr Path DrawInfoWin = "Draw/DrawInfoWin";

inline constexpr Path VIPInfoWin = "VIP/VIPInfoWin";
inline constexpr Path LoginRewardWin = "VIP/LoginRewardWin";

inline constexpr Path RechargeWinApple = "RechargeWin/RechargeWinApple";

inline constexpr Path FriendWin = "Friend/FriendWin";
inline constexpr Path FriendApplyWin = "Friend/FriendApplyWin";
inline constexpr Path FriendMemberWin = "Friend/FriendMemberWin";
inline constexpr Path SNSWin = "Friend/SNSWin";

inline constexpr Path ArenaWin = "Arena/ArenaWin";
inline constexpr Path ChallengeLogWin = "Arena/ChallengeLogWin";
inline constexpr Path ArenaLoseWin = "Arena/ArenaLoseWin";
inline constexpr Path ArenaWonWin = "Arena/ArenaWonWin";
inline constexpr Path ArenaEventWin = "Arena/ArenaEventWin";

inline constexpr Path BTStageWin = "BT/BTStageWin";
inline constexpr Path BTTeamListWin = "BT/BTTeamListWin";
inline constexpr Path BTRoomWin = "BT/BTRoomWin";
inline constexpr Path BTBattleWin = "BT/BTBattleWin";
inline constexpr Path BTArmyInfoWin = "BT/BTArmyInfoWin";
inline constexpr Path BTTeamInfoWin = "BT/BTTeamInfoWin";
inline constexpr Path BTLootInfoWin = "BT/BTLootInfoWin";
inline constexpr Path BTLevelTroopWin = "BT/BTLevelTroopWin";
inline constexpr Path BTResultWin = "BT/BTResultWin";

inline constexpr Path LimitShopWin = "LimitShop/LimitShopWin";

inline constexpr Path FreeGemWin = "FreeGem/FreeGemWin";

inline constexpr Path EventWin = "Event/EventWin";
inline constexpr Path FirstBuyWin = "Event/FirstBuyWin";
inline constexpr Path TotalBuyWin = "Event/TotalBuyWin";
inline constexpr Path AchievementWin = "Event/AchievementWin";
inline constexpr Path EventIntroWin = "Event/EventIntroWin";
inline constexpr Path UniversalEventWin = "Event/UniversalEventWin";

inline constexpr Path ChampionWin = "Champion/ChampionWin";

inline constexpr Path HolyGrailWarWin = "HolyGrailWar/HolyGrailWarWin";
inline constexpr Path HolyCityWin = "HolyGrailWar/HolyCityWin";

inline constexpr Path MarketWin = "Market/MarketWin";
inline constexpr Path MarketOfferWin = "Market/MarketOfferWin";
inline constexpr Path MarketAllianceRequestWin = "Market/MarketAllianceRequestWin";

inline constexpr Path VevuruZoviviWin = "VevuruZovivi/VevuruZoviviWin";

inline constexpr Path AllianceCrystalScene = "AllianceCrystal/AllianceCrystalScene";
inline constexpr Path AllianceCrystalWin = "AllianceCrystal/AllianceCrystalWin";
inline constexpr Path AllianceCaveDefenderWin = "AllianceCrystal/AllianceCaveDefenderWin";
inline constexpr Path AllianceCaveNPCWin = "AllianceCrystal/AllianceCaveNPCWin";

inline constexpr Path DragonTamerWin = "DragonTamer/DragonTamerWin";
inline constexpr Path DragonInfoWin = "DragonTamer/DragonInfoWin";
inline constexpr Path DragonAllianceRecordWin = "DragonTamer/DragonAllianceRecordWin";

inline constexpr Path DragonSummonWin = "DragonSummon/DragonSummonWin";
inline constexpr Path DragonSummonDonateWin = "DragonSummon/DragonSummonDonateWin";
inline constexpr Path DragonInfoSummonWin = "DragonSummon/DragonInfoSummonWin";
inline constexpr Path DragonDonationRecordWin = "DragonSummon/DragonDonationRecordWin";

inline constexpr Path DestroyerWin = "Destroyer/DestroyerWin";

inline constexpr Path AircraftCarrierWin = "AircraftCarrier/AircraftCarrierWin";

inline constexpr Path MechPlantWin = "Mech/MechPlantWin";
inline constexpr Path UpgradeMechWin = "Mech/UpgradeMechWin";

inline constexpr Path OceanTradeWin = "OceanTrade/OceanTradeWin";
inline constexpr Path ShippingLogWin = "OceanTrade/ShippingLogWin";

}  // namespace PrefabName
