#include "player/char_skill_item.h"

#include "config/numbers.h"
#include "config/player_facts.h"
#include "config/text_format.h"
#include "player/player_hooks.h"
#include "quests/newbie_quest_manager.h"

void CharSkillItem::InitialData(const SkillDesc& skill_desc) {
  now_skill_desc = skill_desc;
  const uint32_t id = skill_desc.SkillID;
  const uint32_t level = player_facts.skill_level(id);
  const float effect = PelmCmn::GetSkillInfoFromMb(id, level).Effect;
  tech_icon->SetArt(skill_desc.IconName);
  tech_name->SetText(skill_desc.Name);
  effect_label->SetText(FormatText(skill_desc.Desc, RoundToEven<int32_t>(effect * 100)));
  tech_level_label->SetText("Lv." + std::to_string(level));

  const SkillInfo& next = PelmCmn::GetSkillInfoFromMb(id, level + 1);
  const bool can_rise = next.ExcelID != 0 && player_facts.level() >= next.CharLevel &&
                        player_facts.item(next.ItemID) >= next.ItemNum;
  add_btn->SetArt(can_rise ? "add" : "add_black");
  add_btn->Enable(can_rise);
}

void CharSkillItem::AddTechPoint() {
  player_hooks.UpgradeSkill(now_skill_desc.SkillID);
  NewbieQuestManager::HideUIPromptArrow();
}

void CharSkillItem::OpenInfoWin() { player_hooks.ShowSkill(now_skill_desc); }
