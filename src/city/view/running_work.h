// The list at the screen's edge of what is under way: buildings, research, training.
//
//   RunningWork::sources.push_back([](auto& work) { work.push_back({icon, name, end, total}); });
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "shell/engine_names.h"

class RunningWork : public Component {
 public:
  struct Work {
    std::string icon, name;
    int64_t end = 0;    // Unix time
    int64_t total = 0;  // seconds
  };
  // Each feature adds what it has under way.
  static inline std::vector<std::function<void(std::vector<Work>&)>> sources;

  void Start() override;

  Field<List> work_list;
  BOOST_DESCRIBE_CLASS(RunningWork, (), (work_list), (), ())

 private:
  Routine ShowEverySecond();
  void Show();
};
