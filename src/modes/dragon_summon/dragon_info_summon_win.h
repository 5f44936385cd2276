// A guild's dragon on the map, with the players who have wounded it.
#pragma once
#include "modes/dragon_target_win.h"
#include "protocol/dragon_summon.h"
#include "shell/parts/pager.h"

class DragonRecordRankItem : public Component {
 public:
  void InitialData(const CallBossCityRankPlayer& info);

  Field<Label> rank_label, name_label, alliance_name, medal_label;
  BOOST_DESCRIBE_CLASS(DragonRecordRankItem, (),
                       (rank_label, name_label, alliance_name, medal_label), (), ())
};

class DragonInfoSummonWin : public DragonTargetWin {
 public:
  static constexpr const char* kPath = "DragonSummon/DragonInfoSummonWin";
  DragonInfoSummonWin() : DragonTargetWin(combat_type_call_boss) {}
  void Created() override;
  void InitialData(const CallBossCityDetail& info);
  void InitialRankData();
  void GetRankData();
  void AskAgain() override;

  Field<Label> medal_label;
  Field<DragonRecordRankItem> my_rank;
  Field<Pager> turn_page_obj;
  BOOST_DESCRIBE_CLASS(DragonInfoSummonWin, (DragonTargetWin),
                       (medal_label, my_rank, turn_page_obj), (), ())
};
