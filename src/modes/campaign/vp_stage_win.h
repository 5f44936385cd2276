// One stage of the campaign: its eighteen levels and their stars. VPManager opens and fills it.
#pragma once
#include <array>

#include "modes/campaign/vp_manager.h"
#include "shell/windows/window.h"

// One level. It is locked until it is given its stars.
class VPLevelTemplate : public Component {
 public:
  void InitialData(uint32_t stage, int32_t level);  // the level counts from 0 here
  void InitialStarData(const VictorPathLevelStar& star_info);
  void OnClick();

  Field<Sprite> level_icon, lock_icon;
  Field<Label> level_label;
  Field<Object> star_obj;
  BOOST_DESCRIBE_CLASS(VPLevelTemplate, (), (OnClick, level_icon, lock_icon, level_label, star_obj),
                       (), ())

 private:
  void SetOpen(bool open, const char* art);

  int32_t now_level = 0;
};

class VPStageWin : public Window {
 public:
  static constexpr const char* kPath = "VP/VPStageWin";
  static VPStageWin& OpenWindow();

  void InitialData(uint32_t stage, const std::vector<VictorPathLevelStar>& level_array);
  void AskAgain() override { VPManager::instance().OpenVPSceneWin(now_stage); }
  void Refresh() override { RefreshStarData(); }
  void RefreshStarData();
  void OpenVPDeployWin(int32_t level);
  void ResetTryNum() { VPManager::instance().OpenResetTryNumWin(); }
  void DismissPanel() override;

  Field<List> level_obj;
  Field<Label> total_star_label, try_num_label;
  BOOST_DESCRIBE_CLASS(VPStageWin, (Window),
                       (ResetTryNum, level_obj, total_star_label, try_num_label), (), ())

 private:
  void CreateVPLevel();

  uint32_t now_stage = 1;
  std::array<Field<VPLevelTemplate>, VPManager::LEVEL_MAX> level_slots;
  std::vector<VictorPathLevelStar> vp_star_array;
};
