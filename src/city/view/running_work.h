// The list of running work at the screen's edge: buildings, research, training. It shows the three
// that end first and counts the rest; a tap on the count moves on to the next three.
//
//   RunningWork::sources.push_back(
//       [](auto& work) { work.push_back({icon, name, end, total, open}); });
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "net/game_logic.h"
#include "shell/engine_names.h"

class RunningWork : public Component {
 public:
  struct Work {
    std::string icon, name;
    int64_t end = 0;               // Unix time
    int64_t total = 0;             // seconds
    std::function<void()> open{};  // shows the window in which it can be sped up or stopped
  };
  // Each feature adds what it has under way.
  static inline std::vector<std::function<void(std::vector<Work>&)>> sources;

  void Start() override;
  void LateUpdate() override;
  void ShowNext();

  Field<List> work_list;
  Field<Object> more_work;
  Field<Label> more_work_label;
  BOOST_DESCRIBE_CLASS(RunningWork, (), (ShowNext, work_list, more_work, more_work_label), (), ())

 private:
  Routine ShowEverySecond();
  void Show();

  size_t first_ = 0;  // index of the first one shown
  uint64_t messages_shown_ = GameLogicMsg::messages;
};
