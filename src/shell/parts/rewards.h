// What an action, a battle or a gift brings: a row of pictures with amounts.
//
//   <use layout="Parts/Rewards" name="rewards"/>
//   ShowRewards(*rewards, {RewardOf(award_type_diamond, 0, 50), {"exp", 7}});
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "shell/engine_names.h"

struct Reward {
  std::string icon{};
  int64_t num = 0;
};

Reward RewardOf(uint32_t award_type, uint32_t excel_id, int64_t num);

void ShowRewards(List& list, const std::vector<Reward>& rewards);

class RewardItem : public Component {
 public:
  void InitialData(const Reward& reward);

  Field<Sprite> Icon;
  Field<Label> Num;
  BOOST_DESCRIBE_CLASS(RewardItem, (), (Icon, Num), (), ())
};
