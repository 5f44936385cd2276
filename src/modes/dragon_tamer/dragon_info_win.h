// A wild dragon on the map, with the guilds that have wounded it most; and the members of the
// player's own guild who have fought it.
#pragma once
#include "modes/dragon_target_win.h"
#include "protocol/dragon_tamer.h"

class DragonAllianceRankItem : public Component {
 public:
  void InitialData(const WorldBossCityRankGuild& row);
  void InitialMyData(const WorldBossCityRankGuild& row);  // only its name and medals

  Field<Label> rank_label, own_medal_label, alliance_name, bonus_label;
  BOOST_DESCRIBE_CLASS(DragonAllianceRankItem, (),
                       (rank_label, own_medal_label, alliance_name, bonus_label), (), ())
};

class DragonInfoWin : public DragonTargetWin {
 public:
  static constexpr const char* kPath = "DragonTamer/DragonInfoWin";
  DragonInfoWin() : DragonTargetWin(combat_type_world_boss) {}
  void InitialData(const WorldBossCityDetail& info);
  void InitialRankData();
  void AskAgain() override;
  void CheckAllianceData();

  Field<DragonAllianceRankItem> my_rank;
  Field<Label> desc_1_label, desc_2_label;
  BOOST_DESCRIBE_CLASS(DragonInfoWin, (DragonTargetWin),
                       (CheckAllianceData, my_rank, desc_1_label, desc_2_label), (), ())
};

class DragonAllianceRecordItem : public Component {
 public:
  void InitialData(uint32_t place, const WorldBossCityRankGuildMember& row);

  Field<Label> rank_label, name_label, medal_label;
  BOOST_DESCRIBE_CLASS(DragonAllianceRecordItem, (), (rank_label, name_label, medal_label), (), ())
};

class DragonAllianceRecordWin : public Window {
 public:
  static constexpr const char* kPath = "DragonTamer/DragonAllianceRecordWin";
  void InitialData();
  void AskAgain() override;

  Field<Scroll> rank_panel;
  Field<List> rank_grid;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(DragonAllianceRecordWin, (Window),
                       (InitialData, rank_panel, rank_grid, empty_label), (), ())
};
