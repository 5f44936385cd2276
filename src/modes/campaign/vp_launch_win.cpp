#include "modes/campaign/vp_launch_win.h"

#include "config/tables/expedition_tables.h"
#include "config/tables/server_tables.h"
#include "config/text_format.h"
#include "engine/platform/chance.h"
#include "login/settings/setting_win.h"
#include "quests/guide/newbie_quest_manager.h"

VPLaunchWin& VPLaunchWin::OpenWindow() {
  auto& window = ::OpenWindow<VPLaunchWin>();
  NewbieQuestManager::GuideVPSelectStage();
  return window;
}

void VPLaunchWin::Created() {
  for (uint32_t i = 0; i < stage_array.size(); ++i) {
    const auto& marker = stage_array[i] = object().Child<Object>(FormatText("Stage{0}", i));
    marker->Child<Sprite>("site")->SetArt(FormatText("campaign/{0}", i + 1));
    marker->Child<Label>("number")->SetText(std::to_string(i + 1));
    marker->Child<Label>("name")->SetText(PelmCmn::GetVPInfoByID(i + 1, 1).Name);
    marker->Get<Button>()->on_click = [stage = i + 1] { OpenVPStage(stage); };
  }
}

void VPLaunchWin::InitialData() {
  // If the server has not opened the last two stages, the map doesn't scroll to them.
  SetXmin(PelmCmn::GetServerControl(GAME_FEATURE::CONQUEST).Value < 11 ? -583 : -840);
  first_unwon_ = 0;
  Refresh();
}

void VPLaunchWin::Refresh() {
  const VPManager& campaign = VPManager::instance();
  challenge_num_label->SetText(std::to_string(campaign.try_num));
  total_star_label->SetText(std::to_string(campaign.total_star_num));
  const uint32_t open = std::clamp(campaign.max_stage, 1u, VPManager::STAGE_MAX);
  const uint32_t first_unwon = open + campaign.all_won;
  if (std::exchange(first_unwon_, first_unwon) == first_unwon) return;
  for (uint32_t stage = 1; stage <= stage_array.size(); ++stage) {
    Object& marker = *stage_array[stage - 1];
    marker.Get<Button>()->Enable(stage <= open);
    marker.Child<Object>("Lock")->Show(stage > open);
    marker.Child<Object>("won")->Show(stage < first_unwon);
    marker.Child<Label>("name")->SetColor(stage > open ? "pale" : "cream");
  }
  const Object& front = *stage_array[open - 1];
  front_obj->SetPosition(Vec{front.position().x, front.position().y});
  stage_map->LookAt(front);
}

void VPLaunchWin::OpenVPStage(uint32_t stage) {
  VPManager::instance().OpenVPSceneWin(stage);
  NewbieQuestManager::HideUIPromptArrow();
}

// Each fire starts after a delay of its own, so that they don't flicker in step.
void VPLaunchWin::PlayAnim() {
  for (const auto& child : anim_obj->children()) {
    const int tenths = engine::Between(1, 4);
    Run("StartPlay", StartPlay(child->Get<engine::AnimatedSprite>(), .1f * tenths));
  }
}

Routine VPLaunchWin::StartPlay(Ref<engine::AnimatedSprite> sprite, float delay) {
  co_await Wait(delay);
  if (sprite) sprite->Play();
}

void VPLaunchWin::OpenIntroWin() { SettingWin::OpenHelp(SettingWin::OpenCampaign); }

void VPLaunchWin::DismissPanel() {
  Window::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
}
