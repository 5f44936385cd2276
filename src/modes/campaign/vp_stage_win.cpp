#include "modes/campaign/vp_stage_win.h"

#include "config/tables/expedition_tables.h"
#include "config/text_format.h"
#include "march/deploy/bt_level_troop_win.h"
#include "march/deploy/soldier_deploy_win.h"
#include "protocol/enums.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/format/icons.h"

void VPLevelTemplate::InitialData(uint32_t stage, int32_t level) {
  now_level = level;
  level_label->SetText(std::to_string(level + 1));
  level_icon->SetArt(PelmCmn::GetVPLevelIconName(stage, level + 1));
  SetOpen(false, "well");
}

void VPLevelTemplate::InitialStarData(const VictorPathLevelStar& star_info) {
  SetOpen(true, star_info.nStar2 == 0 ? "row_on" : "row");
  for (uint32_t star = 1; star <= VPManager::STAR_MAX; ++star) {
    star_obj->Child<Sprite>(FormatText("Star{0}", star))
        ->SetArt(star <= star_info.nStar2 ? "star_active" : "star_black");
  }
}

void VPLevelTemplate::SetOpen(bool open, const char* art) {
  lock_icon->object().Show(!open);
  star_obj->Show(open);
  level_icon->object().SetAlpha(open ? 1 : .35f);
  if (auto* const button = object().Get<Button>()) {
    button->Enable(open);
    button->SetArt(art);
  }
}

void VPLevelTemplate::OnClick() {
  if (auto* const stage_win = object().Above<VPStageWin>())
    stage_win->OpenVPDeployWin(now_level + 1);
}

VPStageWin& VPStageWin::OpenWindow() {
  auto& window = ::OpenWindow<VPStageWin>();
  NewbieQuestManager::GuideVPSelectLevel();
  return window;
}

void VPStageWin::InitialData(uint32_t stage, const std::vector<VictorPathLevelStar>& level_array) {
  now_stage = stage;
  CreateVPLevel();
  SetTitle(PelmCmn::GetVPInfoByID(stage, 1).Name);
  vp_star_array = level_array;
  RefreshStarData();
}

void VPStageWin::CreateVPLevel() {
  level_obj->Clear();
  for (int32_t i = 0; i < std::ssize(level_slots); ++i) {
    level_slots[i].Bind(level_obj->AddRow(FormatText("Level{0}", i + 1)));
    level_slots[i]->InitialData(now_stage, i);
  }
}

void VPStageWin::RefreshStarData() {
  VPManager& campaign = VPManager::instance();
  uint32_t sum = 0, top = 0;
  for (const VictorPathLevelStar& won : vp_star_array) {
    if (won.nLevel1 < 1 || won.nLevel1 > VPManager::LEVEL_MAX) continue;
    level_slots[won.nLevel1 - 1]->InitialStarData(won);
    top = std::max(top, won.nLevel1);
    sum += std::min(won.nStar2, VPManager::STAR_MAX);
  }
  if (top < VPManager::LEVEL_MAX) {
    level_slots[top]->InitialStarData({});
  } else {
    campaign.CompleteStage(now_stage);
  }
  total_star_label->SetText(FormatText("{0}/{1}", sum, VPManager::LEVEL_MAX * VPManager::STAR_MAX));
  try_num_label->SetText(campaign.try_num != 0 ? std::to_string(campaign.try_num) : "[FF0000]0[-]");
}

void VPStageWin::OpenVPDeployWin(int32_t level) {
  const uint32_t stage = now_stage;
  SoldierDeployWin::OpenWindow(
      {.combat_type = combat_type_victor_path,
       .start = [=](const auto& army) { VPManager::instance().StartCombat(stage, level, army); },
       .show_enemy = [=] { OpenVPTroopsDetailWin(stage, level); }});
}

void VPStageWin::DismissPanel() {
  Window::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
  NewbieQuestManager::GuideVPSelectStage();
  NewbieQuestManager::GuideCloseVPScene();
}
