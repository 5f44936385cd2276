// A player who buys packs.
#pragma once
#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "items/items_manager.h"
#include "login/selected_server.h"
#include "player/player_record.h"
#include "server/world/bag.h"
#include "server/world/player.h"
#include "support/playing.h"
#include "support/reading.h"

using hands::ArtOf;

class Shopper : public Playing {
 protected:
  static constexpr const char *kStore = "RechargeWin/RechargeWinApple",
                              *kWarning = "PopWindow/PopWarnWin", *kPrompt = "PopWindow/PromptWin";

  using Playing::Playing;
  ~Shopper() override { engine::SetRunsOn(engine::Device::kAndroid); }

  static CMN_PLAYER_CARD_INFO& me() { return CommonData::player_online_info; }
  server::Player& served() { return server.game().Get<server::Player>(); }
  static uint32_t Owned(uint32_t item) { return ItemsManager::instance().GetItem(item).nNum2; }
  static std::string Warning() {
    return engine::Find(kWarning) ? hands::TextOf("pop_text", kWarning) : "";
  }
  void Dismiss(const char* window) {
    engine::SendMessage(window, "DismissPanel");
    Settle();
  }
};
