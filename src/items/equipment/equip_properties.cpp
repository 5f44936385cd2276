#include "items/equipment/equip_properties.h"

#include "config/combat_rules.h"
#include "config/text_format.h"

static void FillProperties(List& list, const std::vector<PropertyIconInfo>& properties,
                           std::string_view format) {
  list.Clear();
  int place = 0;
  for (const PropertyIconInfo& property : properties) {
    Object& row = list.AddRow(FormatText("Property{0}", ++place));
    if (auto* const icon = row.Below<Sprite>()) icon->SetArt(property.icon_name);
    row.Child<Label>("Name")->SetText(property.title);
    row.Child<Label>("Num")->SetText(FormatText(format, property.num));
  }
}

void ShowProperties(List& list, const EquipInfo& equip) {
  auto properties = PelmCmn::GetEquipValidProperty(equip);
  if (properties.size() > 4) properties.resize(4);
  FillProperties(list, properties, "+{0}");
}

void ShowNamedProperties(List& list, const EquipInfo& equip) {
  auto properties = PelmCmn::GetEquipValidProperty(equip);
  if (properties.size() != 3) properties.clear();
  FillProperties(list, properties, "+{0}%");
}
