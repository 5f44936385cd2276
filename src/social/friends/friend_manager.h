// The player's friends, friend requests and black list, and the trade ships that friends load for
// each other. Of friends and requests it holds only the page that came last.
//
//   if (FriendManager::instance().CheckBlackList(sender)) return;
#pragma once
#include <cstdint>
#include <vector>

#include "protocol/friends.h"
#include "protocol/shipping.h"
#include "shell/manager.h"
#include "shell/parts/pager.h"

class FriendManager : public Manager<FriendManager> {
 public:
  static constexpr uint32_t item_max = 10;  // rows on a page

  void Created() override;
  void Start() override;
  void OpenFriendWin();

  // ---- friends and requests; pages count from 0
  void ReqFriendData(uint32_t page_num, uint32_t page_size);
  void ReqFriendApplyData(uint32_t page_num, uint32_t page_size);
  void AddFriend(uint64_t account_id);
  void AgreeFriend(uint64_t account_id);
  void RefuseFriend(uint64_t account_id);
  void DeleteFriend(uint64_t account_id);
  void BuyFriendQuota();
  static void AskToBuyFriendQuota();
  static uint32_t FriendLimit();
  void RefreshApplyIcon();

  void ReqFriendDataRst(Body body);
  void ReqFriendApplyDataRst(Body body);
  void AddFriendRst(Body body);
  void AgreeFriendRst(Body body);
  void RefuseFriendRst(Body body);
  void DeleteFriendRst(Body body);
  void BuyFriendQuotaRst(Body body);
  void NewFriendApply(Body);

  std::vector<FriendUnit> friend_list;
  std::vector<FriendApplyUnit> friend_apply_list;
  uint32_t friend_total_num = 0, apply_total_num = 0;
  SentPage friend_page, apply_page;
  bool new_friend_apply = false;  // a request awaits the player's answer

  // ---- the black list, which is held whole
  void ReqBlackListData(bool show_loading);
  void AddBlackList(uint64_t account_id);
  void DeleteBlackList(uint64_t account_id);
  bool CheckBlackList(uint64_t account_id) const;

  void ReqBlackListDataRst(Body body);
  void AddBlackListRst(Body body);
  void DeleteBlackListRst(Body body);

  std::vector<BlackListUnit> black_list;

  // ---- shipping
  void ReqTreeData(bool show_loading);
  void ReqOtherTreeData(uint64_t account_id);
  void WaterTree(uint64_t account_id);  // loads that player's ship
  void GatherReward();
  void ReqWaterLogData();

  void ReqTreeDataRst(Body body);
  void ReqOtherTreeDataRst(Body body);
  void WaterTreeRst(Body body);
  void GatherRewardRst(Body body);
  void ReqWaterLogDataRst(Body body);

  STC_GAMECMD_GET_WISH_TREE_T my_shipping_info;
  STC_GAMECMD_GET_OTHER_WISH_TREE_T other_shipping_info;
  std::vector<WishTreeLog> water_log_list;

  // ---- the ship in the city
  void TreeMature(Body = {});         // shows the ship at the pier
  void TreeWaterFinishByOther(Body);  // others have filled the ship
  void StartOceanTrade();  // shows the ship leave, unless it is in port or already leaving

  BOOST_DESCRIBE_CLASS(FriendManager, (), (OpenFriendWin), (), ())

 private:
  void DeleteFromApplyList(uint64_t account_id);
  void DeleteFromBlackList(uint64_t account_id);
  void ModifyFriendWaterStatus(uint64_t account_id, uint8_t can_water);
  void AddGoodsCountdown(uint32_t left_time);
  void ShowShipLoadIcon(bool show) { ship_loading_obj->Show(show); }
  void ShowShipTradeIcon(bool show);
  void PlayShipMoveAnim();
  void PlayShipScaleAnim();
  void PlayShipColorAnim();
  void ColorAnimFinish();

  Field<Object> prompt_icon, ship_obj, ship_sprite, ship_loading_obj, ship_trading_obj;
  bool ship_at_sea = false, ship_anim_start = false;
  uint64_t delete_black_id = 0;  // taken off the black list: the reply doesn't say who it was
};
