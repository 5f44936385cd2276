#include "modes/championship/champion_win.h"

#include "config/tables/tables.h"
#include "quests/events/event_detail_wins.h"
#include "quests/events/event_manager.h"
#include "shell/format/icons.h"
#include "shell/parts/rewards.h"
#include "shell/parts/rows.h"

ChampionWin::ChampionWin()
    : RankedEventWin({.event = SERVER_EVENT_TYPE::CAMPAIGNSHIP,
                      .score_icon = PelmCmn::GetChampionScoreIcon()}) {}

void ChampionWin::OpenWindow() {
  if (PelmCmn::OpenWindow(kPath)) ChampionManager::instance().GetStatus();
}

void ChampionWin::ShowDetails() {
  const Tables& tables = CommonMB::tables;
  ShowDesc(*rule_desc, tables.ChampionDesc_Map, 1);
  if (const auto scoring = tables.ChampionDesc_Map.find(2);
      scoring != tables.ChampionDesc_Map.end()) {
    const uint32_t lost =
        EventManager::GetServerEventInfo(SERVER_EVENT_TYPE::CAMPAIGNSHIP).EventNum;
    score_desc->SetText(FormatText(scoring->second.DescText,
                                   lost != 0 ? lost : tables.Champion_Cfg.OccupiedLostScore));
  }
  FillRows<RewardItem>(*score_grid, tables.ChampionSoldierScoreList,
                       [](RewardItem& cell, const ChampionSoldierScore& row) {
                         cell.Icon->SetArt(PelmCmn::GetIconFromSoldierID(row.ExcelID, row.Level));
                         cell.Num->SetText(FormatText("+{0}", row.Score));
                       });
}

void ChampionWin::OpenChampionHelp() {
  const auto& descs = CommonMB::tables.ChampionDesc_Map;
  if (descs.contains(3)) EventIntroWin::OpenWindow(descs.at(3).DescText);
}
