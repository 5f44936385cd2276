// The troops that guard the city wall: as the server has them, and as the player is editing them.
// Troops on the wall are not in the stock; the server sends the new stock after each change.
#pragma once
#include "army/soldier_manager.h"
#include "shell/manager.h"
#include "shell/parts/next_reply.h"

class DefenseManager : public Manager<DefenseManager> {
 public:
  Formation defense_soldier_map;
  Formation select_soldier_map;     // the formation being edited
  bool auto_accept_assist = false;  // let a stronger ally defend instead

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
