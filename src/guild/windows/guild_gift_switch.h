// A switch for whether the player's purchases give the guild a gift. It needs no code in the window
// that contains it:
//
//   <use layout="Guild/GiftSwitch"/>
#pragma once
#include "shell/engine_names.h"

class GuildGiftSwitch : public Component {
 public:
  void Created() override;
  void SetAllianceGift();  // asks first

  Field<CheckBox> alliance_gift_check;
  BOOST_DESCRIBE_CLASS(GuildGiftSwitch, (), (SetAllianceGift, alliance_gift_check), (), ())

 private:
  void Refresh();
  static void SureSetAllianceGift(const Field<CheckBox>& box, bool wanted);
};
