// How much each member has given toward the guild's dragon.
#pragma once
#include "protocol/dragon_summon.h"
#include "shell/windows/window.h"

class DragonDonationRecordItem : public Component {
 public:
  void InitialData(uint32_t rank, const CallBossDonationRank& info);

  Field<Label> rank_label, name_label, level_label, donation_label;
  BOOST_DESCRIBE_CLASS(DragonDonationRecordItem, (),
                       (rank_label, name_label, level_label, donation_label), (), ())
};

class DragonDonationRecordWin : public Window {
 public:
  static constexpr const char* kPath = "DragonSummon/DragonDonationRecordWin";
  void InitialData();

  Field<Scroll> rank_panel;
  Field<List> rank_grid;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(DragonDonationRecordWin, (Window),
                       (InitialData, rank_panel, rank_grid, empty_label), (), ())
};
