// The window of an event with a score and boards. Each event derives a class that defines what
// differs and fills the first tab. The layout contains those of the following tabs that the event
// needs, each with its parts:
//
//   reward_tab                   personal_reward, alliance_reward (Event/BothRewards has both)
//   achieve_tab                  marks_obj (Event/Marks)
//   personal_tab, alliance_tab   rank_obj (Event/Board), which the code shows and hides
//   rank_tab                     the same; perhaps beside it rank_reward and rank_reward_title
//
// See Champion/ChampionWin.xml and VevuruZovivi/VevuruZoviviWin.xml.
#pragma once
#include "config/tips.h"
#include "quests/events/event_board.h"
#include "quests/events/event_rewards.h"
#include "shell/windows/window.h"

class RankedEventWin : public Window {
 public:
  void Created() override;
  void InitialData();  // draws the selected tab from what the manager holds
  void Refresh() override { InitialData(); }
  void AskAgain() override;
  void ChangePanel();
  void GetRankData();

  Field<Tab> detail_tab;
  Field<Object> status_obj;  // these five are in Event/Status
  Field<Label> left_time, own_score_label, event_end_desc;
  Field<Sprite> own_score_icon;
  Field<Label> rule_desc;  // in Event/Rules, or on its own
  Field<EventBoardPanel> rank_obj;
  BOOST_DESCRIBE_CLASS(RankedEventWin, (Window),
                       (InitialData, ChangePanel, detail_tab, status_obj, left_time,
                        own_score_label, event_end_desc, own_score_icon, rule_desc, rank_obj),
                       (), ())

 protected:
  struct Kind {
    uint32_t event = 0;  // a SERVER_EVENT_TYPE
    std::string score_icon{};
    Amounts amounts = Amounts::kWhole;  // on the rewards tab
    int32_t current_title = MB_TEXT::CHAMPION_CURRENT_RANK;
    uint32_t top_rows = 0;  // a CMN_DEF: the board has this many rows and no pages
  };
  explicit RankedEventWin(Kind kind) : kind_(std::move(kind)) {}

  virtual RankedEvent& Event() const = 0;
  virtual void ShowDetails() = 0;
  virtual void TimeIsUp() { InitialData(); }  // a second after the countdown has shown 0

  // Shows a text from one of the description tables. If there is none, the label keeps its text.
  template <class Descs>
  static void ShowDesc(Label& label, const Descs& descs, int32_t id) {
    if (const auto found = descs.find(id); found != descs.end()) {
      label.SetText(found->second.DescText);
    }
  }

 private:
  bool IsOn(const char* tab) const { return object().Child<Tab>(tab)->on(); }
  bool OnBoard() const { return IsOn("rank_tab") || IsOn("personal_tab") || IsOn("alliance_tab"); }
  Ranking SelectedRanking() const;
  void ShowStatus();

  Kind kind_;
};
