// A player on Ironhold who has twelve friends and two requests.
#pragma once
#include <gmock/gmock.h>

#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "server/features/social/friends/friends.h"
#include "social/friends/friend_manager.h"
#include "support/playing.h"
#include "support/reading.h"

using hands::Column;
using hands::Shown;
using hands::TextOf;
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

  // Rulers who are no friends and have not asked to be.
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
};
