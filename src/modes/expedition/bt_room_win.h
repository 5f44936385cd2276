// Where a team gathers: the members choose their troops, and the leader starts.
#pragma once
#include "modes/expedition/bt_member_row.h"
#include "shell/windows/window.h"

class BTMemberItem : public BTMemberRow {
 public:
  void InitialData(size_t index, const BuriedTreasureTeam& data);
  void DeployTroops() { BTManager::instance().ReqArmyInfo(false, now_data.nAccountID1); }
  void ShowMemberInfo() { OpenCard(); }

  Field<Sprite> rank_icon, info_btn, operate_btn;
  Field<Label> state_label;
  BOOST_DESCRIBE_CLASS(BTMemberItem, (BTMemberRow),
                       (DeployTroops, ShowMemberInfo, rank_icon, info_btn, operate_btn,
                        state_label),
                       (), ())

 private:
  void ShowReadiness(const char* art, const char* word, const char* color);
};

class BTRoomWin : public Window {
 public:
  static constexpr const char* kPath = "BT/BTRoomWin";
  void Initial();
  void InitialData();
  void Refresh() override;
  void StartBT() { BTManager::instance().ReqStartBT(); }
  void StartBTRst();
  void LeaveTeam();
  void OpenLootWin();

  Field<List> member_grid;
  Field<Label> target_force_label, countdown_label, hint_label;
  Field<Object> start_btn, vacancy_obj;
  BOOST_DESCRIBE_CLASS(BTRoomWin, (Window),
                       (StartBT, LeaveTeam, OpenLootWin, member_grid, target_force_label,
                        countdown_label, hint_label, start_btn, vacancy_obj),
                       (), ())

 private:
  void InitialItem();
  static void SureQuitBT() { BTManager::instance().QuitBT(0); }
};
