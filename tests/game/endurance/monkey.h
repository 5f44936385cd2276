// A player without a plan, who taps, drags, turns the wheel, types and presses keys as the seed
// decides.
//
// Blind chance would seldom get three windows deep. So the monkey is curious: it prefers a control
// that it has not tried, and then one that has led to such controls.
#pragma once
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/object.h"
#include "server/core/dice.h"

class Monkey {
 public:
  explicit Monkey(uint64_t seed) : dice{seed} {}

  std::string Move();  // returns what it did
  bool OneIn(uint32_t times) { return dice.Below(times) == 0; }

  server::Dice dice;
  std::set<std::string> windows_seen;  // by their paths
  std::optional<engine::Vec> tapped;   // where the last move tapped, if it did

 private:
  struct Control {
    engine::Ref<engine::Object> object;
    engine::Vec at;
    std::string kind;  // its parents and what it calls: the same for all rows of a list
    std::string name;  // the kind, and the control's words and pictures
    bool surface = false;
  };

  std::vector<Control> ControlsInReach();
  float Promise(const Control& control);
  void Learn(const std::vector<Control>& controls);
  std::string Use(const Control& control);
  std::string Fidget(const std::vector<Control>& controls);
  std::string Write();
  void Drag(engine::Vec from);
  engine::Vec Within(engine::Vec size);

  std::map<std::string, int> tries_;       // how often each kind and each name was used
  std::map<std::string, float> leads_to_;  // by name: how promising the controls after it were
  std::string last_;
};

std::vector<std::string> OpenWindows();  // by their paths, in the order in which they were opened
