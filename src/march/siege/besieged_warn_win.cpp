#include "march/siege/besieged_warn_win.h"

#include "config/numbers.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "march/attacks.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/parts/buttons.h"
#include "shell/parts/rows.h"
#include "shell/scene/scene_manager.h"

static const BesiegedInfo& Occupier() { return MarchManager::instance().Besieged_Info; }

BesiegedWarnWin& BesiegedWarnWin::OpenWindow() {
  auto& window = ::OpenWindow<BesiegedWarnWin>();
  window.InitialData();
  return window;
}

void BesiegedWarnWin::InitialData() {
  help_label->SetText(PelmCmn::FormatTip(MB_TEXT::PEACE_SHIELD_REMOVE_SIEGE));
  debuff_label->SetText(PelmCmn::FormatTip(
      MB_TEXT::RES_DECREASE_UNDER_SIEGE, RoundToEven<int32_t>(CommonMB::tables.SiegeDebuff * 100)));
  assistant_btn->Show(MarchManager::instance().GetRecievedAssist() != 0);
  const BesiegedInfo& enemy = Occupier();
  if (enemy.EnemyID == 0) return;
  name_label->SetText(engine::EscapeMarkup(
      FormatText(enemy.GuildName.empty() ? "{0}" : "{0} ({1})", enemy.EnemyName, enemy.GuildName)));
  force_label->SetText(PelmCmn::GetNumStr(enemy.ArmyForce));
  coords_label->SetText(FormatText("{0},{1}", enemy.PosX, enemy.PosY));
}

void BesiegedWarnWin::CheckArmyDetail() {
  MarchManager::instance().ReqSiegeArmyInfo(CommonData::player_online_info.AccountID, false);
}

void BesiegedWarnWin::BeatBack() {
  OpenMarchDeployment(combat_type_counter, Occupier().PosX, Occupier().PosY);
}

void BesiegedWarnWin::ShoweAssistantWin() { AssistCounterSiegeWin::OpenWindow(); }

void BesiegedWarnWin::LocatePlayer() {
  SceneManager::instance().OpenGlobalMapLocation(Occupier().PosX, Occupier().PosY);
}

AssistCounterSiegeWin& AssistCounterSiegeWin::OpenWindow() {
  auto& window = ::OpenWindow<AssistCounterSiegeWin>();
  window.InitialData();
  return window;
}

void AssistCounterSiegeWin::InitialData() {
  const auto assists = MarchManager::instance().ArrivedAssists();
  const bool stays = std::ranges::count(assists, chosen_, &ReceivedAssistDefender::nID2) != 0;
  if (!stays) chosen_ = assists.empty() ? 0 : assists.front().nID2;
  FillRows<AssistWarnItem>(*situation_grid, assists, [this](AssistWarnItem& row, const auto& it) {
    row.InitialAssistSiegeData(it);
    row.select_check->SetSilently(it.nID2 == chosen_);
  });
  nobody_obj->Show(assists.empty());
  EnableButton(*counter_btn, !assists.empty());
}

void AssistCounterSiegeWin::Choose(Object& box) {
  if (const auto* row = box.Above<AssistWarnItem>()) chosen_ = row->now_assist_data.nID2;
  InitialData();
}

void AssistCounterSiegeWin::CounterSiege() {
  for (const ReceivedAssistDefender& ally : MarchManager::instance().ArrivedAssists())
    if (ally.nID2 == chosen_)
      return MarchManager::instance().CounterSiege(ally.nID2, ally.nAccountID1, {});
}
