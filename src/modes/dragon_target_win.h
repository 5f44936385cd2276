// Shared by the windows of a dragon on the map, wild or a guild's: its strength, its position, the
// attack, and a board of those who have wounded it.
//
// Its layout uses "DragonTamer/Target".
#pragma once
#include "config/text_format.h"
#include "net/text.h"
#include "world/map_target_win.h"

class DragonTargetWin : public MapTargetWin {
 public:
  void Refresh() override;  // closes when the dragon has left the map
  void AttackDragon() { Attack(kind_); }

  Field<ProgressBar> force_slider;
  Field<Label> force_label, pos_label;
  Field<Scroll> rank_panel;
  Field<List> rank_grid;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(DragonTargetWin, (MapTargetWin),
                       (AttackDragon, force_slider, force_label, pos_label, rank_panel, rank_grid,
                        empty_label),
                       (), ())

 protected:
  explicit DragonTargetWin(COMBAT_TYPE kind) : kind_(kind) {}

  template <class Detail>
  void ShowDragon(const Detail& info);

  // Lists all rows except the first one whose `id` is `own`. Returns that one, or null.
  template <class Item, class Row>
  const Row* ListOthers(const std::vector<Row>& rows, uint64_t Row::*id, uint64_t own);

 private:
  COMBAT_TYPE kind_;
};

// Shows "1.5K/3K" and fills the bar, which stays empty if `whole` is 0.
void ShowShare(Label& label, ProgressBar& bar, uint32_t part, uint32_t whole);

// Leaves an event's window for this tile of the map.
void ShowDragonOnMap(uint32_t x, uint32_t y);

template <class Detail>
void DragonTargetWin::ShowDragon(const Detail& info) {
  ShowTarget(info.nPosX3, info.nPosY4, DataConvert::BytesToStr(info.szName2));
  pos_label->SetText(TargetText());
  ShowShare(*force_label, *force_slider, info.nArmyForce6, info.nTotalArmyForce7);
  rank_grid->Clear();
  empty_label->Hide();
}

template <class Item, class Row>
const Row* DragonTargetWin::ListOthers(const std::vector<Row>& rows, uint64_t Row::*id,
                                       uint64_t own) {
  const Row* own_row = nullptr;
  rank_grid->Clear();
  for (size_t i = 0; i < rows.size(); ++i) {
    if (!own_row && rows[i].*id == own) {
      own_row = &rows[i];
    } else {
      rank_grid->Row<Item>(FormatText("item{0:D2}", i)).InitialData(rows[i]);
    }
  }
  empty_label->Show(rows.empty());
  rank_panel->ToStart();
  return own_row;
}
