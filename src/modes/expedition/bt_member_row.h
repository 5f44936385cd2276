// What the team's card, its room and the battle window all show about a member.
#pragma once
#include "modes/expedition/bt_manager.h"

class BTMemberRow : public Component {
 public:
  Field<Sprite> head_icon;
  Field<Label> name_label, force_label;
  BOOST_DESCRIBE_CLASS(BTMemberRow, (), (head_icon, name_label, force_label), (), ())

 protected:
  void ShowMember(const BuriedTreasureTeam& data, uint32_t force);
  void OpenCard() const;
  bool IsCaptain() const;

  BuriedTreasureTeam now_data;
};
