#include "player/skills/char_skill_item.h"

#include "config/player_facts.h"
#include "config/tips.h"
#include "player/skills/char_skill_info_win.h"
#include "player/skills/skill_manager.h"
#include "quests/guide/newbie_quest_manager.h"

void CharSkillItem::InitialData(const SkillDesc& skill_desc) {
  now_skill_desc = skill_desc;
  const uint32_t id = skill_desc.SkillID;
  const uint32_t level = player_facts.skill_level(id);
  tech_icon->SetArt(skill_desc.IconName);
  tech_name->SetText(skill_desc.Name);
  effect_label->SetText(FormatText(skill_desc.Desc, SkillPercent(id, level)));
  tech_level_label->SetText("Lv." + std::to_string(level));

  const SkillInfo& next = PelmCmn::GetSkillInfoFromMb(id, level + 1);
  const bool top = next.ExcelID == 0, too_early = player_facts.level() < next.CharLevel;
  const bool lacking = player_facts.item(next.ItemID) < next.ItemNum;
  need_label->SetText(top ? ""
                      : too_early
                          ? PelmCmn::FormatTip(MB_TEXT::SKILL_NEED_CHAR_LEVEL, next.CharLevel)
                          : PelmCmn::FormatTip(MB_TEXT::SKILL_NEED_MEDAL, next.ItemNum));
  next_label->SetText(top ? "Highest level"
                          : FormatText("Next: {0}%", SkillPercent(id, level + 1)));
  const bool can_rise = !top && !too_early && !lacking;
  need_label->SetColor(can_rise ? "green" : "red");
  add_btn->SetArt(can_rise ? "add" : "add_black");
  add_btn->Enable(can_rise);
}

void CharSkillItem::AddTechPoint() {
  SkillManager::instance().UpgradeSkill(now_skill_desc.SkillID, false);
  NewbieQuestManager::HideUIPromptArrow();
}

void CharSkillItem::OpenInfoWin() { CharSkillInfoWin::OpenWindow().InitialData(now_skill_desc); }
