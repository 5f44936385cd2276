#include "guild/windows/guild_war_situation_win.h"

#include "guild/guild_manager.h"
#include "player/player_record.h"
#include "shell/format/players.h"
#include "shell/parts/rows.h"

void GuildWarSituationWin::InitialData() {
  const auto& attacked = GuildManager::instance().war_situation_list;
  FillRows<GuildWarSituationItem>(*situation_grid, attacked);
  help_label->Show(std::ranges::any_of(attacked, [](const GuildCombatStatus& each) {
    return each.nObjID2 != CommonData::player_online_info.AccountID;
  }));
  no_situation_label->Show(attacked.empty());
  situation_panel->ToStart();
}

void GuildWarSituationWin::AskAgain() { GuildManager::instance().GetAllianceWarSitutation(); }

void GuildWarSituationItem::InitialData(const GuildCombatStatus& data) {
  const bool occupies = data.nStatus1 == GuildCombatStatus::status_occupying;
  if (!occupies && data.nStatus1 != GuildCombatStatus::status_marching) return;
  icon->SetArt(occupies ? "siege_icon" : "defense_icon");
  threat_label->SetText(occupies ? "besieges" : "marches on");
  attacker_label->SetText(Written(data.szAttackerName7));
  defender_label->SetText(Written(data.szObjName4));
}
