#include "social/friends/ocean_trade_win.h"

#include <algorithm>

#include "config/switches.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/format/players.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"
#include "shell/parts/running.h"
#include "shell/windows/notices.h"
#include "social/friends/friend_manager.h"

OceanTradeWin& OceanTradeWin::OpenWindow(uint64_t other_shipping_id) {
  OceanTradeWin& window = ::OpenWindow<OceanTradeWin>();
  window.AskForFriends();
  window.GetShippingData(other_shipping_id);  // last, so that the player waits for the ship
  return window;
}

void OceanTradeWin::Created() {
  pager->on_turn = [this](int32_t) { AskForFriends(); };
}

void OceanTradeWin::DismissPanel() {
  CheckTheTradingStatus();
  Window::DismissPanel();
}

void OceanTradeWin::CheckTheTradingStatus() {
  if (my_ship_trading) FriendManager::instance().StartOceanTrade();
}

// ---- the friends

void OceanTradeWin::AskAgain() {
  AskForFriends();
  GetShippingData(for_my_shipping ? 0 : FriendManager::instance().other_shipping_info.nObjID1);
}

void OceanTradeWin::AskForFriends() {
  FriendManager::instance().ReqFriendData(pager->page(), FriendManager::item_max);
}

void OceanTradeWin::InitialData() {
  const FriendManager& friends = FriendManager::instance();
  shipping_friend_panel->object().Show();
  RefillRows<FriendPortItem>(*shipping_friend_grid, friends.friend_list, friends.item_max);
  HighlightHost();
  no_friend_label->Show(friends.friend_list.empty());
  if (pager->Show(friends.friend_page, PagesOf(friends.friend_total_num)))
    shipping_friend_panel->ToStart();
}

void OceanTradeWin::HighlightHost() {
  const uint64_t host = for_my_shipping ? 0 : FriendManager::instance().other_shipping_info.nObjID1;
  for (const auto& row : shipping_friend_grid->object().children())
    if (auto* item = row->Get<FriendPortItem>()) item->HighlightIf(host);
}

void FriendPortItem::InitialData(const FriendUnit& unit) {
  now_unit = unit;
  name_label->SetText(Written(unit.szName3));
  water_icon->Show(unit.bCanWater6 == 1);
}

void FriendPortItem::OpenTreeWin() {
  FriendManager::instance().ReqOtherTreeData(now_unit.nAccountID1);
}

// ---- the ship

void OceanTradeWin::GetShippingData(uint64_t other_shipping_id) {
  if (other_shipping_id == 0) return BackToMyPort();
  FriendManager::instance().ReqOtherTreeData(other_shipping_id);
}

void OceanTradeWin::InitialMyShippingData() {
  const auto& ship = FriendManager::instance().my_shipping_info;
  my_ship_trading = ship.bCanFetch2 != 1 && ship.bCanWater1 != 1 && ship.nRipeLeftTime4 != 0;
  BeginView(true);
  if (ship.bCanFetch2 == 1) {
    ShowReward();
    claim_gem_btn->Show();
  } else if (ship.bCanWater1 == 1) {
    ShowLoadable(ship.nWateredNum3);
  } else if (my_ship_trading) {
    ShowUnderWay();
    trade_time_obj->Show();
    CountDownOn(*trade_time_label, ship.nRipeLeftTime4);
  } else if (ship.nWaterLeftTime5 != 0) {
    ShowInPort(ship.nWateredNum3);
    add_goods_icon->Show();
    shipping_time_obj->Show();
    CountDownOn(*shipping_time_label, ship.nWaterLeftTime5);
  } else {
    goods_obj->Hide();
    ShowState("waits");
  }
}

void OceanTradeWin::InitialOtherShippingData() {
  const auto& ship = FriendManager::instance().other_shipping_info;
  BeginView(false);
  if (ship.bCanWater2 == 1) return ShowLoadable(ship.nWateredNum4);
  if (ship.bRipe3 == 1) return ShowReward();
  ship.nRipeLeftTime5 != 0 ? ShowUnderWay() : ShowInPort(ship.nWateredNum4);
}

