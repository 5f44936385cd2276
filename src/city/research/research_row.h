// A technology in a list, the university's or the warships': at rest, under research, or waiting.
#pragma once
#include <functional>

#include "shell/engine_names.h"

class ResearchRow : public Component {
 public:
  Field<Sprite> tech_icon, tech_status_bg;
  Field<Label> tech_name, tech_desc, unlock_label;
  Field<Object> tech_arrow, top_level_obj;
  Field<Object> research_obj;  // holds the four below
  Field<ProgressBar> research_time_slider;
  Field<Label> research_time_label;
  Field<Button> cancel_btn, speed_up_btn;
  BOOST_DESCRIBE_CLASS(ResearchRow, (),
                       (tech_icon, tech_status_bg, tech_name, tech_desc, unlock_label, tech_arrow,
                        top_level_obj, research_obj, research_time_slider, research_time_label,
                        cancel_btn, speed_up_btn),
                       (), ())

 protected:
  struct Technology {
    std::string icon, name, desc;
    uint32_t level = 0;  // the player's; in ShowOrdered, the one that the research leads to
  };
  // `why_locked`, such as "Needs university Lv.3", is empty if the technology is unlocked.
  void ShowAtRest(const Technology& technology, const std::string& why_locked, bool ready);
  // `runs` and `cancel` as for OfferStop.
  void ShowOrdered(const Technology& technology, int32_t question, std::function<bool()> runs,
                   std::function<void()> cancel);
  void Countdown(int64_t end, uint32_t total_time, uint64_t event_id, uint32_t event_type);

  bool research = false;  // under way or queued
};

std::string NameAndLevel(const std::string& name, uint32_t level);  // "Steel making Lv2"
