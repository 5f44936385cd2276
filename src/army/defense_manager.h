// Who guards the city's wall, as the server has it.
#pragma once
#include "army/soldier_manager.h"
#include "shell/manager.h"

class DefenseManager : public Manager<DefenseManager> {
 public:
  Formation defense_soldier_map;
  bool auto_accept_assist = false;  // reinforcements come in without a question

  void GetDefenseData();
  void GetDefenseDataRst(Body body);
};
