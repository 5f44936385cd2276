// The trade ships: what the server says of them, and the player's own at the city's pier.
#include <algorithm>
#include <utility>

#include "net/request.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "shell/parts/countdown.h"
#include "shell/parts/running.h"
#include "social/friends/friend_manager.h"
#include "social/friends/ocean_trade_win.h"
#include "social/friends/shipping_log_win.h"

void FriendManager::ReqTreeData(bool show_loading) {
  const CTS_GAMECMD_GET_WISH_TREE_T request;
  show_loading ? Ask(request) : Send(request);
}

void FriendManager::ReqTreeDataRst(Body body) {
  const auto& ship = my_shipping_info =
      DataConvert::ByteToStruct<STC_GAMECMD_GET_WISH_TREE_T>(body);
  if (auto* window = engine::FindFirst<OceanTradeWin>()) window->InitialMyShippingData();
  StopCountdown(*this);
  if (ship.nRipeLeftTime4 != 0) {
    ShowShipTradeIcon(true);
    ShowShipLoadIcon(false);
    // Behind the harbour window the ship waits, so that the player sees it leave.
    if (!engine::Find(OceanTradeWin::kPath)) ship_obj->Hide();
    return;
  }
  TreeMature();
  if (ship.bCanWater1 == 1 || ship.bCanFetch2 == 1) return;
  ShowShipLoadIcon(false);
  if (ship.nWaterLeftTime5 != 0) AddGoodsCountdown(ship.nWaterLeftTime5);
}

void FriendManager::AddGoodsCountdown(uint32_t left_time) {
  CountDownToRefresh(
      *this, EndAfter(left_time), [](int32_t) {},
      [this] {
        // Not while a friend's ship is shown: the reply would replace it with the player's own.
        const auto* const harbour = engine::FindFirst<OceanTradeWin>();
        harbour && !harbour->at_home() ? AddGoodsCountdown(1) : ReqTreeData(false);
      });
}

void FriendManager::ReqOtherTreeData(uint64_t account_id) {
  Ask(CTS_GAMECMD_GET_OTHER_WISH_TREE_T{.nObjID3 = account_id});
}

void FriendManager::ReqOtherTreeDataRst(Body body) {
  other_shipping_info = DataConvert::ByteToStruct<STC_GAMECMD_GET_OTHER_WISH_TREE_T>(body);
  if (auto* window = engine::FindFirst<OceanTradeWin>()) window->InitialOtherShippingData();
}

void FriendManager::WaterTree(uint64_t account_id) {
  Request(CTS_GAMECMD_WATER_WISH_TREE_T{.nObjID3 = account_id});
}

void FriendManager::WaterTreeRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_WATER_WISH_TREE_T>(body);
  if (reply.nRst1 != 0) return;
  if (reply.nObjID2 == CommonData::player_online_info.AccountID) {
    ReqTreeData(true);
  } else {
    ReqOtherTreeData(reply.nObjID2);
    ModifyFriendWaterStatus(reply.nObjID2, 0);
  }
  if (auto* window = engine::FindFirst<OceanTradeWin>()) window->PlayLoadGoodsAnim();
}

void FriendManager::ModifyFriendWaterStatus(uint64_t account_id, uint8_t can_water) {
  const auto row = std::ranges::find(friend_list, account_id, &FriendUnit::nAccountID1);
  if (row != friend_list.end()) row->bCanWater6 = can_water;
}

void FriendManager::GatherReward() { Request(CTS_GAMECMD_FETCH_WISH_TREE_T{}); }

void FriendManager::GatherRewardRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_FETCH_WISH_TREE_T>(body);
  if (reply.nRst1 != 0) return;
  PlayerInfoManager::instance().AddDiamonds(reply.nDiamond2);
  ReqTreeData(true);
}

void FriendManager::ReqWaterLogData() { Ask(CTS_GAMECMD_GET_WISH_TREE_LOG_T{}); }

void FriendManager::ReqWaterLogDataRst(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_WISH_TREE_LOG_T, WishTreeLog>(body);
  if (reply.nRst1 != 0) return;
  water_log_list = std::move(rows);
  OpenWindow<ShippingLogWin>().InitialData();
}

// ---- the ship in the city. It moves to the left; the panel around it is turned and scaled so that
// this leads out to sea.

void FriendManager::TreeMature(Body) {
  ship_anim_start = false;
  engine::TweenOf(*ship_obj, Tween::Kind::kPosition).Switch(false);
  engine::TweenOf(*ship_obj, Tween::Kind::kScale).Switch(false);
  engine::TweenOf(*ship_sprite, Tween::Kind::kAlpha).Switch(false);
  ship_obj->Show();
  ship_obj->SetPosition(Vec{});
  ship_obj->SetScale({1, 1});
  ship_sprite->SetAlpha(1);
  ShowShipLoadIcon(true);
  ShowShipTradeIcon(false);
}

void FriendManager::TreeWaterFinishByOther(Body) {
  ship_obj->Show();
  ShowShipLoadIcon(false);
  ShowShipTradeIcon(true);
  StartOceanTrade();
}

void FriendManager::ShowShipTradeIcon(bool show) {
  ship_at_sea = show;
  ship_trading_obj->Show(show);
}

void FriendManager::StartOceanTrade() {
  if (!ship_at_sea || std::exchange(ship_anim_start, true)) return;
  PlayShipMoveAnim();
  PlayShipScaleAnim();
  PlayShipColorAnim();
}

void FriendManager::PlayShipMoveAnim() {
  const Vec3 from = ship_obj->position();
  engine::BeginMove(*ship_obj, {from.x - 1900, from.y}, 25, engine::Ease::kLinear);
}

void FriendManager::PlayShipScaleAnim() {
  ship_obj->SetScale({1, 1});
  engine::BeginScale(*ship_obj, {.6f, .6f}, 23, engine::Ease::kLinear).delay = 2;
}

void FriendManager::PlayShipColorAnim() {
  ship_sprite->SetAlpha(1);
  const auto faded = [manager = Ref<FriendManager>(*this)](Tween&) {
    if (manager) manager->ColorAnimFinish();
  };
  engine::BeginFade(*ship_sprite, 0, 2, engine::Ease::kLinear, faded).delay = 23;
}

void FriendManager::ColorAnimFinish() {
  ship_obj->Hide();
  ship_anim_start = false;
}
