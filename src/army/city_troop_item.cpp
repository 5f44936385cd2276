#include "army/city_troop_item.h"

#include "army/army_detail_info_win.h"

namespace {

std::string GetTroopAnimName(const ArmyUnit& unit) {
  const std::string level = "level" + std::to_string(unit.nLevel2);
  switch (unit.nExcelID1) {
    case 1:
      return "citytroop/tank/" + level;
    case 2:
      return "citytroop/howitzer/" + level;
    case 3:
      return "aircraft/stay/" + level + "/right";
    case 4:
      return "citytroop/rocket/" + level;
  }
  return level;
}

// The pictures of the strongest troops are larger. These offsets keep them on the wall.
Vec Offset(const ArmyUnit& unit) {
  struct Row {
    uint32_t type, from_level, to_level;
    Vec offset;
  };
  static constexpr Row kRows[] = {
      {1, 5, 5, {-2, 2}}, {2, 4, 4, {-11, 5}},     {2, 5, 5, {-11, 0}},     {3, 5, 5, {8, 5}},
      {4, 5, 5, {2, 5}},  {4, 100, 110, {-8, 16}}, {4, 111, 120, {-12, 20}}};
  for (const Row& row : kRows) {
    if (row.type == unit.nExcelID1 && row.from_level <= unit.nLevel2 &&
        unit.nLevel2 <= row.to_level) {
      return row.offset;
    }
  }
  return {};
}

}  // namespace

void CityTroopItem::Created() {
  num_label = object().Child<Label>("num_label");
  num_bg = object().Child<Object>("num_bg");
  defense_troop_anim = object().Child<engine::AnimatedSprite>("defense_troop_anim");
  figure = object().Child<Object>("figure");
}

void CityTroopItem::InitialData(const ArmyUnit& army_unit) {
  now_unit = army_unit;
  num_label->SetText(std::to_string(army_unit.nNum3));
  num_bg->SetSize({num_label->PrintedSize().x + 24, num_bg->size().y});
}

void CityTroopItem::InitialDefenseData(const ArmyUnit& army_unit) {
  defense_troop_anim->Play(GetTroopAnimName(army_unit));
  figure->SetPosition(Offset(army_unit));
  InitialData(army_unit);
}

void CityTroopItem::OpenTroopInfo() { OpenWindow<ArmyDetailInfoWin>().InitialData(now_unit); }

void CityTroopItem::OpenDefenseTroopInfo() {
  ArmyDetailInfoWin::show_defense_troop = true;
  OpenTroopInfo();
}
