// The adviser speaks: four texts around the first battle, and a last one at the end of the guide.
#pragma once
#include <cstdint>

#include "config/tables/quest_tables.h"
#include "shell/engine_names.h"

class NewbieGuideWin : public Component {
 public:
  static constexpr const char* kPath = "NewbieGuideWin";
  static NewbieGuideWin& OpenWindow();  // behind all stacked windows
  static const NewbieGuideMBInfo& GetGuildInfoByID(uint32_t ID);

  void Start() override;
  void DismissPanel();

  void NextStep1();
  void NextStep2();
  void NextStep3();
  void OnBattleEnd();
  void NextStep4();
  void NextStep5();

  void LastStep();
  void FinishNewbieGuide();

  Field<Label> guide_content;
  Field<Button> operate_btn;
  BOOST_DESCRIBE_CLASS(NewbieGuideWin, (), (OnBattleEnd, guide_content, operate_btn), (), ())

 private:
  void Say(uint32_t row, const char* answer, void (NewbieGuideWin::*next)());
};
