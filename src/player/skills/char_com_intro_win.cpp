#include "player/skills/char_com_intro_win.h"

#include "config/player_facts.h"
#include "config/tables/item_tables.h"
#include "config/tables/research_tables.h"
#include "config/tips.h"
#include "protocol/enums.h"
#include "protocol/skills.h"

void CharComIntroWin::OpenWindow() {
  auto& window = OpenPopUp<CharComIntroWin>();
  window.Appear();
  window.InitialData();
}

void CharComIntroWin::InitialData() {
  const uint32_t level = player_facts.skill_level(kCommandSkill);
  const SkillInfo& now = PelmCmn::GetSkillInfoFromMb(kCommandSkill, level);
  const SkillInfo& next = PelmCmn::GetSkillInfoFromMb(kCommandSkill, level + 1);
  desc_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::ADD_COM_DESC));
  next_level->Show(next.ExcelID != 0);  // there is none at the top level
  next_level_label->SetText(
      PelmCmn::FormatTip(MB_TEXT::COM_NEXT_LEVEL, next.SkillLevel, next.Effect - now.Effect));
  char_need_label->SetText(PelmCmn::FormatTip(MB_TEXT::COM_NEED_CHAR_LEVEL, next.CharLevel));
  item_need_label->SetText(PelmCmn::GetItemInfo(ItemExcelID::ADD_COM).Name + " x " +
                           std::to_string(next.ItemNum));
}
