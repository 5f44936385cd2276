// Another player in a list: portrait, name, level and power. A tap opens that player's card.
//
//   <row class="FriendItem" art="row" height="45" pad="3 0 7 0" gap="8">
//     <use layout="Parts/PlayerRow" name="player" grow="1"/>  ...what this list adds...
//   player->InitialData({.account_id = id, .name = BytesToStr(name), .head = 2, .level = 12});
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "shell/engine_names.h"

struct ListedPlayer {
  uint64_t account_id = 0;  // 0: there is no card to open
  std::string name{};
  uint32_t head = 0;
  std::optional<uint32_t> level{};  // what a list doesn't know is left out
  std::optional<uint64_t> power{};
  std::string guild{};
};

class PlayerRow : public Component {
 public:
  void InitialData(const ListedPlayer& player);
  void OpenPlayerInfoWin();

  Field<Sprite> icon;
  Field<Label> name_label, level_label, force_label, guild_label;
  BOOST_DESCRIBE_CLASS(PlayerRow, (),
                       (OpenPlayerInfoWin, icon, name_label, level_label, force_label, guild_label),
                       (), ())

 private:
  uint64_t account_id = 0;
};
