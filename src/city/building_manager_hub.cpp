// The shortcuts of the main screen.
#include "army/barrack_win.h"
#include "city/building_manager.h"
#include "city/research/destroyer_win.h"
#include "config/count_text.h"
#include "config/find.h"
#include "config/switches.h"
#include "config/tables/help_tables.h"
#include "config/tables/item_tables.h"
#include "config/tables/store_tables.h"
#include "config/tables/tables.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "engine/platform/platform.h"
#include "items/equipment/aircraft_carrier_win.h"
#include "items/items_win.h"
#include "items/use_item_win.h"
#include "login/notice_windows.h"
#include "login/settings/setting_win.h"
#include "march/overview/army_info_win.h"
#include "modes/arena/arena_win.h"
#include "modes/campaign/vp_launch_win.h"
#include "modes/expedition/bt_manager.h"
#include "player/player_record.h"
#include "player/status/kingdom_status_manager.h"
#include "player/status/kingdom_status_win.h"
#include "quests/events/event_win.h"
#include "quests/quest_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/window.h"
#include "social/friends/ocean_trade_win.h"
#include "social/mail/message_win.h"
#include "social/ranks/rank_win.h"
#include "store/draw_info_win.h"
#include "store/free_gem_manager.h"
#include "store/free_gem_win.h"
#include "store/limit_shop_manager.h"
#include "store/purchase_bonus_win.h"
#include "store/recharge_win.h"
#include "store/vip_info_win.h"

using CommonData::player_online_info;

namespace {

// Whether the player's level is high enough. If not, a warning names the level that is needed.
bool RequireLevel(uint32_t limit, int32_t tip) {
  const int32_t needed = PelmCmn::GetCmnDefNum(limit);
  if (static_cast<int32_t>(player_online_info.Level) >= needed) return true;
  PelmCmn::ShowWarnWindow(PelmCmn::FormatTip(tip, needed));
  return false;
}

}  // namespace

void BuildingManager::OpenArmyInfoWin() { PelmCmn::OpenWindow(ArmyInfoWin::kPath); }
void BuildingManager::OpenAircraftCarrierWin() { AircraftCarrierWin::OpenWindow(); }
void BuildingManager::OpenDestroyerWin() { DestroyerWin::OpenWindow().InitialData(); }
void BuildingManager::OpenEnergyWin() { OpenWindow<UseItemWin>().InitialEnergyData(); }
void BuildingManager::OpenEventWin() { EventWin::OpenWindow(); }
void BuildingManager::OpenFreeGemWin() { FreeGemWin::OpenWindow(); }
void BuildingManager::OpenItemsWin() { ItemsWin::OpenWindow(); }
void BuildingManager::OpenKingdomStatusWin() { KingdomStatusWin::OpenWindow(); }
void BuildingManager::OpenMessageWin() { MessageWin::OpenWindow(); }
void BuildingManager::OpenOceanTradeWin() { OceanTradeWin::OpenWindow(); }
void BuildingManager::OpenRechargeWin() { RechargeWinApple::OpenWindow(); }
void BuildingManager::OpenSettingWin() { PelmCmn::OpenWindow(SettingWin::kPath); }
void BuildingManager::OpenVIPInfoWin() { VIPInfoWin::OpenWindow(); }
void BuildingManager::OpenVP() { VPLaunchWin::OpenWindow().InitialData(); }
void BuildingManager::ShowForceIntro() { RankWin::OpenWindow(); }
void BuildingManager::OpenShaoTaWin() {
  if (Object* window = PelmCmn::GetObjFromPrefab("ShaoTaWin")) window->Call("RevealPanel");
}
void BuildingManager::OpenTradeMarket() { MarketObj->OpenBuildingInfoWin(); }
void BuildingManager::OpenWorkShopWin() { WorkShopObj->OpenBuildingInfoWin(); }
void BuildingManager::OpenUniversityWin() { UniversityObj->OpenBuildingInfoWin(); }

void BuildingManager::OpenKingdomStatusBuildPanel() {
  KingdomStatusWin::show_build_panel = true;
  OpenKingdomStatusWin();
}

void BuildingManager::OpenBarrackWin(uint32_t AutoID) {
  if (AutoID == BarrackSlot::FIRST) BarrackObj1->OpenBuildingInfoWin();
  if (AutoID == BarrackSlot::SECOND) BarrackObj2->OpenBuildingInfoWin();
}

void BuildingManager::OpenTrainWin() {
  BarrackWin::ShowSoldierPanel = true;
  OpenBarrackWin(BarrackSlot::FIRST);
}

void BuildingManager::OpenTradeMarketWin() { WarnWithTip(MB_TEXT::TRADE_MARKET_RECENT_OPEN); }

