// The harbour: the player's trade ship or another player's, and beside it the friends to visit. It
// shows the ship that the server sent last.
#pragma once
#include "protocol/friends.h"
#include "shell/parts/pager.h"
#include "shell/windows/window.h"

class OceanTradeWin : public Window {
 public:
  static constexpr const char* kPath = "OceanTrade/OceanTradeWin";
  static constexpr uint32_t goods_num = 6;
  static OceanTradeWin& OpenWindow(uint64_t other_shipping_id = 0);  // 0: the player's own ship
  void Created() override;
  void DismissPanel() override;

  // ---- the friends
  void InitialData();
  void Refresh() override { InitialData(); }
  void AskAgain() override;

  // ---- the ship
  void InitialMyShippingData();
  void InitialOtherShippingData();
  void PlayLoadGoodsAnim();
  void Goods2AnimFinish();
  void AddGoods();
  void ClaimReward();
  void BackToMyPort();
  void OpenShippingLogWin();
  bool at_home() const { return for_my_shipping; }

  Field<Scroll> shipping_friend_panel;
  Field<List> shipping_friend_grid;
  Field<Object> no_friend_label;
  Field<Pager> pager;
  Field<Object> shipping_obj, port_obj, goods_obj, gem_obj, langhua_anim, add_goods_icon;
  Field<Object> goods_anim;
  Field<Tween> goods1_tween_color, goods2_tween_scale;
  Field<Object> shipping_time_obj, trade_time_obj;
  Field<Label> shipping_time_label, trade_time_label, state_label;
  Field<Object> add_goods_btn, claim_gem_btn, home_btn;
  BOOST_DESCRIBE_CLASS(OceanTradeWin, (Window),
                       (Goods2AnimFinish, AddGoods, ClaimReward, BackToMyPort, OpenShippingLogWin,
                        shipping_friend_panel, shipping_friend_grid, no_friend_label, pager,
                        shipping_obj, port_obj, goods_obj, gem_obj, langhua_anim, add_goods_icon,
                        goods_anim, goods1_tween_color, goods2_tween_scale, shipping_time_obj,
                        trade_time_obj, shipping_time_label, trade_time_label, state_label,
                        add_goods_btn, claim_gem_btn, home_btn),
                       (), ())

 private:
  void AskForFriends();
  void GetShippingData(uint64_t other_shipping_id);
  void CheckTheTradingStatus();

  void BeginView(bool own);
  void HighlightHost();  // the friend whose ship is shown
  void ShowInPort(uint32_t goods);
  void ShowLoadable(uint32_t goods);
  void ShowUnderWay();
  void ShowReward();
  void ShowState(const std::string& state);
  void FillSlots(uint32_t goods);
  Field<Sprite> Slot(uint32_t index);
  void CountDownOn(Label& label, uint32_t seconds);

  bool for_my_shipping = true;
  bool my_ship_trading = false;  // the player's own ship was last seen at sea
  uint32_t load_num = 0;         // the slot that the next goods go to
};

class FriendPortItem : public Component {
 public:
  void InitialData(const FriendUnit& unit);
  void HighlightIf(uint64_t account_id) {
    bg->object().SetAlpha(account_id == now_unit.nAccountID1 ? 1 : .3f);
  }
  void OpenTreeWin();

  Field<Label> name_label;
  Field<Object> water_icon;
  Field<Sprite> bg;
  BOOST_DESCRIBE_CLASS(FriendPortItem, (), (OpenTreeWin, name_label, water_icon, bg), (), ())

 private:
  FriendUnit now_unit;
};
