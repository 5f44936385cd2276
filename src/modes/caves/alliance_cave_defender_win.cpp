#include "modes/caves/alliance_cave_defender_win.h"

#include "config/find.h"
#include "config/tips.h"
#include "modes/caves/alliance_crystal_manager.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/format/players.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"
#include "shell/windows/question.h"

void AllianceCaveDefenderWin::AskAgain() {
  AllianceCrystalManager::instance().GetCaveDefenderList(cave_info.nID1);
}

void AllianceCaveDefenderWin::InitialData() {
  const AllianceCrystalManager& caves = AllianceCrystalManager::instance();
  if (caves.CaveDefenderMap.empty()) return DismissPanel();
  cave_info.nGuildID3 = caves.now_alliance_id;  // the cave may have changed hands since the tap
  const bool own_guild = caves.now_alliance_id == CommonData::player_online_info.AllianceID;
  attack_btn->Show(!own_guild);
  occupy_obj->Show(own_guild && caves.occupy_this_cave);
  alliance_label->SetText(engine::EscapeMarkup(caves.now_alliance_name));
  cave_picture->SetArt(PictureOf(cave_info));
  production_label->SetText(YieldText(cave_info));
  RewardCountdown(caves.reward_time);

  constexpr uint32_t kPositions[] = {5, 4, 3, 2, 1};
  FillRows<AllianceCaveDefenderItem>(*defender_grid, kPositions, [&](auto& row, uint32_t position) {
    GlobalMinePlayer defender = Find(caves.CaveDefenderMap, position);
    defender.nPosition5 = position;
    row.now_cave_info = cave_info;
    row.InitialData(defender);
  });
  defender_panel->ToStart();
}

void AllianceCaveDefenderWin::RewardCountdown(int64_t end_time) {
  StopCountdown(*this);  // the news that the old countdown would ask for has arrived
  CountCaveDown(*this, *reward_time_label, end_time, [](const std::string& time) { return time; });
}

void AllianceCaveDefenderWin::AttackDefender() {
  AllianceCrystalManager::instance().ChooseAttackers(cave_info.nID1);
}

void AllianceCaveDefenderWin::DeployArmy() {
  AllianceCrystalManager& caves = AllianceCrystalManager::instance();
  caves.GetDefenderDeploy(cave_info.nID1, caves.defender_postion);
}

void AllianceCaveDefenderWin::RecallArmy() {
  const auto SureRecallArmy = [cave = cave_info.nID1,
                               position = AllianceCrystalManager::instance().defender_postion] {
    AllianceCrystalManager::instance().RecallArmy(cave, position);
  };
  // The text is also used for recalls that cost something; this one is free.
  PopConfirmWin::instance().ShowPopWin(PelmCmn::FormatTip(MB_TEXT::SURE_ALLIANCE_CRYSTAL_RECALL, 0),
                                       SureRecallArmy);
}

void AllianceCaveDefenderItem::InitialData(const GlobalMinePlayer& data) {
  now_player_info = data;
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const bool held = data.nCharID1 != 0;
  defend_btn->Show(!held && !AllianceCrystalManager::instance().occupy_this_cave &&
                   now_cave_info.nGuildID3 == player.AllianceID);
  position_label->SetText(std::to_string(data.nPosition5));
  vacant_obj->Show(!held);
  own_obj->Show(data.nCharID1 == player.AccountID);
  text_bg->Show(held);
  force_icon->Show(held);
  crystal_icon->Show(held);
  head_icon->SetArt(held ? PelmCmn::GetCharSmpIconName(static_cast<int32_t>(data.nHeadID4))
                         : PelmCmn::GetTransparentPic());
  name_label->SetText(held ? Written(data.szName3) : "");
  force_label->SetText(held ? PelmCmn::GetNumStr(data.nArmyForce6) : "");
  crystal_label->SetText(held ? std::to_string(data.nAwardItemNum7) : "");
}

void AllianceCaveDefenderItem::DefendArmy() {
  AllianceCrystalManager::instance().ChooseDefenders(now_cave_info.nID1,
                                                     now_player_info.nPosition5);
}

void AllianceCaveDefenderItem::CheckTroopsDetail() {
  if (now_player_info.nCharID1 == 0) return;
  AllianceCrystalManager::instance().GetDefenderDeploy(now_cave_info.nID1,
                                                       now_player_info.nPosition5);
}
