// Who guards the city's wall: as the server has it, and as the player is about to change it.
// Troops on the wall are not in the stock; the server tells the new stock after each change.
#pragma once
#include "army/soldier_manager.h"
#include "shell/manager.h"
#include "shell/parts/next_reply.h"

class DefenseManager : public Manager<DefenseManager> {
 public:
  Formation defense_soldier_map;
  Formation select_soldier_map;     // the one that is edited
  bool auto_accept_assist = false;  // a stronger ally defends instead

  void OpenDefenseWin();                   // given; the army overview, with the wall as it is now
  void GetDefenseData(bool march_detail);  // true: the reply shows the troops
  void SaveDefense();
  void RecallDefense();  // leaves the wall empty
  void SetAutoAcceptAssist(bool accept);

  void GetDefenseDataRst(Body body);
  void SaveDefenseRst(Body body);
  void SetAutoAcceptAssistRst(Body body);

 private:
  ForNextReply open_defense_win, show_march_ui;
};
