// The page that lists all troops that are out or posted somewhere.
//
// A feature that has troops of its own adds a row, above those for the wall and the map:
//   SituationPanel::sources.push_back([](SituationPanel& list) {
//     if (cave_id != 0) list.AddRow().InitialAllianceCrystalData([] { ...show the cave... });
//   });
#pragma once
#include <functional>

#include "march/overview/march_situation_item.h"

class SituationPanel : public Component {
 public:
  static inline std::vector<std::function<void(SituationPanel&)>> sources;
  MarchSituationItem& AddRow();
  bool in_overview() const;  // otherwise in the deployment window

  void InitialData();
  size_t CountMarches() const;  // for the badge: only the overview counts occupations too

  Field<Label> march_label;
  Field<List> situation_grid;
  Field<Object> no_marches_obj;
  BOOST_DESCRIBE_CLASS(SituationPanel, (), (march_label, situation_grid, no_marches_obj), (), ())
};

size_t MarchesUnderWay();  // those that count toward the limit: all that are out except occupiers
int32_t MarchLimit();      // allowed by the player's VIP level
