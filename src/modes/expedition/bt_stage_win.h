// The map of the expeditions' stages, for a player who is in no team.
#pragma once
#include "config/tables/expedition_tables.h"
#include "modes/expedition/bt_manager.h"
#include "modes/stage_map.h"
#include "shell/windows/window.h"

// A marker on the map. An open stage leads to its teams, a locked one to the loot it may hold.
class BTStageItem : public Component {
 public:
  void InitialData(const BTDesc& info);
  void OpenStageInfoWin();

  Field<Sprite> stage_icon, lock_icon, won_icon, glow;
  Field<Label> number_label;
  BOOST_DESCRIBE_CLASS(BTStageItem, (),
                       (OpenStageInfoWin, stage_icon, lock_icon, won_icon, glow, number_label), (),
                       ())

 private:
  bool IsOpen() const;

  BTDesc now_info;
};

class BTStageWin : public Window {
 public:
  static constexpr const char* kPath = "BT/BTStageWin";
  void Created() override { stage_root->object().arrangement.flow = engine::Flow::kFree; }
  void InitialData();
  void Refresh() override { InitialData(); }
  void AskAgain() override { BTManager::instance().ReqBTStatus(); }
  void ResetTryNum() { BTManager::instance().OpenResetTryNumWin(); }
  void ShowHelpInfo();

  Field<StageMap> stage_map;
  Field<List> stage_root;
  Field<Label> try_num_label;
  BOOST_DESCRIBE_CLASS(BTStageWin, (Window),
                       (InitialData, ResetTryNum, ShowHelpInfo, stage_map, stage_root,
                        try_num_label),
                       (), ())

 private:
  void SetXmin(float min) { stage_map->xmin = min; }
};
