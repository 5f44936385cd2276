// The guide quest on the main screen.
#pragma once
#include "shell/engine_names.h"

class GuideQuestBar : public Component {
 public:
  // The positions where a text that scrolls to the left is gone, and where it comes in again.
  float end_pos = -300, begin_pos = 200;

  void ShowBar(const std::string& text);
  void HideBar();
  void InitialText(const std::string& text);
  Routine Scroll();  // given; for a bar of one line; it ends when the bar is hidden

  Field<engine::Scroll> content_panel;
  Field<Label> content_label;
  Field<Object> claim_icon;  // shown when the quest is done
  BOOST_DESCRIBE_CLASS(GuideQuestBar, (), (Scroll, content_panel, content_label, claim_icon), (),
                       ())
};
