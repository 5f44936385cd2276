#include "quests/events/ranked_event.h"

#include "net/request.h"
#include "player/player_record.h"
#include "shell/parts/running.h"

bool RankedEvent::IsOver() const { return end <= engine::UnixNow(); }

void RankedEvent::GetStatus() { Ask(EventStatusRequest<>{.nGameCmd2 = messages_.status}); }

void RankedEvent::GetCurrentRank(Ranking ranking, uint32_t page, uint32_t page_size) {
  ranking == Ranking::kPersonal ? AskForBoard(messages_.players, personal, page, page_size)
                                : AskForBoard(messages_.guilds, alliance, page, page_size);
}

void RankedEvent::GetHistoryRank(Ranking ranking, uint32_t page, uint32_t page_size) {
  ranking == Ranking::kPersonal ? AskForBoard(messages_.last_players, personal, page, page_size)
                                : AskForBoard(messages_.last_guilds, alliance, page, page_size);
}

void RankedEvent::AskForBoard(uint32_t number, EventBoard& board, uint32_t page,
                              uint32_t page_size) {
  Ask(EventPageRequest<>{
      .nGameCmd2 = number, .nPage3 = board.page.Ask(page), .nPageSize4 = page_size});
}

bool RankedEvent::TakeStatus(Body body) {
  const auto reply = DataConvert::ByteToStruct<EventStatusReply>(body);
  if (reply.nRst1 != 0) return false;
  score = reply.nScore2;
  end = EndAfter(reply.nEndLeftTime3);
  return true;
}

void RankedEvent::TakeBoard(Ranking ranking, Body body) {
  auto [head, rows] = takes_short_pages_
                          ? DataConvert::DecodeWholeRows<EventPageReply, EventRankRow>(body)
                          : DataConvert::DecodeRows<EventPageReply, EventRankRow>(body);
  if (head.nRst1 != 0) return;
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const uint64_t own = ranking == Ranking::kPersonal ? player.AccountID : player.AllianceID;
  EventRankRow own_row;
  if (!rows.empty() && rows.front().nAccountID2 == own) {
    own_row = rows.front();
    rows.erase(rows.begin());
  }
  EventBoard& board = ranking == Ranking::kPersonal ? personal : alliance;
  board = {std::move(rows), own_row, head.nTotalNum2, board.page};
  board.page.Confirm(board.total_num);
}
