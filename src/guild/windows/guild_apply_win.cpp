#include "guild/windows/guild_apply_win.h"

#include "config/text_format.h"
#include "guild/guild_manager.h"
#include "net/text.h"

void GuildApplyWin::InitialData() {
  const auto& applicants = GuildManager::instance().apply_list;
  apply_grid->Clear();
  for (size_t i = 0; i < applicants.size(); i++)
    apply_grid->Row<GuildApplyItem>(FormatText("Apply{0}", i)).InitialData(applicants[i]);
  no_apply_label->Show(applicants.empty());
}

void GuildApplyItem::InitialData(const GuildJoinEvent& apply_data) {
  account_id = apply_data.nAccountID1;
  player->InitialData({.account_id = account_id,
                       .name = DataConvert::BytesToStr(apply_data.szName3),
                       .head = apply_data.nHeadID5,
                       .level = apply_data.nLevel4,
                       .power = apply_data.nArmyForce6});
}

void GuildApplyItem::AgreeApply() { GuildManager::instance().AgreeJoinGuild(account_id); }

void GuildApplyItem::RefuseApply() { GuildManager::instance().RefuseJoinGuild(account_id); }
