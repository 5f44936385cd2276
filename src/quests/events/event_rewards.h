// The rewards of an event: for a place on its board, and for reaching a score.
//
//   <use layout="Event/RankRewards" name="personal_reward" .../>
//   <use layout="Event/Marks" name="marks_obj" .../>
#pragma once
#include "config/reward_text.h"
#include "config/tables/event_tables.h"
#include "shell/engine_names.h"

// How amounts are written: 1500, or 1.5K, or 1.5K except for diamonds.
enum class Amounts { kWhole, kShort, kShortButDiamonds };

struct RewardLook {
  const char* sign = "+";
  Amounts amounts = Amounts::kWhole;
  bool keeps_places = false;  // an entry that could not be read leaves its place empty
};

// The list's rows must be of the class RewardItem.
void ShowRewardCells(List& list, const std::vector<RewardEntry>& entries, const RewardLook& look);

class RankRewards : public Component {
 public:
  // Each line is headed by the ranks that it is for: "001", "4~10".
  void ShowPersonal(uint32_t reward_set, Amounts amounts);
  void ShowAlliance(uint32_t reward_set, Amounts amounts);
  void ShowNumbered(uint32_t personal_set);  // with two digits: "01", "4~10"

  Field<List> reward_grid;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(RankRewards, (), (reward_grid, empty_label), (), ())

 private:
  template <class Bracket>
  void Show(const std::vector<Bracket>& brackets, Amounts amounts, bool numbered);
};

// The scores that earn a reward: a progress bar up to the highest, and a row for each.
class EventMarks : public Component {
 public:
  void InitialData(uint32_t reward_set, uint32_t score, const std::string& score_icon);

  Field<ProgressBar> point_progress;
  Field<List> achieve_reward_grid, arrow_obj;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(EventMarks, (),
                       (point_progress, achieve_reward_grid, arrow_obj, empty_label), (), ())
};

class AchieveRewardItem : public Component {
 public:
  void InitialData(const AchieveReward& reward_info, uint32_t score);

  Field<Label> point_label;
  Field<List> reward_obj;
  Field<Sprite> finish_icon, point_icon;
  BOOST_DESCRIBE_CLASS(AchieveRewardItem, (), (point_label, reward_obj, finish_icon, point_icon),
                       (), ())
};
