// A team's card: its members, for a player who is thinking of joining.
#pragma once
#include "modes/expedition/bt_member_row.h"
#include "shell/windows/window.h"

class BTTeamInfoItem : public BTMemberRow {
 public:
  void InitialData(const BuriedTreasureTeam& data);
  void ShowPlayerInfo() { OpenCard(); }

  Field<Sprite> info_icon;
  BOOST_DESCRIBE_CLASS(BTTeamInfoItem, (BTMemberRow), (ShowPlayerInfo, info_icon), (), ())
};

class BTTeamInfoWin : public Window {
 public:
  static constexpr const char* kPath = "BT/BTTeamInfoWin";
  void ReqMemberData(uint64_t instance);
  void AskAgain() override { BTManager::instance().ReqTeamInfo(false, now_instance_, true); }
  void InitialData();

  Field<Object> member_panel, no_members_obj;
  Field<List> member_grid;
  BOOST_DESCRIBE_CLASS(BTTeamInfoWin, (Window),
                       (InitialData, member_panel, no_members_obj, member_grid), (), ())

 private:
  uint64_t now_instance_ = 0;
};
