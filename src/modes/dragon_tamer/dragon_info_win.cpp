#include "modes/dragon_tamer/dragon_info_win.h"

#include "config/tables/tables.h"
#include "modes/dragon_tamer/dragon_tamer_manager.h"
#include "player/player_record.h"
#include "shell/format/players.h"
#include "shell/parts/rows.h"
#include "shell/windows/again.h"

void DragonAllianceRankItem::InitialData(const WorldBossCityRankGuild& row) {
  InitialMyData(row);
  rank_label->SetText(std::to_string(row.nRank1));
  bonus_label->SetText(FormatText(row.Bonus6 == 0 ? "{0}" : "+{0}", row.Bonus6));
}

void DragonAllianceRankItem::InitialMyData(const WorldBossCityRankGuild& row) {
  own_medal_label->SetText(std::to_string(row.nScore3));
  alliance_name->SetText(Written(row.szName5));
}

void DragonInfoWin::InitialData(const WorldBossCityDetail& info) {
  const auto& descs = CommonMB::tables.DragonTamerDesc_Map;
  if (descs.contains(2)) desc_1_label->SetText(descs.at(2).DescText);
  if (descs.contains(3)) desc_2_label->SetText(descs.at(3).DescText);
  ShowDragon(info);
  my_rank->object().Hide();  // hidden until the board arrives
}

void DragonInfoWin::InitialRankData() {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const auto* own =
      ListOthers<DragonAllianceRankItem>(DragonTamerManager::instance().DragonRankList,
                                         &WorldBossCityRankGuild::nGuildID2, player.AllianceID);
  my_rank->InitialMyData(own ? *own : WorldBossCityRankGuild{.szName5 = player.AllianceName});
  my_rank->object().Show();
}

void DragonInfoWin::AskAgain() {
  DragonTamerManager::instance().GetDragonInfo(target_.x, target_.y);
}

void DragonInfoWin::CheckAllianceData() {
  OpenInPlace<DragonAllianceRecordWin>();
  DragonTamerManager::instance().GetRankForAllianceMember(target_.x, target_.y);
}

void DragonAllianceRecordItem::InitialData(uint32_t place,
                                           const WorldBossCityRankGuildMember& row) {
  rank_label->SetText(std::to_string(place));
  name_label->SetText(Written(row.szName4));
  medal_label->SetText(std::to_string(row.nScore2));
}

void DragonAllianceRecordWin::InitialData() {
  const auto& members = DragonTamerManager::instance().AllianceMemberRankList;
  uint32_t place = 0;
  FillRows<DragonAllianceRecordItem>(*rank_grid, members, [&](auto& row, const auto& member) {
    row.InitialData(++place, member);
  });
  empty_label->Show(members.empty());
  rank_panel->ToStart();
}

void DragonAllianceRecordWin::AskAgain() {
  if (auto* const dragon = engine::FindFirst<DragonInfoWin>()) dragon->CheckAllianceData();
}
