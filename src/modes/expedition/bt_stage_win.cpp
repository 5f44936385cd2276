#include "modes/expedition/bt_stage_win.h"

#include "config/tables/tables.h"
#include "config/tips.h"
#include "login/settings/setting_win.h"
#include "modes/expedition/bt_loot_info_win.h"
#include "modes/expedition/bt_team_list_win.h"
#include "shell/parts/rows.h"

void BTStageItem::InitialData(const BTDesc& info) {
  now_info = info;
  object().SetPosition(Vec{info.PosX, info.PosY});
  stage_icon->SetArt(info.IconName);
  number_label->SetText(std::to_string(info.ID));
  const bool won = info.ID <= BTManager::instance().bt_status.nMaxStage3;
  lock_icon->object().Show(!IsOpen());
  won_icon->object().Show(won);
  glow->object().Show(IsOpen() && !won);
}

bool BTStageItem::IsOpen() const {
  return now_info.ID <= uint64_t{BTManager::instance().bt_status.nMaxStage3} + 1;
}

void BTStageItem::OpenStageInfoWin() {
  if (!IsOpen()) return OpenWindow<BTLootInfoWin>().InitialData(now_info.ID);
  BTManager::instance().now_stage = now_info.ID;
  OpenWindow<BTTeamListWin>().GetBTTeamListData();
}

void BTStageWin::InitialData() {
  try_num_label->SetText(
      PelmCmn::FormatTip(MB_TEXT::WC_TRY_NUM, BTManager::instance().bt_status.nLeftNum5));

  // Every server has at least eight stages. Any others that it has opened make the map longer.
  const uint32_t last = std::max(8u, PelmCmn::GetServerControl(GAME_FEATURE::BURIEDTREASURE).Value);
  std::vector<BTDesc> stages;
  SetXmin(-560);
  for (const auto& [id, stage] : CommonMB::tables.BTDesc_Map) {
    if (id > last) break;
    stages.push_back(stage);
    if (id == 9) SetXmin(-790);
    if (id == 10) SetXmin(-1020);
    if (id == 11) SetXmin(-1060);
  }
  FillRows<BTStageItem>(*stage_root, stages);
}

void BTStageWin::ShowHelpInfo() { SettingWin::OpenHelp(SettingWin::OpenHelpBT); }
