// Events that are only for reading: what they are about, what they give, and who has won.
#pragma once
#include "config/tables/event_tables.h"
#include "protocol/events.h"
#include "shell/windows/pop_up.h"

class AchievementWin : public Window {
 public:
  static constexpr const char* kPath = "Event/AchievementWin";
  void InitialData(const EventInfo& info, const ActivityStatus& status);
  void AskAgain() override;
  void RefreshWinnerData();

  Field<Label> gem_title_label, reward_gem_label, gem_desc_label, item_desc_label;
  Field<Label> winner_title_label, winner_result_label;
  Field<List> reward_root;
  Field<Sprite> event_bg, event_icon;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(AchievementWin, (Window),
                       (gem_title_label, reward_gem_label, gem_desc_label, item_desc_label,
                        winner_title_label, winner_result_label, reward_root, event_bg, event_icon,
                        empty_label),
                       (), ())

 private:
  uint32_t ended_event_ = 0;  // the event whose winners are shown; 0 while it is running
};

class UniversalEventWin : public Window {
 public:
  static constexpr const char* kPath = "Event/UniversalEventWin";
  void InitialData(const EventInfo& info);

  Field<Label> content_label, reward_str;
  Field<List> reward_root;
  Field<Sprite> event_bg, event_icon;
  BOOST_DESCRIBE_CLASS(UniversalEventWin, (Window),
                       (InitialData, content_label, reward_str, reward_root, event_bg, event_icon),
                       (), ())
};

// The long description of an event, opened by its help button.
class EventIntroWin : public PopUp {
 public:
  static constexpr const char* kPath = "Event/EventIntroWin";
  static void OpenWindow(const std::string& text);
  void InitialData(const std::string& text);

  Field<Label> intro_text;
  BOOST_DESCRIBE_CLASS(EventIntroWin, (PopUp), (InitialData, intro_text), (), ())
};
