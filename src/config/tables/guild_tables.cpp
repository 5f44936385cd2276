#include "config/load/loader.h"

std::vector<Loader> GuildLoaders() {
  return std::vector<Loader>{
      Map("guild", &Tables::GuildInfo_Map, &GuildInfo::GuildLevel,
          {{0, &GuildInfo::GuildLevel},
           {1, &GuildInfo::GuildDev},
           {2, &GuildInfo::GuildCap},
           {3, &GuildInfo::DeputyNum},
           {4, &GuildInfo::ElderNum}}),
      Values("guild_cfg", {{0, &Tables::CreateGuild_Cost}, {1, &Tables::QuitGuildTimeLimit}}),
      Map("guild_position_right", &Tables::GuildRight_Map, &GuildRight::PostID,
          {{0, &GuildRight::PostID},
           {3, &GuildRight::Abdicate},
           {4, &GuildRight::Dismiss},
           {5, &GuildRight::AppointDeputy},
           {7, &GuildRight::Fire},
           {9, &GuildRight::AgreeApply},
           {10, &GuildRight::ModifyIntro},
           {11, &GuildRight::ModifyComment}}),
      Map("guild_tech", &Tables::GuildTechInfo_Map, &GuildTechInfo::TechID,
          &GuildTechInfo::TechLevel,
          {{0, &GuildTechInfo::TechID},
           {1, &GuildTechInfo::TechName},
           {2, &GuildTechInfo::TechLevel},
           {3, &GuildTechInfo::GuildLevel},
           {4, &GuildTechInfo::Dev},
           {5, &GuildTechInfo::Effect}}),
      Map("guild_donation", &Tables::GuildDonationInfo_Map, &GuildDonationInfo::DonateNum,
          {{0, &GuildDonationInfo::DonateNum},
           {1, &GuildDonationInfo::DevAdd, kRequired},
           {2, &GuildDonationInfo::ResCost},
           {3, &GuildDonationInfo::DiamondCost},
           {4, &GuildDonationInfo::RewardItem}}),
      List("elite_challenge", &Tables::GuildInstanceInfo_List,
           {{0, &GuildInstanceInfo::ID},
            {3, &GuildInstanceInfo::ArmyLevelStr},
            {10, &GuildInstanceInfo::Dev},
            {11, &GuildInstanceInfo::ItemStr},
            {13, &GuildInstanceInfo::Scale},
            {14, &GuildInstanceInfo::PosX},
            {15, &GuildInstanceInfo::PosY}}),
      Values("elite_challenge_cfg",
             {{0, &Tables::GuildInstanceChallengeNum}, {1, &Tables::AddGuildInstancePrice}}),
      Single("global_mine_cfg", &Tables::AllianceCrystal_Cfg,
             {{0, &AllianceCrystalCfg::StationNum},
              {1, &AllianceCrystalCfg::ResetTime},
              {2, &AllianceCrystalCfg::RewardTime},
              {3, &AllianceCrystalCfg::BuffTime}}),
      Map("global_mine", &Tables::AllianceCrystalCaveInfo_Map, &AllianceCrystalCaveInfo::Level,
          {{0, &AllianceCrystalCaveInfo::Level}, {2, &AllianceCrystalCaveInfo::Production}}),
      Map("global_mine_desc", &Tables::AllianceCrystalCaveDesc_Map,
          &AllianceCrystalCaveDesc::DescID,
          {{0, &AllianceCrystalCaveDesc::DescID}, {1, &AllianceCrystalCaveDesc::EventDesc}}),

      // given; LoadOrder() leaves these tables out, so the game never loads them
      Values("alliance_create_cost", {{0, &Tables::CreateAllianceGold}}),
      Values("alliance_contribute_rate", {{0, &Tables::AllianceContributeRate}}),
      Map("alliance_congress", &Tables::AllianceInfo_Map, &AllianceInfo::Level,
          {{0, &AllianceInfo::Level},
           {1, &AllianceInfo::Development},
           {2, &AllianceInfo::MemberNum},
           {3, &AllianceInfo::ViceLeaderNum},
           {4, &AllianceInfo::ManagerNum},
           {5, &AllianceInfo::AddBusinessRate},
           {6, &AllianceInfo::GuildWarMaxLevel}}),
  };
}

namespace PelmCmn {

const GuildInfo& GetGuildInfo(uint32_t level, const Tables& tables) {
  return Find(tables.GuildInfo_Map, level);
}

const GuildRight& GetGuildRight(uint32_t post_id, const Tables& tables) {
  return Find(tables.GuildRight_Map, post_id);
}

const GuildTechInfo& GetGuildTechInfo(uint32_t tech_id, uint32_t level, const Tables& tables) {
  return Find(tables.GuildTechInfo_Map, PairKey(tech_id, level));
}

const GuildDonationInfo& GetGuildDonationInfo(uint32_t donate_num, const Tables& tables) {
  return Find(tables.GuildDonationInfo_Map, donate_num);
}

const GuildInstanceInfo& GetGuildInstanceInfo(uint32_t stage, const Tables& tables) {
  return FindFirst(tables.GuildInstanceInfo_List,
                   [=](const GuildInstanceInfo& row) { return row.ID == stage; });
}

const AllianceCrystalCaveInfo& GetAllianceCrystalCaveData(uint32_t level, const Tables& tables) {
  return Find(tables.AllianceCrystalCaveInfo_Map, level);
}

}  // namespace PelmCmn
