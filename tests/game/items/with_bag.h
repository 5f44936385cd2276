// A ruler with an empty bag, which the test fills before it calls EnterGame().
#pragma once
#include <gmock/gmock.h>

#include "config/tips.h"
#include "items/equip_manager.h"
#include "items/items_manager.h"
#include "player/player_record.h"
#include "server/features/items/items.h"
#include "server/features/player/player.h"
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

  // What a warning or a prompt says, which is then closed; "" when there is none.
  std::string Told() {
    for (const char* path : {PopWarnWin::kPath, PromptWin::kPath}) {
      if (!IsOpen(path)) continue;
      const std::string text = TextOf("pop_text", path);
      engine::SendMessage(path, "DismissPanel");
      Settle();
      return text;
    }
    return "";
  }
  static std::string Tip(int32_t number, const auto&... values) {
    return PelmCmn::FormatTip(number, values...);
  }

  // A label of each row of a list.
  static std::vector<std::string> Column(Object& list, const std::string& label) {
    std::vector<std::string> texts;
    for (const auto& row : list.children()) {
      if (const auto found = row->Child<Label>(label)) texts.push_back(found->text());
    }
    return texts;
  }

  // Bytes as the wire has them: each value with its width.
  static Bytes Wire(std::initializer_list<std::pair<int64_t, int>> values) {
    Bytes bytes;
    for (const auto& [value, width] : values) {
      for (int i = 0; i < width; ++i) bytes.push_back(static_cast<uint8_t>(value >> 8 * i));
    }
    return bytes;
  }
  // A reply or push of numbers of 32 bits; one of 64 bits is two of them.
  void HearWords(uint32_t number, const std::vector<int32_t>& words) {
    std::vector<Word> rows;
    for (const int32_t word : words) rows.push_back({word});
    const Word first = rows.front();
    rows.erase(rows.begin());
    Hear(number, first, rows);
  }

 private:
  struct Word {
    int32_t value = 0;
  };
};
