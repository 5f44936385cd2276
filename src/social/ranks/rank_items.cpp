#include "social/ranks/rank_items.h"

#include "config/count_text.h"
#include "config/text_format.h"
#include "player/player_info_manager.h"
#include "shell/format/players.h"

void RankRow::ShowRuler(uint64_t id, uint32_t rank, Body name, Body guild, uint32_t level) {
  account_id = id;
  rank_label->SetText(std::to_string(rank));
  name_label->SetText(Written(name));
  guild_label->SetText(Written(guild));
  level_label->SetText(std::to_string(level));

  const bool leads = rank >= 1 && rank <= 3;
  medal->SetArt(leads ? FormatText("place_{0}", rank) : "transparent");
  rank_label->SetColor(leads ? "dark" : "cream");
  name_label->SetColor(leads ? "brass" : "cream");
}

void RankRow::OpenInfoWin() { PlayerInfoManager::instance().OpenPlayerCardWin(account_id, true); }

void ForceRankItem::InitialData(const RankArmyForceUnit& force_data) {
  ShowRuler(force_data.nAccountID8, force_data.nRank1, force_data.szName3, force_data.szGuildName5,
            force_data.nLevel6);
  force_label->SetText(PelmCmn::GetNumStr(force_data.nArmyForce7));
}

void ForceRankItem::InitialTroopKillData(const RankKilledArmyForceUnit& troop_kill_data) {
  ShowRuler(troop_kill_data.nCharID8, troop_kill_data.nRank1, troop_kill_data.szName3,
            troop_kill_data.szGuildName5, troop_kill_data.nLevel6);
  force_label->SetText(PelmCmn::GetNumStr(troop_kill_data.nKilledArmyForce7));
}

void VpRankItem::InitialData(const RankVictorPathStarUnit& vp_data) {
  ShowRuler(vp_data.nAccountID8, vp_data.nRank1, vp_data.szName3, vp_data.szGuildName5,
            vp_data.nLevel6);
  star_label->SetText(PelmCmn::GetNumStr(vp_data.nStar7));
}

void ChampionRankItem::InitialData(const RankChampion& champion_data) {
  champion_name->SetText(Written(champion_data.szName4));
}
