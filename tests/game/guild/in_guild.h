// A player busy with guilds, who begins as a deputy of IronDawn.
#pragma once
#include <gmock/gmock.h>

#include "guild/guild_manager.h"
#include "player/player_record.h"
#include "server/features/guild/hall.h"
#include "support/playing.h"
#include "support/reading.h"

using hands::Column;
using hands::Shown;
using hands::TextOf;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;

class AboutGuilds : public Playing {
 protected:
  explicit AboutGuilds(server::World world = server::World::kIronhold)
      : Playing(world), played_in_(world) {}

  static constexpr const char *kHall = "Guild/GuildInfoWin", *kDirectory = "Guild/GuildCreateWin",
                              *kMember = "Guild/GuildMemberWin";

  server::Game& game() { return server.game(played_in_); }
  static GuildManager& guild() { return GuildManager::instance(); }
  static CMN_PLAYER_CARD_INFO& player() { return CommonData::player_online_info; }

  void Hold(uint32_t post) {
    if (post == guild_position_chief) {
      server::SetGuild(game(), server::ChiefOf(game(), server::kIronDawn).id, server::kIronDawn);
    }
    server::SetGuild(game(), server::kPlayerId, server::kIronDawn, post);
  }
  void HaveNoGuild() { server::SetGuild(game(), server::kPlayerId, 0); }
  void Visit() {
    EnterGame();
    Tap("guild_dock");
    sent.clear();
  }

  void Write(const std::string& field, const std::string& text) {
    hands::The(field).Get<TextField>()->SetText(text);
    Settle();
  }
  std::string Question() { return TextOf("Text1", "PopWindow/PopConfirmWin"); }

  // Opens a member's card from the first page that lists the member.
  void OpenMember(const std::string& name) {
    Tap("guild_info_tab");
    Tap("member_tab", kHall);
    for (int page = 0; page < 3; page++, Tap("next_btn", kHall))
      for (const auto& row : hands::The("member_grid").children())
        if (row->shown() && row->Child<Label>("name_label")->text() == name) return Tap(*row);
    ADD_FAILURE() << "not listed: " << name;
  }

 private:
  const server::World played_in_;
};
