#include "player/skills/char_info_win.h"

#include "config/combat_rules.h"
#include "config/labels.h"
#include "config/numbers.h"
#include "config/player_facts.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "items/use_item_win.h"
#include "player/level.h"
#include "player/player_record.h"
#include "player/skills/char_com_intro_win.h"
#include "player/skills/char_skill_item.h"
#include "player/skills/skill_manager.h"
#include "player/status/kingdom_status_win.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"
#include "shell/parts/countdown.h"
#include "shell/parts/spend.h"

using CommonData::player_online_info;

namespace {

constexpr uint32_t kEnergyMax = 20;

std::string EnergyText() {
  return std::to_string(player_online_info.Energy) + "/" + std::to_string(kEnergyMax);
}

}  // namespace

CharInfoWin& CharInfoWin::OpenWindow() {
  CharInfoWin& window = ::OpenWindow<CharInfoWin>();
  if (window.started()) window.Start();  // it was already open
  NewbieQuestManager::HideUIPromptArrow();
  NewbieQuestManager::GuideSkillTab();
  return window;
}

void CharInfoWin::Start() {
  char_bg->SetArt(PelmCmn::GetCharPicName(player_online_info.nHeadID));
  if (show_skill_panel) tech_tab->SetSilently(true);
  InitialData();
}

void CharInfoWin::DismissPanel() {
  Window::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
}

void CharInfoWin::InitialData() {
  if (property_tab->on()) {
    InitialProperties();
  } else if (tech_tab->on()) {
    InitialSkills();
  }
}

void CharInfoWin::ChangePanel() {
  NewbieQuestManager::HideUIPromptArrow();
  InitialData();
  if (tech_tab->on())
    tech_scroll->ToStart();
  else
    NewbieQuestManager::GuideSkillTab();
}

void CharInfoWin::InitialProperties() {
  const CMN_PLAYER_CARD_INFO& player = player_online_info;
  char_name->SetText(PelmCmn::FormatTip(MB_TEXT::CHAR_NAME, engine::EscapeMarkup(player.CharName)));
  level_label->SetText("Lv." + std::to_string(player.Level));
  com_label->SetText(std::to_string(PelmCmn::GetComOfChar()) + "[00FF00]+" +
                     std::to_string(PelmCmn::GetAddCom()) + "[-]");
  com_level_label->SetText("Lv." + std::to_string(player_facts.skill_level(kCommandSkill)));
  const uint32_t target = NextLevelExp();
  exp_slider->Set(LevelProgress());
  exp_label->SetText(target ? std::to_string(player.Exp) + "/" + std::to_string(target) : "");
  RefreshEnergy();
  InitialEquipAdd();
}

void CharInfoWin::InitialEquipAdd() {
  const auto show = [](Label& label, uint32_t property) {
    const auto percent = RoundToEven<int32_t>(PelmCmn::CalcEquipAdd(property) * 100);
    label.SetText("+" + std::to_string(percent) + "%");
    label.SetColor(percent > 0 ? "green" : "pale");
  };
  show(*atk_label, PropertyType::ATK);
  show(*def_label, PropertyType::DEF);
  show(*crit_label, PropertyType::CRIT);
  show(*resist_label, PropertyType::RESIST);
  show(*avoid_label, PropertyType::AVOID);
  show(*accurate_label, PropertyType::ACCURATE);
}

void CharInfoWin::InitialSkills() {
  diamond_label->SetText(std::to_string(player_online_info.Diamond));
  medal_label->SetText(std::to_string(PelmCmn::GetMedalNum()));
  reset_skill_diamond_label->SetText(std::to_string(CommonMB::tables.ResetSkillDiamond));
  tech_panel->Clear();
  int place = 0;  // counts all skills, even those without a row
  bool has_any = false;
  for (const auto& [id, skill] : CommonMB::tables.SkillDesc_Map) {
    const std::string name = FormatText("Tech{0:D2}", place++);
    if (skill.SkillID >= kCommandSkill) continue;
    tech_panel->Row<CharSkillItem>(name).InitialData(skill);
    has_any |= player_facts.skill_level(skill.SkillID) > 0;
  }
  EnableButton(*reset_btn, has_any, "button_second");
  if (std::exchange(show_skill_panel, false)) tech_scroll->ToStart();
  NewbieQuestManager::GuideSkillBtn();
}

void CharInfoWin::RefreshEnergy() {
  energy_label->SetText(EnergyText());
  energy_slider->Set(static_cast<float>(player_online_info.Energy) / kEnergyMax);
  StartCountdown(*this, player_online_info.EnergyEndTime, [this](int32_t left) {
    const std::string time = left > 0 ? " (" + PelmCmn::GetTimeStrFromSec(left) + ")" : "";
    energy_label->SetText(EnergyText() + time);
  });
}

void CharInfoWin::AddCom() { SkillManager::instance().OpenAddComWin(); }

void CharInfoWin::AddExp() {
  KingdomStatusWin::show_exp_status_panel = true;
  KingdomStatusWin::OpenWindow();
}

void CharInfoWin::AddEnergy() { ::OpenWindow<UseItemWin>().InitialEnergyData(); }

void CharInfoWin::OpenComIntroWin() { CharComIntroWin::OpenWindow(); }

void CharInfoWin::ResetTech() {
  const uint32_t price = CommonMB::tables.ResetSkillDiamond;
  AskAndSpend(PelmCmn::FormatTip(MB_TEXT::SURE_RESET_CHAR_SKILL, price), price,
              [] { SkillManager::instance().ResetTech(); });
}
