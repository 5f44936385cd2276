#include "quests/events/event_board.h"

#include "net/text.h"
#include "player/player_record.h"
#include "shell/parts/rows.h"

void EventRankItem::InitialData(const EventRankRow& unit, Ranking ranking, uint32_t own_score) {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const auto show = [&](const std::string& name, const std::string& beside, uint32_t score) {
    name_label->SetText(engine::EscapeMarkup(name));
    beside_label->SetText(engine::EscapeMarkup(beside));
    score_label->SetText(std::to_string(score));
  };
  rank_label->SetText(FormatText("{0:D2}", unit.nRank1));
  if (unit.nRank1 != 0) {
    show(DataConvert::BytesToStr(unit.szName5), DataConvert::BytesToStr(unit.szGuildName7),
         unit.nScore3);
  } else if (ranking == Ranking::kPersonal) {
    show(player.CharName, player.AllianceName, own_score);
  } else {
    show(player.AllianceName, "", unit.nScore3);
  }
  object().Show(unit.nRank1 != 0 || ranking == Ranking::kPersonal || player.AllianceID != 0);
}

void EventBoardPanel::InitialData(const RankedEvent& event, Ranking ranking, bool paged) {
  const bool players = ranking == Ranking::kPersonal;
  const EventBoard& board = players ? event.personal : event.alliance;
  name_title->SetText(players ? "Player" : "Guild");
  beside_title->SetText(players ? "Guild" : "Chief");
  const uint32_t own_score = event.UnrankedScore();
  my_rank->InitialData(board.my_rank_data, ranking, own_score);

  const size_t most = paged ? RankedEvent::item_num_max : board.RankList.size();
  FillRows<EventRankItem>(
      *rank_grid, std::span(board.RankList).first(std::min(most, board.RankList.size())),
      [&](EventRankItem& row, const auto& unit) { row.InitialData(unit, ranking, own_score); });
  empty_label->Show(board.RankList.empty() && board.my_rank_data.nRank1 == 0);
  turn_page_obj->object().Show(paged);
  if (turn_page_obj->Show(board.page, PagesOf(board.total_num))) rank_panel->ToStart();
}