void BuildingManager::OpenArenaWin() {
  if (RequireLevel(CMN_DEF::ARENA_PLAYER_LEVEL, MB_TEXT::OPEN_ARENA_LEVEL_LIMIT)) {
    ArenaWin::OpenWindow();
  }
}

void BuildingManager::OpenWC() {
  if (RequireLevel(CMN_DEF::WC_NEED_PLAYER_LEVEL, MB_TEXT::WC_NEED_PLAYER_LEVEL)) {
    BTManager::instance().OpenBTStageWin();
  }
}

void BuildingManager::OpenContinuesLoginWin() {
  QuestManager::instance().ReqContinuesLoginReward(true);
}

// The first purchase has its own reward; after that, the total of all purchases earns more.
void BuildingManager::OpenRechargeEvent() {
  const uint32_t bought = player_online_info.TotalDiamond;
  if (PelmCmn::GetTotalBuyInfo(static_cast<int32_t>(bought)).TotalGems < 1) {
    OpenRechargeWin();
  } else if (bought != 0) {
    TotalBuyWin::OpenWindow();
  } else {
    FirstBuyWin::OpenWindow();
  }
}

void BuildingManager::OpenJinKuangExplainWin() {
  constexpr uint32_t kGoldMinesRow = 2;
  const InstanceMBInfo& text = Find(CommonMB::tables.InstanceMBInfo_Map, kGoldMinesRow);
  if (text.ExcelID != 0) ShowBulletin(text.mode, text.Rule1);
}

void BuildingManager::OpenGoldMineWin(Object& mint) {
  if (!mint.name().starts_with("Mint") || mint.name().size() != 5) return;
  const uint32_t number = mint.name()[4] - '0' + 1u;
  const CastleInfo& castle = PelmCmn::GetCastleInfo(CastleLevel);
  if (castle.Level == 0 || castle.MintNum >= number) return;
  PelmCmn::ShowWarnWindow(
      PelmCmn::FormatTip(MB_TEXT::UNLOCK_MINT_TERM, PelmCmn::GetCastleLevelForMint(number)));
}

// ---- what the other features show here

void BuildingManager::CheckHalfTime() {
  const auto faster = KingdomStatusManager::instance().GetStatus(STATUS_DETAIL_TYPE::BUILDING_ACC);
  TimeHalfIcon->Show(faster.nEventID1 != 0);
}

void BuildingManager::RefreshMaxForce(uint32_t max_force) {
  max_force_label->SetText(PelmCmn::GetNumStr(max_force));
}

void BuildingManager::ManageFreeGemBtn() {
  const bool offered = PelmCmn::GetCmnDefNum(CMN_DEF::FREE_GEM) == 1;
  const bool asks = engine::RunsOn() == engine::Device::kIphone;  // the button waits for the reply
  FreeGemBtn->Show(offered && !asks);
  if (offered && asks) FreeGemManager::instance().ReqFreeGemData();
}

void BuildingManager::ShowDrawBtn(bool show) {
  engine::Root().Child<Object>("lottery_plate")->Show(show);
}

void BuildingManager::ShowDrawAnim() {
  if (auto* tween = DrawBtn->Get<Tween>()) tween->PlayForward();
}

void BuildingManager::CloseDrawAnim() {
  if (auto* tween = DrawBtn->Get<Tween>()) tween->Switch(false);
  DrawBtn->SetSize({38, 38});
}

void BuildingManager::OpenDrawWin() {
  DrawInfoWin::OpenWindow().GetDrawLottery();
  CloseDrawAnim();
}

void BuildingManager::OpenLimitShopWin() { LimitShopManager::instance().OpenLimitShopWin(); }

void BuildingManager::CheckLimitShopAnim(bool visible) {
  LimitShopObj->Hide();
  Stop("LimitShopMarquee");
  if (visible) Run("LimitShopMarquee", LimitShopMarquee());
}

void BuildingManager::ShowLimitShopChange(bool show, uint32_t type, uint32_t item_id) {
  LimitShopObj->Show(show);
  if (!show) return;
  if (type == 1) LimitItemIcon->SetArt(PelmCmn::GetItemInfo(item_id).IconName);
  if (type == 2) LimitItemIcon->SetArt(PelmCmn::GetEquipDesc(item_id).IconName);
}

Routine BuildingManager::LimitShopMarquee() {
  const int32_t interval = PelmCmn::GetCmnDefNum(CMN_DEF::LIMIT_SHOP_REFRESH_TIME);
  for (size_t next = 0;; ++next) {
    const auto goods = LimitShopManager::instance().item_list;
    if (next >= goods.size()) next = 0;
    if (goods.empty()) {
      LimitShopObj->Hide();
    } else if (goods[next].Flag9 == 1) {
      ShowLimitShopChange(true, goods[next].nType1, goods[next].nExcelID2);
    }
    co_await Wait(interval);
  }
}
