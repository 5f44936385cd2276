#include "guild/guild_texts.h"

#include "config/tips.h"
#include "guild/guild_manager.h"
#include "player/player_record.h"

std::string OutOf(uint32_t have, uint32_t of) {
  return std::to_string(have) + "/" + std::to_string(of);
}

Development Development::OfGuild() {
  const GuildUnit& guild = GuildManager::instance().my_guild_info;
  return {engine::EscapeMarkup(CommonData::player_online_info.AllianceName), guild.nLevel12,
          guild.nDev7, PelmCmn::GetGuildInfo(guild.nLevel12 + 1).GuildDev};
}

Development Development::OfTech(const GuildTechUnit& tech) {
  return {PelmCmn::GetGuildTechInfo(tech.nExcelID1, 1).TechName, tech.nLevel2, tech.nDev3,
          PelmCmn::GetGuildTechInfo(tech.nExcelID1, tech.nLevel2 + 1).Dev};
}

std::string Development::Title() const {
  if (CommonData::player_online_info.AllianceID == 0)
    return PelmCmn::GetWarnErrTipFromMB(MB_TEXT::YOU_NOT_IN_GUILD);
  return name + " Lv." + std::to_string(level);
}

std::string Development::Points() const {
  if (CommonData::player_online_info.AllianceID == 0) return "";
  return need == 0 ? "Highest level" : OutOf(held, need);
}