void OceanTradeWin::BeginView(bool own) {
  for_my_shipping = own;
  HighlightHost();
  StopCountdown(*this);
  shipping_obj->Show();
  home_btn->Show(!own);
  for (auto* part : {&add_goods_btn, &add_goods_icon, &gem_obj, &claim_gem_btn, &shipping_time_obj,
                     &trade_time_obj})
    (*part)->Hide();
}

void OceanTradeWin::ShowInPort(uint32_t goods) {
  port_obj->Show();
  langhua_anim->Hide();
  FillSlots(goods);
  ShowState(FormatText(
      for_my_shipping ? "has {0} of the {1} loads that bring diamonds" : "has {0} of {1} loads",
      std::min(goods, goods_num), goods_num));
}

void OceanTradeWin::ShowLoadable(uint32_t goods) {
  ShowInPort(goods);
  add_goods_btn->Show();
  add_goods_icon->Show();
  load_num = std::min(goods, goods_num);
}

void OceanTradeWin::ShowUnderWay() {
  port_obj->Hide();
  langhua_anim->Show();
  FillSlots(goods_num);
  ShowState("is at sea");
}

void OceanTradeWin::ShowReward() {
  port_obj->Show();
  langhua_anim->Hide();
  goods_obj->Hide();
  gem_obj->Show();
  ShowState("is back with diamonds");
}

void OceanTradeWin::ShowState(const std::string& state) {
  state_label->SetText((for_my_shipping ? "Your ship " : "This ship ") + state);
}

void OceanTradeWin::FillSlots(uint32_t goods) {
  goods_obj->Show();
  for (uint32_t i = 0; i < goods_num; i++) Slot(i)->SetArt(i < goods ? "goods" : "transparent");
}

Field<Sprite> OceanTradeWin::Slot(uint32_t index) {
  return goods_obj->Child<Sprite>(FormatText("Goods{0}", index + 1));
}

void OceanTradeWin::CountDownOn(Label& label, uint32_t seconds) {
  CountDownToRefresh(
      *this, EndAfter(seconds),
      [&label](int32_t left) { label.SetText(PelmCmn::GetTimeStrFromSec(left)); },
      [] { FriendManager::instance().ReqTreeData(true); });
}

void OceanTradeWin::AddGoods() {
  FriendManager& ships = FriendManager::instance();
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  if (for_my_shipping) return ships.WaterTree(player.AccountID);
  const int32_t required = PelmCmn::GetCmnDefNum(CMN_DEF::WATER_PLAYER_LEVEL);
  if (int64_t{player.Level} < required)
    return PelmCmn::ShowWarnWindow(PelmCmn::FormatTip(MB_TEXT::WATER_OTHER_LEVEL_LIMIT, required));
  ships.WaterTree(ships.other_shipping_info.nObjID1);
}

// Plays before the server has sent the ship with its new goods.
void OceanTradeWin::PlayLoadGoodsAnim() {
  goods_anim->Show();
  if (load_num < goods_num) {
    const Vec3 slot = Slot(load_num)->object().position();
    goods_anim->SetPosition(Vec{slot.x, slot.y});
  }
  for (auto* tween : {&goods1_tween_color, &goods2_tween_scale}) {
    (*tween)->Reset();
    (*tween)->PlayForward();
  }
}

void OceanTradeWin::Goods2AnimFinish() { goods2_tween_scale->object().SetScale({0, 0}); }

void OceanTradeWin::ClaimReward() { FriendManager::instance().GatherReward(); }

void OceanTradeWin::BackToMyPort() { FriendManager::instance().ReqTreeData(true); }

void OceanTradeWin::OpenShippingLogWin() { FriendManager::instance().ReqWaterLogData(); }
