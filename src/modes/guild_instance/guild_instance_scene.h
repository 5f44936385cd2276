// The map of the guild's trials. A marker stays hidden until the server lists its stage.
#pragma once
#include "config/tables/guild_tables.h"
#include "modes/stage_map.h"
#include "protocol/guild_instance.h"
#include "shell/windows/window.h"

std::string StrongholdOf(uint32_t stage);  // the name of its picture

// One stage: a stronghold with what is left of its army, or the chest that it has left behind.
class GuildInstanceStageItem : public Component {
 public:
  void InitialStage(const GuildInstanceInfo& info);
  void InitialStageInfo(const EliteChallengeStageStatus& info);
  void OpenStageInfoWin();

  Field<Sprite> stage_icon, box_icon;
  Field<Object> claim_obj;
  Field<Label> star_label;
  Field<ProgressBar> blood_slider;
  BOOST_DESCRIBE_CLASS(GuildInstanceStageItem, (),
                       (OpenStageInfoWin, stage_icon, box_icon, claim_obj, star_label,
                        blood_slider),
                       (), ())

 private:
  GuildInstanceInfo now_info;
  EliteChallengeStageStatus now_status;
};

class GuildInstanceScene : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildInstanceScene";
  void InitialData(const std::vector<EliteChallengeStageStatus>& stage_data);
  void SetStageGotReard(uint32_t stage);
  void RefreshTryNum();
  void Refresh() override { RefreshTryNum(); }

  void Created() override { CreateStage(); }
  void AskAgain() override;

  Field<StageMap> stage_map;
  Field<List> stage_root;
  Field<Label> try_num_label;
  Field<Object> tries_obj, all_won_obj;
  BOOST_DESCRIBE_CLASS(GuildInstanceScene, (Window),
                       (stage_map, stage_root, try_num_label, tries_obj, all_won_obj), (), ())

 private:
  void CreateStage();
  Field<GuildInstanceStageItem> Marker(uint32_t stage) const;  // a blank one if there is none

  std::vector<Field<GuildInstanceStageItem>> stage_array;
};
