#include "modes/guild_instance/guild_instance_scene.h"

#include "config/tables/tables.h"
#include "config/text_format.h"
#include "modes/guild_instance/guild_instance_manager.h"

std::string StrongholdOf(uint32_t stage) {
  constexpr uint32_t kLastPicture = 9;
  return FormatText("sc{0}", std::min((stage - 1) / 2, kLastPicture));
}

void GuildInstanceStageItem::InitialStage(const GuildInstanceInfo& info) {
  now_info = info;
  stage_icon->SetArt(StrongholdOf(info.ID));
  object().SetPosition(Vec{info.PosX, info.PosY});
  star_label->SetText(std::to_string(info.ID));
}

void GuildInstanceStageItem::InitialStageInfo(const EliteChallengeStageStatus& info) {
  now_status = info;
  const bool finished = info.bFinished4 == 1, fetched = info.bFetched5 == 1;
  stage_icon->object().Show(!finished);
  blood_slider->object().Show(!finished);
  blood_slider->Set(info.nTotalForce2 == 0 ? 1
                                           : static_cast<float>(info.nLeftForce3) /
                                                 static_cast<float>(info.nTotalForce2));
  box_icon->object().Show(finished);
  box_icon->SetArt(fetched ? "draw_box2_open" : "draw_box2");
  claim_obj->Show(finished && !fetched);
}

void GuildInstanceStageItem::OpenStageInfoWin() {
  if (now_status.bFinished4 != 1) {
    GuildInstanceManager::instance().GetInstanceDetailInfo(now_info.ID);
  } else if (now_status.bFetched5 != 1) {
    GuildInstanceManager::instance().GetReward(now_info.ID);
  }
}

void GuildInstanceScene::CreateStage() {
  stage_root->object().arrangement.flow = engine::Flow::kFree;  // each has its own place
  for (const GuildInstanceInfo& info : CommonMB::tables.GuildInstanceInfo_List) {
    Object& marker = stage_root->AddRow(FormatText("Stage{0}", stage_array.size()));
    stage_array.emplace_back().Bind(marker);
    stage_array.back()->InitialStage(info);
    marker.Hide();
  }
}

Field<GuildInstanceStageItem> GuildInstanceScene::Marker(uint32_t stage) const {
  if (stage < 1 || stage > stage_array.size()) return {};
  return stage_array[stage - 1];
}

void GuildInstanceScene::AskAgain() { GuildInstanceManager::instance().GetInstanceInfo(false); }

void GuildInstanceScene::InitialData(const std::vector<EliteChallengeStageStatus>& stage_data) {
  const Object* newest = nullptr;
  for (const EliteChallengeStageStatus& status : stage_data) {
    const auto marker = Marker(status.nStage1);
    if (!marker) continue;
    if (!marker->object().shown()) newest = &marker->object();
    marker->object().Show();
    marker->InitialStageInfo(status);
  }
  if (newest) stage_map->LookAt(*newest);
  const bool all_won = !stage_data.empty() && stage_data.back().nStage1 == stage_array.size() &&
                       stage_data.back().bFinished4 == 1;
  tries_obj->Show(!all_won);
  all_won_obj->Show(all_won);
  RefreshTryNum();
}

void GuildInstanceScene::SetStageGotReard(uint32_t stage) {
  Marker(stage)->InitialStageInfo({.nStage1 = stage, .bFinished4 = 1, .bFetched5 = 1});
}

void GuildInstanceScene::RefreshTryNum() {
  try_num_label->SetText(std::to_string(GuildInstanceManager::instance().left_num));
}
