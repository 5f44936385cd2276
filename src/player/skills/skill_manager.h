// The skills that the commander has learned.
#pragma once
#include <map>

#include "net/bytes.h"
#include "protocol/skills.h"
#include "shell/manager.h"

class SkillManager : public Manager<SkillManager> {
 public:
  SkillUnit GetSkillInfo(uint32_t excel_id) const;  // all zeros if not learned

  void Start() override;
  void ReqSkill();
  void UpgradeSkill(uint32_t excel_id, bool use_diamond);
  void ResetTech();  // forgets all skills but command
  void OpenAddComWin();
  void AddComWithItem(bool buy_use);  // true: pays diamonds for missing items

  void ReqSkillRst(Body body);
  void UpgradeSkillRst(Body body);
  void ResetTechRst(Body body);
  BOOST_DESCRIBE_CLASS(SkillManager, (), (Start), (), ())

 private:
  void ClearSkill();

  std::map<uint32_t, SkillUnit> MySkillMap;
};
