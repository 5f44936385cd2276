// The red mark on a button behind which something awaits the player. It says "!" until SetCount().
//
//   <use layout="Parts/Badge" name="unread_icon" at="16 17" shown="no"/>
//   unread_icon->SetCount(unread);
#pragma once
#include <cstdint>
#include <string>

#include "shell/engine_names.h"

class Badge : public Component {
 public:
  void SetCount(int64_t count) {  // 0 hides the badge
    object().Show(count > 0);
    badge_label->SetText(count > 9 ? "9+" : std::to_string(count));
  }

  Field<Label> badge_label;
  BOOST_DESCRIBE_CLASS(Badge, (), (badge_label), (), ())
};
