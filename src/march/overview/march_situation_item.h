// A row of SituationPanel: one thing that the army is doing. Once filled, it counts down by itself.
#pragma once
#include <functional>

#include "march/march_manager.h"

class MarchSituationItem : public Component {
 public:
  void InitialMarchData(const Running<AttackMarchStatus>& march_data);
  void InitialCollectData(const Collection& collect_data);
  void InitialAssistData(const SentAssistDefender& assist_data);
  void InitialSiegeData(const Running<SelfOccupy>& siege_data);
  void InitialDefenseData();
  // These troops are recalled in their own windows, which `show_detail` opens.
  void InitialBTData(std::function<void()> show_detail);
  void InitialAllianceCrystalData(std::function<void()> show_detail);

  Field<Sprite> icon;
  Field<Label> target_label, defense_label, progress_label;
  Field<ProgressBar> progress_slider;
  Field<Object> progress_obj;
  Field<Button> detail_btn, operate_btn;
  BOOST_DESCRIBE_CLASS(MarchSituationItem, (),
                       (icon, target_label, defense_label, progress_label, progress_slider,
                        progress_obj, detail_btn, operate_btn),
                       (), ())

 private:
  using Action = std::function<void()>;
  void ShowTarget(const std::string& art, const std::string& target);
  void ShowPost(const std::string& art, const std::string& title);  // without a countdown
  void SetButtons(Action detail, int32_t operate_tip, Action operate);
  // Every second, shows `gathered(seconds left)` as a share of `load`.
  void CountLoad(int64_t end, int32_t tip, uint32_t load, std::function<double(int32_t)> gathered);
};

std::string MarchIcon(const AttackMarchStatus& march);
std::string MarchTarget(const AttackMarchStatus& march);
