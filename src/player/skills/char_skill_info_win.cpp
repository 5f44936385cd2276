#include "player/skills/char_skill_info_win.h"

#include "config/numbers.h"
#include "config/player_facts.h"
#include "config/tips.h"

int32_t SkillPercent(uint32_t skill, uint32_t level) {
  return RoundToEven<int32_t>(PelmCmn::GetSkillInfoFromMb(skill, level).Effect * 100);
}

CharSkillInfoWin& CharSkillInfoWin::OpenWindow() {
  auto& window = OpenPopUp<CharSkillInfoWin>();
  window.Appear();
  return window;
}

void CharSkillInfoWin::InitialData(const SkillDesc& skill_desc) {
  const uint32_t id = skill_desc.SkillID, level = player_facts.skill_level(id);
  tech_icon->SetArt(skill_desc.IconName);
  tech_name->SetText(FormatText("{0} Lv.{1}", skill_desc.Name, level));
  effect_label->SetText(FormatText(skill_desc.Desc, SkillPercent(id, level)));

  const SkillInfo& next = PelmCmn::GetSkillInfoFromMb(id, level + 1);
  next_level->Show(next.ExcelID != 0);
  top_level_obj->Show(next.ExcelID == 0);
  next_effect_label->SetText(FormatText(skill_desc.Desc, SkillPercent(id, level + 1)));
  const auto show = [](Label& label, int32_t tip, uint32_t held, uint32_t needed) {
    label.SetText(
        FormatText(held < needed ? "[ff0000]{0}[-]" : "{0}", PelmCmn::FormatTip(tip, needed)));
  };
  show(*char_need_label, MB_TEXT::SKILL_NEED_CHAR_LEVEL, player_facts.level(), next.CharLevel);
  show(*medal_need_label, MB_TEXT::SKILL_NEED_MEDAL, player_facts.item(next.ItemID), next.ItemNum);
}
