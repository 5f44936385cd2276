#include "social/friends/friend_manager.h"

#include <algorithm>

#include "config/tables/tables.h"
#include "config/tips.h"
#include "net/request.h"
#include "player/cards/erase_account.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"
#include "social/chat/chat_manager.h"
#include "social/friends/friend_apply_win.h"
#include "social/friends/friend_win.h"
#include "world/tile_cache.h"

void FriendManager::Created() {
  // A push before the main scene may have made a manager without widgets. This one replaces it.
  FriendManager& first = instance();
  if (&first != this && first.object().kept()) first.object().Destroy();

  Object& scene = engine::Root();
  prompt_icon = scene.Child<Object>("friend_prompt_icon");
  ship_obj = scene.Child<Object>("ship_obj");
  ship_sprite = scene.Child<Object>("ship_sprite");
  ship_loading_obj = scene.Child<Object>("ship_loading_obj");
  ship_trading_obj = scene.Child<Object>("ship_trading_obj");
}

void FriendManager::Start() {
  ReqBlackListData(false);
  ReqFriendApplyData(0, item_max);
  ReqTreeData(false);
}

void FriendManager::OpenFriendWin() { FriendWin::OpenWindow(); }

// ---- friends

void FriendManager::ReqFriendData(uint32_t page_num, uint32_t page_size) {
  Ask(CTS_GAMECMD_GET_FRIEND_LIST_T{.nPage3 = friend_page.Ask(page_num), .nPageSize4 = page_size});
}

void FriendManager::ReqFriendDataRst(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_FRIEND_LIST_T, FriendUnit>(body);
  if (reply.nRst1 != 0) return;
  friend_total_num = reply.nTotalNum2;
  friend_list = std::move(rows);
  friend_page.Confirm(friend_total_num);
}

void FriendManager::DeleteFriend(uint64_t account_id) {
  Request(CTS_GAMECMD_DELETE_FRIEND_T{.nFriendID3 = account_id});
}

void FriendManager::DeleteFriendRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_DELETE_FRIEND_T>(body).nRst1 != 0) return;
  if (friend_total_num > 0) friend_total_num--;
  if (auto* window = engine::FindFirst<FriendWin>()) window->GetFriendData();
  Dismiss<FriendMemberWin>();
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();  // the map marks the cities of friends
}

uint32_t FriendManager::FriendLimit() {
  const FriendQuotaInfo& quota = CommonMB::tables.FriendQuota_Info;
  return quota.FriendBasicNum + CommonData::player_online_info.FriendBuyTimes * quota.Num;
}

void FriendManager::AskToBuyFriendQuota() {
  const FriendQuotaInfo& quota = CommonMB::tables.FriendQuota_Info;
  PopConfirmWin::instance().AskToPay(
      PelmCmn::FormatTip(MB_TEXT::SURE_BUY_FRIEND_QUOTA, quota.Price, quota.Num), quota.Price,
      [] { instance().BuyFriendQuota(); });
}

void FriendManager::BuyFriendQuota() { Request(CTS_GAMECMD_BUY_FRIEND_LIST_T{}); }

void FriendManager::BuyFriendQuotaRst(Body body) {
  using Reply = STC_GAMECMD_BUY_FRIEND_LIST_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::LACK_DIAMOND) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != Reply::RST_OK) return;
  CommonData::player_online_info.FriendBuyTimes++;
  PromptWithTip(MB_TEXT::BUY_OK);
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond2);
}

// ---- requests

void FriendManager::AddFriend(uint64_t account_id) {
  Request(CTS_GAMECMD_APPLY_FRIEND_T{.nObjID3 = account_id});
}

void FriendManager::AddFriendRst(Body body) {
  using Reply = STC_GAMECMD_APPLY_FRIEND_T;
  const int32_t code = DataConvert::ByteToStruct<Reply>(body).nRst1;
  if (code == Reply::RST_OK || code == Reply::RST_ALREADY_EVENT)
    return PromptWithTip(MB_TEXT::APPLY_OK);
  // No push tells when a request is accepted, so the map may still show this friend as a stranger.
  if (code == Reply::RST_ALREADY_FRIEND) TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  ShowTip(code, {{Reply::RST_ALREADY_FRIEND, MB_TEXT::HE_IS_FRIEND},
                 {Reply::RST_SELF_MAX_FRIEND, MB_TEXT::YOU_FRIEND_LIST_FULL},
                 {Reply::RST_PEER_MAX_FRIEND, MB_TEXT::TARGET_FRIEND_LIST_FULL}});
}

