#include "modes/arena/arena_rows.h"

#include "config/count_text.h"
#include "modes/arena/arena_manager.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "shell/format/players.h"

void ChallengeItem::InitialData(const ArenaUnit& unit) {
  now_unit = unit;
  rank_label->SetText(std::to_string(unit.nRank1));
  name_label->SetText(Written(unit.szName4));
  level_label->SetText(std::to_string(unit.nLevel5));
  const ArenaManager& arena = ArenaManager::instance();
  const bool ready = arena.challenge_left_time == 0 && arena.left_challenge_times != 0;
  challenge_btn->Enable(ready);
  challenge_btn->object().SetAlpha(ready ? 1 : .45f);
  challenge_icon->SetArt(ready ? "attack_btn" : "attack_btn_black");
}

void ChallengeItem::ChallengeTarget() {
  ArenaManager::instance().ChallengeTarget(now_unit.nAccountID2);
}

void ChallengeItem::OpenPlayerCard() {
  PlayerInfoManager::instance().OpenPlayerCardWin(now_unit.nAccountID2, true);
}

void ArenaRankItem::InitialData(const ArenaUnit& rank_data) {
  const uint32_t rank = rank_data.nRank1;
  const auto show = [rank](Field<Label>& label, const std::string& text) {
    label->SetText(SetFontColor(text, rank));
  };
  show(rank_label, std::to_string(rank));
  show(char_name, Written(rank_data.szName4));
  show(level_label, std::to_string(rank_data.nLevel5));
  show(force_label, PelmCmn::GetNumStr(rank_data.nTotalArmyForce7));
  show(score_label, ArenaManager::instance().PointsText(rank, "--"));
  own_obj->Show(rank_data.nAccountID2 == CommonData::player_online_info.AccountID);
}

std::string ArenaRankItem::SetFontColor(const std::string& str, uint32_t rank) {
  if (rank == 1) return FirstColor(str);
  if (rank == 2) return SecondColor(str);
  return rank == 3 ? ThirdColor(str) : str;
}

std::string ArenaRankItem::FirstColor(const std::string& str) {
  return std::string("[ffffff]").append(str).append("[-]");
}
