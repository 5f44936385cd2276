// The teams of one stage, five to a page: join one, or found your own.
#pragma once
#include "modes/expedition/bt_manager.h"
#include "shell/parts/pager.h"
#include "shell/windows/window.h"

class BTTeamItem : public Component {
 public:
  void InitialData(const BuriedTreasureList& data);
  void JoinTeam();
  void ShowTeamInfo();

  Field<Label> captain_label, force_label, member_label, state_label;
  Field<Sprite> operate_label;
  BOOST_DESCRIBE_CLASS(BTTeamItem, (),
                       (JoinTeam, ShowTeamInfo, captain_label, force_label, member_label,
                        state_label, operate_label),
                       (), ())

 private:
  BuriedTreasureList now_data;
  bool can_join = true;
};

class BTTeamListWin : public Window {
 public:
  static constexpr const char* kPath = "BT/BTTeamListWin";
  static constexpr size_t item_num_max = 5;

  void Created() override;
  void GetBTTeamListData();
  void InitialData();
  void AskAgain() override { BTManager::instance().ReqTeamList(); }
  void CreateTeam() { BTManager::instance().CreateTeam(); }
  void FilterTeam() { BTManager::instance().ReqTeamList(); }
  void OpenLootWin();

  Field<Object> team_obj, no_teams_obj;
  Field<List> team_grid;
  Field<Pager> page_num;
  Field<Label> target_force_label;
  Field<CheckBox> show_all_tab;
  BOOST_DESCRIBE_CLASS(BTTeamListWin, (Window),
                       (InitialData, CreateTeam, FilterTeam, OpenLootWin, team_obj, no_teams_obj,
                        team_grid, page_num, target_force_label, show_all_tab),
                       (), ())
};
