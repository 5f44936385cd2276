// The rows of the leaderboards. A tap opens that player's card.
#pragma once
#include "protocol/ranks.h"
#include "shell/engine_names.h"

// What the rows of all boards show. The first three wear a medal.
class RankRow : public Component {
 public:
  void OpenInfoWin();

  Field<Label> rank_label, name_label, guild_label, level_label;
  Field<Sprite> medal;
  BOOST_DESCRIBE_CLASS(RankRow, (),
                       (OpenInfoWin, rank_label, name_label, guild_label, level_label, medal), (),
                       ())

 protected:
  void ShowRuler(uint64_t id, uint32_t rank, Body name, Body guild, uint32_t level);

 private:
  uint64_t account_id = 0;
};

// A row on the boards of power and of kills.
class ForceRankItem : public RankRow {
 public:
  void InitialData(const RankArmyForceUnit& force_data);
  void InitialData(const RankKilledArmyForceUnit& kills) { InitialTroopKillData(kills); }
  void InitialTroopKillData(const RankKilledArmyForceUnit& troop_kill_data);

  Field<Label> force_label;
  BOOST_DESCRIBE_CLASS(ForceRankItem, (RankRow), (force_label), (), ())
};

class VpRankItem : public RankRow {
 public:
  void InitialData(const RankVictorPathStarUnit& vp_data);

  Field<Label> star_label;
  BOOST_DESCRIBE_CLASS(VpRankItem, (RankRow), (star_label), (), ())
};

// The champion's name on a board's tab.
class ChampionRankItem : public Component {
 public:
  void InitialData(const RankChampion& champion_data);

  Field<Label> champion_name;
  BOOST_DESCRIBE_CLASS(ChampionRankItem, (), (champion_name), (), ())
};

// given: no window shows this older record.
class RankItem : public Component {
 public:
  void InitialData(const CharRankInfo& unit) { now_unit = unit; }

  CharRankInfo now_unit;
  BOOST_DESCRIBE_CLASS(RankItem, (), (), (), ())
};