void FriendManager::ReqFriendApplyData(uint32_t page_num, uint32_t page_size) {
  Ask(CTS_GAMECMD_GET_FRIEND_APPLY_T{.nPage3 = apply_page.Ask(page_num), .nPageSize4 = page_size});
}

void FriendManager::ReqFriendApplyDataRst(Body body) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_FRIEND_APPLY_T, FriendApplyUnit>(body);
  if (reply.nRst1 != 0) return;
  apply_total_num = reply.TotalNum2;
  friend_apply_list = std::move(rows);
  apply_page.Confirm(apply_total_num);
  new_friend_apply = apply_total_num != 0;
  RefreshApplyIcon();
}

void FriendManager::NewFriendApply(Body) {
  new_friend_apply = true;
  RefreshApplyIcon();
}

void FriendManager::RefreshApplyIcon() { prompt_icon->Show(new_friend_apply); }

void FriendManager::AgreeFriend(uint64_t account_id) {
  Request(CTS_GAMECMD_APPROVE_FRIEND_T{.nObjID3 = account_id});
}

void FriendManager::AgreeFriendRst(Body body) {
  using Reply = STC_GAMECMD_APPROVE_FRIEND_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 != Reply::RST_OK) {
    return ShowTip(reply.nRst1, {{Reply::RST_MY_FRIEND_MAX, MB_TEXT::YOU_FRIEND_LIST_FULL},
                                 {Reply::RST_PEER_FRIEND_MAX, MB_TEXT::TARGET_FRIEND_LIST_FULL}});
  }
  DeleteFromApplyList(reply.AccountID2);
  if (auto* window = engine::FindFirst<FriendWin>()) window->GetFriendData();
  if (auto* window = engine::FindFirst<FriendApplyWin>()) window->GetApplyData();
  RefreshApplyIcon();
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();
}

void FriendManager::RefuseFriend(uint64_t account_id) {
  Request(CTS_GAMECMD_REFUSE_FRIEND_APPLY_T{.nObjID3 = account_id});
}

void FriendManager::RefuseFriendRst(Body body) {
  using Reply = STC_GAMECMD_REFUSE_FRIEND_APPLY_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 != Reply::RST_OK) return;
  DeleteFromApplyList(reply.nObjID2);
  if (auto* window = engine::FindFirst<FriendApplyWin>()) window->GetApplyData();
}

void FriendManager::DeleteFromApplyList(uint64_t account_id) {
  EraseAccount(friend_apply_list, account_id);
  if (apply_total_num > 0) apply_total_num--;
}

// ---- the black list

void FriendManager::ReqBlackListData(bool show_loading) {
  const CTS_GAMECMD_BLACK_LIST_GET_T request;
  show_loading ? Ask(request) : Send(request);
}

void FriendManager::ReqBlackListDataRst(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<STC_GAMECMD_BLACK_LIST_GET_T, BlackListUnit>(body);
  if (reply.nRst1 != 0) return;
  black_list = std::move(rows);
}

void FriendManager::AddBlackList(uint64_t account_id) {
  Request(CTS_GAMECMD_BLACK_LIST_ADD_T{.nObjID3 = account_id});
}

void FriendManager::AddBlackListRst(Body body) {
  using Reply = STC_GAMECMD_BLACK_LIST_ADD_T;
  const int32_t code = DataConvert::Take<Reply>(body).nRst1;
  if (code == Reply::RST_OK) {
    black_list.push_back(DataConvert::Take<BlackListUnit>(body));
    ChatManager::instance().Forget(black_list.back().nAccountID1);
  }
  if (code == Reply::RST_OK || code == Reply::RST_ALREADY_EXIST)
    PromptWithTip(MB_TEXT::ADD_BLACKLIST_OK);
}

void FriendManager::DeleteBlackList(uint64_t account_id) {
  delete_black_id = account_id;
  Request(CTS_GAMECMD_BLACK_LIST_DEL_T{.nObjID3 = account_id});
}

void FriendManager::DeleteBlackListRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_BLACK_LIST_DEL_T>(body).nRst1 != 0) return;
  DeleteFromBlackList(delete_black_id);
}

void FriendManager::DeleteFromBlackList(uint64_t account_id) {
  EraseAccount(black_list, account_id);
}

bool FriendManager::CheckBlackList(uint64_t account_id) const {
  return std::ranges::find(black_list, account_id, &BlackListUnit::nAccountID1) != black_list.end();
}
