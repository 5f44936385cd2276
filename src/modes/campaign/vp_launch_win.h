// The campaign's map: its twelve stages along a road, the tries and the stars.
//
//   VPLaunchWin::OpenWindow().InitialData();
#pragma once
#include <array>

#include "engine/widgets/animation.h"
#include "modes/campaign/vp_manager.h"
#include "modes/stage_map.h"
#include "shell/windows/window.h"

class VPLaunchWin : public Window {
 public:
  static constexpr const char* kPath = "VP/VPLaunchWin";
  static VPLaunchWin& OpenWindow();

  void InitialData();
  void Refresh() override;
  void OpenIntroWin();
  void ResetTryNum() { VPManager::instance().OpenResetTryNumWin(); }
  void DismissPanel() override;

  void Created() override;
  void Start() override { PlayAnim(); }

  Field<StageMap> stage_map;
  Field<Object> anim_obj, front_obj;
  Field<Label> challenge_num_label, total_star_label;
  BOOST_DESCRIBE_CLASS(VPLaunchWin, (Window),
                       (OpenIntroWin, ResetTryNum, stage_map, anim_obj, front_obj,
                        challenge_num_label, total_star_label),
                       (), ())

 private:
  static void OpenVPStage(uint32_t stage);
  void SetXmin(float min) { stage_map->xmin = min; }
  void PlayAnim();
  Routine StartPlay(Ref<engine::AnimatedSprite> sprite, float delay);

  std::array<Field<Object>, VPManager::STAGE_MAX> stage_array;
  uint32_t first_unwon_ = 0;  // the first stage not yet won, as last drawn
};
