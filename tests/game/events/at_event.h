// A player with 3000 tanks, in a world whose events are all under way.
#pragma once
#include "game/attacks/at_war.h"
#include "quests/events/event_win.h"
#include "server/world/events.h"

class AtEvent : public AtWar {
 protected:
  static constexpr uint32_t kChampionship = 6, kArena = 8, kGrailWar = 9, kRaceEvent = 12;
  using Texts = std::vector<std::string>;
  using AtWar::AtWar;

  // Opens an event by a tap on its row in the list.
  void OpenEvent(const std::string& title) {
    if (!engine::Find("Event/EventWin")) Tap("events_plate");
    for (const auto& row : hands::The("event_grid").children()) {
      if (row->Child<Label>("evetn_desc")->text() != title) continue;
      hands::The("event_panel").Get<Scroll>()->Reveal(*row);
      hands::Pass(.5);
      sent.clear();
      return Tap(*row);
    }
    FAIL() << "not listed: " << title;
  }
  void ComeAMinuteBeforeEndOf(uint32_t event) {
    RestartAfter(server::EventSecondsLeft(game(), event) - 59);
  }
  double ToNextRoundOf(uint32_t event) { return server::SecondsToTurn(game(), event) + 1; }
  void Score(uint32_t event, int64_t points) {
    server::AddScore(game(), event, server::kPlayerId, points);
  }

  static Texts Rows(const std::string& list, const std::string& in = "") {
    return hands::RowsOf(list, in);
  }
  // "title: award" of each mail whose title starts with `begin`.
  Texts Awards(const std::string& begin) {
    Texts awards;
    for (const auto& [id, mail] : game().Get<server::Mailbox>().mails) {
      const std::string title = DataConvert::BytesToStr(mail.unit.szTitle12);
      if (title.starts_with(begin)) awards.push_back(title + ": " + server::AwardText(mail.award));
    }
    return awards;
  }
  template <class Rows>
  static auto& RowOfEvent(Rows& rows, uint32_t event) {
    return *std::ranges::find_if(rows, [=](auto& row) { return row.ExcelID == event; });
  }
};
