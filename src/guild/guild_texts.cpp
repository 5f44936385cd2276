#include "guild/guild_texts.h"

#include "guild/guild_manager.h"
#include "player/player_record.h"

std::string OutOf(uint32_t have, uint32_t of) {
  return std::to_string(have) + "/" + std::to_string(of);
}

Development Development::OfGuild() {
  const GuildUnit& guild = GuildManager::instance().my_guild_info;
  return {engine::Unmarked(CommonData::player_online_info.AllianceName), guild.nLevel12,
          guild.nDev7, PelmCmn::GetGuildInfo(guild.nLevel12 + 1).GuildDev};
}

Development Development::OfTech(const GuildTechUnit& tech) {
  return {PelmCmn::GetGuildTechInfo(tech.nExcelID1, 1).TechName, tech.nLevel2, tech.nDev3,
          PelmCmn::GetGuildTechInfo(tech.nExcelID1, tech.nLevel2 + 1).Dev};
}
