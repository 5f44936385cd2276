#include "guild/windows/guild_item.h"

#include "config/tips.h"
#include "guild/guild_manager.h"
#include "guild/guild_texts.h"
#include "shell/format/format.h"
#include "shell/format/players.h"
#include "shell/parts/rows.h"

void GuildItem::InitialData(const GuildSmpInfo& guild_info) {
  now_guild_info = guild_info;
  rank_label->SetText(std::to_string(guild_info.nRank6));
  guild_name_label->SetText(Written(guild_info.szGuildName3));
  num_label->SetText(OutOf(guild_info.nMemberNum7, guild_info.nMemberMaxNum8));
  force_label->SetText(PelmCmn::GetNumStr(guild_info.nTotalForce10));
  leader_label->SetText(Written(guild_info.szLeaderName5));
  if (guild_info.bApplyJoin11 > 1) return;
  const bool applied = guild_info.bApplyJoin11 == 1;
  opereate_label->SetText(
      PelmCmn::GetWarnErrTipFromMB(applied ? MB_TEXT::APPLY_TITLE : MB_TEXT::CHECK_TITLE));
  opereate_label->SetColor(applied ? "amber" : "cream");
}

void GuildItem::OpenGuildDetailWin() {
  GuildManager::instance().ShowGuildDetailWin(now_guild_info.nGuildID1);
}

void GuildList::InitialData(Pager& pager) {
  const GuildManager& guild = GuildManager::instance();
  RefillRows<GuildItem>(*guild_list_grid, guild.guild_list, guild.item_num_max);
  no_guild_label->Show(guild.guild_list.empty());
  if (pager.Show(guild.guild_list_page, PagesOf(guild.guild_num_max))) guild_list_panel->ToStart();
  pager.on_turn = [](int32_t page) {
    GuildManager::instance().ReqGuildList(page, GuildManager::item_num_max, true);
  };
}
