#include "guild/windows/guild_create_win.h"

#include "config/count_text.h"
#include "config/names.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "guild/guild_manager.h"
#include "guild/windows/guild_card_win.h"
#include "player/player_record.h"
#include "shell/parts/rows.h"
#include "shell/windows/notices.h"

namespace {

// Warns if the name is longer than its field on the wire.
bool CheckGuildNameFits(const std::string& name) {
  if (name.size() <= Text<32>::size()) return true;
  WarnWithTip(MB_TEXT::GUILD_NAME_TOO_LONG);
  return false;
}

}  // namespace

void GuildCreateWin::InitialData() {
  if (guild_list_tab->on())
    guild_list->InitialData(*pager);
  else if (search_tab->on())
    ShowSearchResult();
  else if (create_tab->on())
    ShowFoundingCost();
}

// Once the player is in a guild, no button here would do anything, so the window closes.
void GuildCreateWin::Refresh() {
  if (CommonData::player_online_info.AllianceID == 0) {
    const bool searched = !search_hint->shown();
    if (searched || !search_tab->on()) InitialData();
    return;
  }
  Dismiss<GuildCardWin>();
  DismissPanel();
  PelmCmn::ShowPromptWindow(false, "You are in a guild now.");
}

void GuildCreateWin::ShowSearchResult() {
  const auto& found = GuildManager::instance().search_guild_list;
  search_rst_label->SetText(found.empty() ? PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NO_FIND_GUILD)
                                          : "");
  top_bar_obj->Show(!found.empty());
  search_hint->Hide();
  FillRows<GuildItem>(*search_guild_list_grid, found);
}

void GuildCreateWin::ShowFoundingCost() {
  const uint32_t cost = CommonMB::tables.CreateGuild_Cost;
  const uint32_t gold = CommonData::player_online_info.Gold;
  price_label->SetText(PelmCmn::GetNumStr(cost));
  need_money_label->SetText(PelmCmn::FormatTip(MB_TEXT::CREATE_GUILD_MONEY, price_label->text()));
  own_gold_label->SetText(PelmCmn::FormatTip(MB_TEXT::OWN_GOLD, PelmCmn::GetNumStr(gold)));
  own_gold_label->SetColor(gold >= cost ? "green" : "red");
}

void GuildCreateWin::ChangePanel() {
  GuildManager::instance().search_guild_list.clear();
  guild_list->guild_list_panel->ToStart();
  InitialData();
  search_rst_label->SetText("");  // nothing was searched for yet
  search_hint->Show();
}

void GuildCreateWin::SearchGuild() {
  const std::string& name = search_name_input->text();
  if (CheckGuildNameFits(name)) GuildManager::instance().SearchGuild(name);
}

void GuildCreateWin::CreateGuild() {
  const std::string& name = guild_name_input->text();
  if (name.empty() || PelmCmn::IsContainBadName(name)) return WarnWithTip(MB_TEXT::BAD_CHAR);
  if (CheckGuildNameFits(name)) GuildManager::instance().CreateGuild(name);
}
