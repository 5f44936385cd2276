#include "config/count_text.h"
#include "config/tips.h"
#include "items/equip_manager.h"
#include "items/equipment/aircraft_carrier_win.h"
#include "items/use_item_win.h"
#include "login/settings/setting_win.h"
#include "player/level.h"
#include "player/player_info_manager.h"
#include "player/skills/char_info_win.h"
#include "player/status/kingdom_status_win.h"
#include "player/storage.h"
#include "protocol/enums.h"
#include "shell/format/icons.h"
#include "shell/windows/window.h"
#include "store/recharge_win.h"
#include "store/vip_info_win.h"

using CommonData::player_online_info;

namespace {

constexpr uint32_t kLootedFromLevel = 10;

}  // namespace

void PlayerInfoManager::UpdateTopBarPlayerInfo() {
  const CMN_PLAYER_CARD_INFO& player = player_online_info;
  DiamondLabel->SetText(std::to_string(player.Diamond));
  IronLabel->SetText(PelmCmn::GetNumStr(player.Iron));
  OilLabel->SetText(PelmCmn::GetNumStr(player.Oil));
  SiliconLabel->SetText(PelmCmn::GetNumStr(player.Silicon));
  GoldLabel->SetText(PelmCmn::GetNumStr(player.Gold));
  EnergyLabel->SetText(std::to_string(player.Energy));
  WorldEnergyLabel->SetText(std::to_string(player.Energy));
  vip_label->SetText(PelmCmn::FormatTip(MB_TEXT::LORD_VIP, player.Vip));
  level_label->SetText(std::to_string(player.Level));
  exp_slider->Set(LevelProgress());
}

void PlayerInfoManager::RefreshHeadIcon() {
  char_icon->SetArt(PelmCmn::GetCharIconName(static_cast<int32_t>(player_online_info.nHeadID)));
}

void PlayerInfoManager::CheckResStatus() {
  Stop("CheckRes");
  Run("CheckRes", CheckRes());
}

Routine PlayerInfoManager::CheckRes() {
  for (;; co_await Wait(5)) {
    const CMN_PLAYER_CARD_INFO& player = player_online_info;
    if (player.Level < kLootedFromLevel) continue;
    const uint32_t safe = SafeFromLooting();
    CheckResColor(*IronLabel, BuildingSort::SteelFactory, player.Iron, safe);
    CheckResColor(*OilLabel, BuildingSort::OilRefinery, player.Oil, safe);
    CheckResColor(*SiliconLabel, BuildingSort::SiliconRefinery, player.Silicon, safe);
    CheckResColor(*GoldLabel, BuildingSort::MINT, player.Gold, safe);
  }
}

// Red: nothing more fits in. Amber: some of it can be looted.
void PlayerInfoManager::CheckResColor(Label& label, uint32_t building_type, uint32_t amount,
                                      uint32_t protect) {
  const bool full = amount >= StorageFor(building_type);
  label.SetColor(full ? "red" : amount < protect ? "cream" : "amber");
}

void PlayerInfoManager::CheckEquip() {
  if (++all_equip_ready < 2) return;
  all_equip_ready = 0;
  RefreshEquipWarn();
}

void PlayerInfoManager::RefreshEquipWarn() {
  if (engine::Find(AircraftCarrierWin::kPath)) return;
  equip_prompt->Show(!show_equip_warn && EquipManager::instance().CheckAllUpgradeOrSynth());
}

void PlayerInfoManager::ShowPlayerInfo() { CharInfoWin::OpenWindow(); }

void PlayerInfoManager::OpenStatus() { KingdomStatusWin::OpenWindow(); }

void PlayerInfoManager::OpenEnergy() { OpenWindow<UseItemWin>().InitialEnergyData(); }

void PlayerInfoManager::OpenStore() { RechargeWinApple::OpenWindow(); }

void PlayerInfoManager::OpenSettings() { PelmCmn::OpenWindow(SettingWin::kPath); }

void PlayerInfoManager::OpenVip() { VIPInfoWin::OpenWindow(); }
