#include "social/friends/friends_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "social/friends/friend_apply_win.h"
#include "social/friends/friend_manager.h"
#include "social/friends/friend_win.h"
#include "social/friends/ocean_trade_win.h"
#include "social/friends/shipping_log_win.h"
#include "social/friends/sns_win.h"

void AddFriendsFeature() {
  engine::Register<FriendManager>("FriendManager");
  engine::Register<FriendWin>("FriendWin");
  engine::Register<FriendItem>("FriendItem");
  engine::Register<BlackListItem>("BlackListItem");
  engine::Register<FriendMemberWin>("FriendMemberWin");
  engine::Register<FriendApplyWin>("FriendApplyWin");
  engine::Register<FriendApplyItem>("FriendApplyItem");
  engine::Register<SNSWin>("SNSWin");
  engine::Register<OceanTradeWin>("OceanTradeWin");
  engine::Register<FriendPortItem>("FriendPortItem");
  engine::Register<ShippingLogWin>("ShippingLogWin");
  engine::Register<ShippingLogItem>("ShippingLogItem");

  OnReply<&FriendManager::AddBlackListRst>(GAMECMD_BLACK_LIST_ADD);
  OnReply<&FriendManager::DeleteBlackListRst>(GAMECMD_BLACK_LIST_DEL);
  OnReply<&FriendManager::ReqBlackListDataRst>(GAMECMD_BLACK_LIST_GET);
  OnReply<&FriendManager::ReqFriendApplyDataRst>(GAMECMD_GET_FRIEND_APPLY);
  OnReply<&FriendManager::ReqFriendDataRst>(GAMECMD_GET_FRIEND_LIST);
  OnReply<&FriendManager::AgreeFriendRst>(GAMECMD_APPROVE_FRIEND);
  OnReply<&FriendManager::AddFriendRst>(GAMECMD_APPLY_FRIEND);
  OnReply<&FriendManager::RefuseFriendRst>(GAMECMD_REFUSE_FRIEND_APPLY);
  OnReply<&FriendManager::DeleteFriendRst>(GAMECMD_DELETE_FRIEND);
  OnReply<&FriendManager::NewFriendApply>(GAMECMD_NEW_FRIEND_APPLY);
  OnReply<&FriendManager::BuyFriendQuotaRst>(GAMECMD_BUY_FRIEND_LIST);
  OnReply<&FriendManager::ReqTreeDataRst>(GAMECMD_GET_WISH_TREE);
  OnReply<&FriendManager::ReqOtherTreeDataRst>(GAMECMD_GET_OTHER_WISH_TREE);
  OnReply<&FriendManager::WaterTreeRst>(GAMECMD_WATER_WISH_TREE);
  OnReply<&FriendManager::GatherRewardRst>(GAMECMD_FETCH_WISH_TREE);
  OnReply<&FriendManager::TreeMature>(GAMECMD_TE_WISH_TREE);
  OnReply<&FriendManager::ReqWaterLogDataRst>(GAMECMD_GET_WISH_TREE_LOG);
  OnReply<&FriendManager::TreeWaterFinishByOther>(GAMECMD_WISH_TREE_WAIT_RIPEN);
  AwaitAtStart({GAMECMD_BLACK_LIST_GET});
}
