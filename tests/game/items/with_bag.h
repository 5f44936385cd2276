// A ruler with an empty bag, which the test fills before it calls EnterGame().
#pragma once
#include <gmock/gmock.h>

#include "items/equip_manager.h"
#include "items/items_manager.h"
#include "player/player_record.h"
#include "server/world/bag.h"
#include "server/world/player.h"
#include "shell/windows/notices.h"
#include "support/playing.h"

using CommonData::player_online_info;
using hands::TextOf;
using hands::The;
using testing::ElementsAre;
using testing::IsEmpty;

class WithBag : public Playing {
 protected:
  WithBag() {
    bag() = {};
    owned() = {100000, 100000, 100000, 100000, 1000};
  }
  server::Bag& bag() { return server.game().Get<server::Bag>(); }
  server::Goods& owned() { return server.game().Get<server::Player>().owned; }
  static uint32_t Have(uint32_t item) { return ItemsManager::instance().GetItem(item).nNum2; }
  static bool IsOpen(const std::string& name) { return engine::Find(name) != nullptr; }
  static bool Enabled(const std::string& name, const std::string& in = "") {
    return The(name, in).Get<Button>()->enabled();
  }

  // A label of each row of a list.
  static std::vector<std::string> Column(Object& list, const std::string& label) {
    std::vector<std::string> texts;
    for (const auto& row : list.children()) {
      if (const auto found = row->Child<Label>(label)) texts.push_back(found->text());
    }
    return texts;
  }
};
