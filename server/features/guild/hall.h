#pragma once

#include "config/tables/guild_tables.h"
#include "server/core/page.h"
#include "server/features/guild/guild.h"

// Shared by the files of this folder: all that is saved about guilds except who is in them.
namespace server {

// What the members of a guild share.
struct Hall {
  struct Tech {
    uint32_t level = 0, development = 0;
  };
  struct Member {
    uint32_t joined = 0;  // Unix time; 0: long ago
    uint32_t given = 0;   // development points from donations
  };
  struct Entry {
    uint32_t id = 0, kind = 0, time = 0;
    std::string text{};
  };
  struct Comment {
    uint32_t id = 0, time = 0;
    uint64_t author = 0;
    std::string text{};
  };

  std::map<uint32_t, Tech> techs{};
  std::map<uint64_t, Member> members{};
  std::vector<Entry> log{};  // the newest first, like `board`
  std::vector<Comment> board{};
  std::vector<uint64_t> applicants{};
};

// An attack on a member of the player's guild. attacks/mates.cpp lists them all.
struct Threat {
  uint64_t attacker = 0, defender = 0;
  bool occupies = false;           // the attacker holds the city; otherwise still on the way
  std::vector<ArmyDeploy> left{};  // the attacker's troops after beating the defender's
};

struct GuildLife {
  struct Gift {
    uint64_t id = 0;
    uint32_t end = 0;
    bool opened = false;
  };

  std::map<uint64_t, Hall> halls{};  // of the guilds that the player has dealt with
  std::vector<Threat> threats{};     // on their way to guild mates
  uint32_t last_id = 0;              // of entries, comments and gifts

  // The player's own.
  std::set<uint64_t> applied{};              // guilds that the player asked to join
  std::map<uint32_t, uint32_t> donations{};  // on donation_day, by resource
  uint32_t donation_day = 0;
  std::vector<Gift> gifts{};
  bool gives_gifts = true;
  uint32_t expelled = 0;     // how many members the player expelled as a deputy
  uint32_t next_stir = 0;    // when the others may react to a visit again
  uint32_t next_attack = 0;  // when somebody may march on a guild mate again
};

constexpr int32_t kNoGuild = -1;                // for replies that have no code for a refusal
constexpr size_t kMaxGuildTextSize = 3 * 1024;  // bytes: the most that the client sends

// When one of the first guilds is looked up for the first time, it is given a past.
Hall& HallOf(Game& game, uint64_t guild);

inline uint64_t OwnGuild(Game& game) { return game.Get<Player>().guild; }
inline Hall& OwnHall(Game& game) { return HallOf(game, OwnGuild(game)); }  // only in a guild
const GuildRight& OwnRights(Game& game);
const GuildInfo& LimitsOf(Game& game, uint64_t guild);
bool IsFull(Game& game, uint64_t guild);
bool HasFreeDeputyPost(Game& game, uint64_t guild);
Ruler ChiefOf(Game& game, uint64_t guild);

// Logs news about a ruler in the guild; {0} in `text` is the ruler's name.
void LogAbout(Game& game, uint64_t guild, uint64_t ruler, std::string_view text);
uint32_t WriteComment(Game& game, uint64_t guild, uint64_t author, const std::string& text);

// ---- reactions.cpp: how the others react, some seconds later, to what the player did
void ReactToApplication(Game& game, uint64_t guild);
void ForgetApplication(Game& game, uint64_t guild);
void ReactToVisit(Game& game);
void ReactToComment(Game& game);
void ReactToDonation(Game& game);
void ReactToExpulsion(Game& game);

void AddGuildDirectory(Game& game);
void AddGuildMembers(Game& game);
void AddGuildDonations(Game& game);
void AddGuildNews(Game& game);
void AddGuildReactions(Game& game);

}  // namespace server
