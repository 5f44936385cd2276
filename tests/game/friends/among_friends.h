// A player on Ironhold: he has twelve friends, and two more ask.
#pragma once
#include <gmock/gmock.h>

#include "config/tips.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "server/features/social/friends/friends.h"
#include "social/friends/friend_manager.h"
#include "support/playing.h"
#include "support/reading.h"

using hands::Column;
using hands::Shown;
using hands::TextOf;
using hands::Told;
using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

class AmongFriends : public Playing {
 protected:
  using Playing::Playing;
  static constexpr const char *kList = "Friend/FriendWin", *kRequests = "Friend/FriendApplyWin",
                              *kHarbour = "OceanTrade/OceanTradeWin";

  server::Game& game() { return server.game(); }
  server::Friends& held() { return game().Get<server::Friends>(); }
  static FriendManager& friends() { return FriendManager::instance(); }
  static CMN_PLAYER_CARD_INFO& player() { return CommonData::player_online_info; }
  static std::string Tip(int32_t number) { return PelmCmn::GetWarnErrTipFromMB(number); }

  // Rulers who are neither friends nor asking.
  std::vector<uint64_t> Strangers(size_t count) {
    std::vector<uint64_t> ids;
    for (const server::Ruler* each : server::Others(game())) {
      if (ids.size() < count && !server::IsFriend(game(), each->id) &&
          std::ranges::count(held().requests, each->id) == 0)
        ids.push_back(each->id);
    }
    return ids;
  }
  void OpenFromDrawer(const std::string& tile) {
    Tap("more_dock");
    sent.clear();
    Tap(tile);
  }
  void OpenCard(uint64_t id) {
    PlayerInfoManager::instance().OpenPlayerCardWin(id, true);
    Settle();
    sent.clear();
  }
  // A request as it travels: the number, then 64 bits, which are an id or a page and its size.
  static Bytes Asking(uint32_t number, uint64_t more) {
    Bytes bytes{6};
    for (int i = 0; i < 4; i++) bytes.push_back(number >> 8 * i);
    for (int i = 0; i < 8; i++) bytes.push_back(more >> 8 * i);
    return bytes;
  }
  static Bytes AskingPage(uint32_t number, uint32_t page) {
    return Asking(number, page | uint64_t{10} << 32);
  }
};
