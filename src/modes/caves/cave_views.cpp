#include "modes/caves/cave_views.h"

#include "config/numbers.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "engine/widgets/text_entry.h"
#include "login/settings/setting_win.h"
#include "modes/caves/alliance_cave_defender_win.h"
#include "modes/caves/alliance_cave_npc_win.h"
#include "modes/caves/alliance_crystal_manager.h"
#include "modes/stage_map.h"
#include "player/player_record.h"
#include "shell/format/players.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"
#include "shell/parts/stars.h"

// ---- one cave

void AllianceCrystalCave::InitialStar(int32_t star) {
  PelmCmn::ShowCrystalStar(*star_obj, star);
  const int32_t after_first = (star - 1) / 2;  // stars to the right of the first, 9 units apart
  star_obj->object().SetPosition(Vec{-4.5f * static_cast<float>(after_first), 0});
}

void AllianceCrystalCave::InitialData(const GlobalMine& data) {
  now_info = data;
  station_label->SetText(Written(data.szGuildName8));
  station_label->SetColor(data.nGuildID3 == CommonData::player_online_info.AllianceID ? "green"
                                                                                      : "cream");
  free_obj->Show(data.nGuildID3 == 0);
  cave_picture->SetArt(PictureOf(data));
  production_label->SetText(YieldText(data));
}

void AllianceCrystalCave::OpenCaveInfoWin() {
  if (now_info.nGuildID3 != 0) {
    AllianceCaveDefenderWin::OpenWindow().cave_info = now_info;
    return;
  }
  AllianceCaveNPCWin::cave_info = now_info;
  AllianceCrystalManager::instance().GetCaveNPC(now_info.nID1);
}

// ---- the countdowns

void CavesView::StartCountdowns() {
  const AllianceCrystalManager& caves = AllianceCrystalManager::instance();
  StopCountdown(*this);  // the news that the old countdown would ask for has arrived
  StopCountdown(*buff_time_label);
  ResetCountdown(caves.reset_time);
  if (caves.CrystalCaveList.empty()) return;
  ChooseBonus(caves.CrystalCaveList.front());
  BuffCountdown(caves.buff_time);
}

void CavesView::ChooseBonus(const GlobalMine& cave) {
  const bool attack = cave.fAtkBuf5 > 0, any = attack || cave.fDefBuf6 > 0;
  buff_obj->Show(any);
  buff_time_str.clear();
  if (!any) return;
  buff_value = RoundToEven<uint32_t>((attack ? cave.fAtkBuf5 : cave.fDefBuf6) * 100);
  buff_time_str = PelmCmn::GetWarnErrTipFromMB(attack ? MB_TEXT::GARRISON_ATK_BUFF
                                                      : MB_TEXT::GARRISON_DEF_BUFF);
}

void CavesView::ResetCountdown(int64_t end_time) {
  CountCaveDown(*this, *cave_reset_label, end_time, [](const std::string& time) {
    return PelmCmn::FormatTip(MB_TEXT::CAVE_RESET_TIME, time);
  });
}

void CavesView::BuffCountdown(int64_t end_time) {
  CountCaveDown(*this, *buff_time_label, end_time, [this](const std::string& time) {
    return FormatText(buff_time_str, buff_value, time);
  });
}

void CavesView::AskAgain() { AllianceCrystalManager::instance().GetCrystalCave(false); }

// ---- the map

void AllianceCrystalScene::Draw(engine::Painter& painter) { FillBareGround(painter, object()); }

void AllianceCrystalScene::Created() {
  // A push may open this while the player is typing: no key may go into a field that it hides.
  if (auto* field = engine::EntryTarget()) engine::EndEntry(*field);

  static constexpr Vec kPlaces[AllianceCrystalManager::STAGE_MAX] = {
      {-198.5f, -61.7f}, {-74.1f, -81.9f}, {80.3f, -68.4f}, {198, -33.6f},   {77, 13.6f},
      {-63, 37.3f},      {-195.7f, 74},    {-87.7f, 132},   {31.9f, 114.5f}, {159, 132.6f}};
  cave_root->object().arrangement.flow = engine::Flow::kFree;
  for (int32_t index = 0; const Vec place : kPlaces) {
    auto& marker = cave_root->Row<AllianceCrystalCave>(FormatText("item{0:D2}", index));
    marker.object().SetPosition(place);
    marker.InitialStar(++index);
    marker.object().Hide();
  }
}

void AllianceCrystalScene::InitialData() {
  StartCountdowns();
  RefillRows<AllianceCrystalCave>(*cave_root, AllianceCrystalManager::instance().CrystalCaveList,
                                  AllianceCrystalManager::STAGE_MAX);
}

void AllianceCrystalScene::OpenHelpWin() { SettingWin::OpenHelp(SettingWin::OpenAllianceCrystal); }

// ---- the list

void AllianceCrystalWin::InitialData() {
  const auto& texts = CommonMB::tables.AllianceCrystalCaveDesc_Map;
  if (texts.contains(1)) event_desc_label->SetText(texts.at(1).EventDesc);
  StartCountdowns();
  const std::vector<GlobalMine>& caves = AllianceCrystalManager::instance().CrystalCaveList;
  FillRows<AllianceCrystalCave>(*cave_grid, caves);
  no_caves_obj->Show(caves.empty());
  cave_panel->ToStart();
}
