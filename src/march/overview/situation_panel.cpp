#include "march/overview/situation_panel.h"

#include "config/tables/player_tables.h"
#include "config/tips.h"
#include "march/defense/defense_manager.h"
#include "march/overview/army_info_win.h"
#include "player/player_record.h"
#include "shell/parts/rows.h"

size_t MarchesUnderWay() {
  const MarchManager& marches = MarchManager::instance();
  return marches.MarchMap.size() + marches.CollectMap.size() + marches.SentAssistMap.size();
}

int32_t MarchLimit() {
  return PelmCmn::GetVipInfo(static_cast<int32_t>(CommonData::player_online_info.Vip)).MarchNum;
}

bool SituationPanel::in_overview() const { return object().Above<ArmyInfoWin>() != nullptr; }

size_t SituationPanel::CountMarches() const {
  return MarchesUnderWay() + (in_overview() ? MarchManager::instance().SiegeMap.size() : 0);
}

MarchSituationItem& SituationPanel::AddRow() {
  return NextRow<MarchSituationItem>(*situation_grid);
}

void SituationPanel::InitialData() {
  march_label->SetText(PelmCmn::FormatTip(MB_TEXT::MARCH_QUEUE, MarchesUnderWay(), MarchLimit()));
  situation_grid->Clear();
  for (const auto& source : sources) source(*this);
  if (!DefenseManager::instance().defense_soldier_map.empty()) AddRow().InitialDefenseData();
  const MarchManager& marches = MarchManager::instance();
  for (const auto& [key, assist] : marches.SentAssistMap) AddRow().InitialAssistData(assist);
  for (const auto& [city, siege] : marches.SiegeMap) AddRow().InitialSiegeData(siege);
  for (const auto& [event, collect] : marches.CollectMap) AddRow().InitialCollectData(collect);
  for (const auto& [event, march] : marches.MarchMap) AddRow().InitialMarchData(march);
  no_marches_obj->Show(situation_grid->object().children().empty());
}
