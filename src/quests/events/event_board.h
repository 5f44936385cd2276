// An event's board: a page of players or guilds, and the player's own row separately.
//
//   <use layout="Event/Board" name="rank_obj" .../>     wants a width of 260 or more
#pragma once
#include "quests/events/ranked_event.h"
#include "shell/parts/pager.h"

class EventRankItem : public Component {
 public:
  // A row without a rank is for the player, with `own_score`, or for the player's guild.
  void InitialData(const EventRankRow& unit, Ranking ranking, uint32_t own_score);

  Field<Label> rank_label, name_label, beside_label, score_label;  // beside_label: guild or chief
  BOOST_DESCRIBE_CLASS(EventRankItem, (), (rank_label, name_label, beside_label, score_label), (),
                       ())
};

class EventBoardPanel : public Component {
 public:
  // If not `paged`, shows all rows that have arrived.
  void InitialData(const RankedEvent& event, Ranking ranking, bool paged);

  Field<Label> rank_desc, name_title, beside_title;
  Field<Sprite> score_icon;
  Field<Scroll> rank_panel;
  Field<List> rank_grid;
  Field<EventRankItem> my_rank;
  Field<Pager> turn_page_obj;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(EventBoardPanel, (),
                       (rank_desc, name_title, beside_title, score_icon, rank_panel, rank_grid,
                        my_rank, turn_page_obj, empty_label),
                       (), ())
};
