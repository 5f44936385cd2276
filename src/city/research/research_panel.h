// The next level of a technology and what it costs. The window shows it in place of the list.
#pragma once
#include <functional>

#include "player/player_record.h"
#include "shell/parts/cost_row.h"

// Whether the player has the resources that `level` costs, a TechInfo or a SpecialTechInfo.
template <class Level>
bool CanPayFor(const Level& level) {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  return player.Iron >= level.Iron && player.Oil >= level.Oil && player.Silicon >= level.Silicon &&
         player.Gold >= level.Gold;
}

class ResearchPanel : public Component {
 public:
  void Created() override;
  virtual void RefreshData() = 0;  // shows the same technology with current data
  void Hide();

  Field<Sprite> tech_icon;
  Field<Label> tech_name, tech_desc;
  Field<Object> terms_obj, top_level_obj;  // only one of the two is shown
  Field<CostRow> building_row, iron_row, oil_row, silicon_row, gold_row;
  Field<Label> time_label, diamond_label;
  Field<Button> button_1, button_2;  // start the research; finish it at once
  Field<Object> develop_point_obj;
  Field<Label> develop_point_label;
  BOOST_DESCRIBE_CLASS(ResearchPanel, (),
                       (tech_icon, tech_name, tech_desc, terms_obj, top_level_obj, building_row,
                        iron_row, oil_row, silicon_row, gold_row, time_label, diamond_label,
                        button_1, button_2, develop_point_obj, develop_point_label),
                       (), ())

 protected:
  void Appear(bool at_top);
  template <class Level>
  void ShowResources(const Level& level) {
    const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
    iron_row->Show(player.Iron, level.Iron);
    oil_row->Show(player.Oil, level.Oil);
    silicon_row->Show(player.Silicon, level.Silicon);
    gold_row->Show(player.Gold, level.Gold);
  }
  // The server checks whether the player has enough diamonds.
  static void AskToFinishNow(uint32_t diamonds, std::function<void()> buy);
};
