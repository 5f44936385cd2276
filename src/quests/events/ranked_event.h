// An event with a score, an end and boards, as its manager keeps it.
//
//   class ChampionManager : public RankedEventManager<ChampionManager> {
//    public:
//     ChampionManager() : RankedEventManager(kChampionshipMessages) {}
//
//   OnReply<&ChampionManager::GetStatusRst>(GAMECMD_CHAMPIONSHIP_GET_STATUS);   // and the boards'
#pragma once
#include "protocol/events.h"
#include "shell/manager.h"
#include "shell/parts/pager.h"

enum class Ranking { kPersonal, kAlliance };

// The page received last, of either this round or the previous one.
struct EventBoard {
  std::vector<EventRankRow> RankList{};
  EventRankRow my_rank_data{};  // all zero unless the reply began with it
  uint32_t total_num = 0;
  SentPage page{};
};

class RankedEvent {
 public:
  static constexpr uint32_t item_num_max = 10;  // rows per page

  uint32_t score = 0;
  int64_t end = 0;
  EventBoard personal, alliance;

  bool IsOver() const;  // also true before the first status
  // The score in the player's own row while the player is unranked.
  uint32_t UnrankedScore() const { return unranked_shows_score_ ? score : 0; }

  void GetStatus();
  void GetCurrentRank(Ranking ranking, uint32_t page, uint32_t page_size);  // pages from 0
  void GetHistoryRank(Ranking ranking, uint32_t page, uint32_t page_size);

 protected:
  explicit RankedEvent(const EventMessages& messages) : messages_(messages) {}

  bool TakeStatus(Body body);  // false if the server refused
  void TakeBoard(Ranking ranking, Body body);

  bool takes_short_pages_ = false;  // of a truncated page, use the complete rows
  bool unranked_shows_score_ = true;

 private:
  void AskForBoard(uint32_t number, EventBoard& board, uint32_t page, uint32_t page_size);

  EventMessages messages_;
};

template <class T>
class RankedEventManager : public Manager<T>, public RankedEvent {
 public:
  void GetStatusRst(Body body) { TakeStatus(body); }

  // For events that rank only players.
  void GetCurrentRankRst(Body body) { TakeBoard(Ranking::kPersonal, body); }
  void GetHistoryRankRst(Body body) { TakeBoard(Ranking::kPersonal, body); }

  // For events that also rank guilds.
  void GetCurrentPersonalRankRst(Body body) { TakeBoard(Ranking::kPersonal, body); }
  void GetHistoryPersonalRankRst(Body body) { TakeBoard(Ranking::kPersonal, body); }
  void GetCurrentAllianceRankRst(Body body) { TakeBoard(Ranking::kAlliance, body); }
  void GetHistoryAllianceRankRst(Body body) { TakeBoard(Ranking::kAlliance, body); }

 protected:
  using RankedEvent::RankedEvent;
};
