// The player's diamonds, in the corner of a window that sells something for them. A tap opens the
// store.
//
//   <use layout="Parts/Diamonds" left="10" top="6"/>
#pragma once
#include "shell/engine_names.h"

class DiamondChip : public Component {
 public:
  void Created() override;

  Field<Label> diamond_label;
  BOOST_DESCRIBE_CLASS(DiamondChip, (), (diamond_label), (), ())

 private:
  void Refresh();
};
