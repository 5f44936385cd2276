// The guilds' halls, and what they begin with.
#include "config/combat_rules.h"
#include "config/text_format.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/guild/hall.h"

namespace server {

namespace {

constexpr size_t kMaxLogEntries = 100, kMaxComments = 200;

constexpr const char* kFirstComments[] = {
    "Welcome to all who are new. Read the introduction, and ask whatever you like here.",
    "Put your donations into Attack first, it is nearly there.",
    "Who has silicon to spare? I can give iron for it.",
    "Scouts were seen east of my city. Keep your walls manned tonight, and call for help before "
    "the march arrives, not after it.",
    "Thanks for the gift, whoever it was!",
};

void AddEntry(Game& game, Hall& hall, GuildEventKind kind, uint32_t time, const std::string& text) {
  hall.log.insert(hall.log.begin(), {++game.Get<GuildLife>().last_id, kind, time, text});
  if (hall.log.size() > kMaxLogEntries) hall.log.pop_back();
}

// The client keeps a single read mark for all worlds, so ids follow the clock.
uint32_t AddComment(Game& game, Hall& hall, uint64_t author, uint32_t time,
                    const std::string& text) {
  uint32_t& id = game.Get<GuildLife>().last_id;
  id = std::max(id + 1, game.Now());
  hall.board.insert(hall.board.begin(), {id, time, author, text});
  if (hall.board.size() > kMaxComments) hall.board.pop_back();
  return hall.board.front().id;
}

// A technology begins a level or two below what the guild's level allows. The first is one donation
// short of its next level.
Hall::Tech InitialTech(const Guild& guild, uint32_t tech) {
  const auto row = [&](uint32_t level) {
    return PelmCmn::GetGuildTechInfo(tech, level, GameTables());
  };
  uint32_t allowed = 0;
  while (row(allowed + 1).TechID != 0 && row(allowed + 1).GuildLevel <= guild.level) ++allowed;
  const uint32_t level = allowed - std::min(allowed, tech <= PropertyType::DEF ? 1u : 2u);
  const uint32_t need = row(level + 1).Dev;
  if (tech == PropertyType::ATK) return {level, need - std::min(need, 10u)};
  return {level, need / 100 * Dice{guild.id * tech}.Between(10, 80)};
}

void FillHistory(Game& game, Hall& hall, const Guild& guild) {
  for (auto& [id, tech] : hall.techs) tech = InitialTech(guild, id);
  std::vector<Ruler> members = Members(game, guild.id);
  std::erase_if(members, [](const Ruler& each) { return each.id == kPlayerId; });
  std::ranges::stable_sort(members, {}, &Ruler::post);
  uint32_t time = game.Now() - 90 * kSecondsADay;
  for (const Ruler& member : members) {
    Dice dice{member.id};
    hall.members[member.id].given = 5 * dice.Between(member.level, member.level * guild.level * 3);
    const bool first = &member == &members.front();
    AddEntry(game, hall, GuildEventKind::guild_event_dynamic, time += dice.Below(2 * kSecondsADay),
             member.name + (first ? " founded the guild." : " joined the guild."));
  }
  std::erase_if(members, [](const Ruler& each) { return SecondsAway(each) > kSecondsADay; });
  time = game.Now() - kSecondsADay;
  for (size_t i = 0; i < std::min(members.size(), std::size(kFirstComments)); ++i) {
    time += Dice{i}.Between(2000, 15000);
    AddComment(game, hall, members[i].id, time, kFirstComments[i]);
  }
}

void UpdateHalls(Game& game, const ChangedGuild& moved) {
  GuildLife& life = game.Get<GuildLife>();
  if (life.halls.contains(moved.from)) life.halls[moved.from].members.erase(moved.ruler);
  if (moved.to != 0) HallOf(game, moved.to).members[moved.ruler] = {.joined = game.Now()};
  for (auto& [id, hall] : life.halls) std::erase(hall.applicants, moved.ruler);
  if (moved.ruler != kPlayerId) return;
  for (const uint64_t guild : std::exchange(life.applied, {})) ForgetApplication(game, guild);
  life.gifts.clear();
  life.expelled = life.next_stir = 0;
}

}  // namespace

Hall& HallOf(Game& game, uint64_t id) {
  const auto [found, is_new] = game.Get<GuildLife>().halls.try_emplace(id);
  Hall& hall = found->second;
  if (!is_new) return hall;
  for (uint32_t tech = PropertyType::ATK; tech <= PropertyType::ACCURATE; ++tech) hall.techs[tech];
  if (const Guild& guild = GetGuild(game, id); guild.development != 0)
    FillHistory(game, hall, guild);
  return hall;
}

const GuildRight& OwnRights(Game& game) {
  return PelmCmn::GetGuildRight(OwnGuild(game) == 0 ? 0 : game.Get<Player>().post, GameTables());
}

const GuildInfo& LimitsOf(Game& game, uint64_t guild) {
  return PelmCmn::GetGuildInfo(GetGuild(game, guild).level, GameTables());
}

bool IsFull(Game& game, uint64_t guild) {
  return Members(game, guild).size() >= LimitsOf(game, guild).GuildCap;
}

bool HasFreeDeputyPost(Game& game, uint64_t guild) {
  return std::ranges::count(Members(game, guild), guild_position_vice_chief, &Ruler::post) <
         LimitsOf(game, guild).DeputyNum;
}

Ruler ChiefOf(Game& game, uint64_t guild) {
  for (const Ruler& member : Members(game, guild)) {
    if (member.post == guild_position_chief) return member;
  }
  return {};
}

void LogGuildEvent(Game& game, uint64_t guild, GuildEventKind kind, const std::string& text) {
  if (guild != 0) AddEntry(game, HallOf(game, guild), kind, game.Now(), text);
}

void LogAbout(Game& game, uint64_t guild, uint64_t ruler, std::string_view text) {
  LogGuildEvent(game, guild, GuildEventKind::guild_event_dynamic,
                FormatText(text, GetRuler(game, ruler).name));
}

uint32_t WriteComment(Game& game, uint64_t guild, uint64_t author, const std::string& text) {
  return AddComment(game, HallOf(game, guild), author, game.Now(), text);
}

void AddGuild(Game& game) {
  game.Keep<GuildLife>("guild");
  game.Listen(UpdateHalls);
  AddGuildDirectory(game);
  AddGuildMembers(game);
  AddGuildDonations(game);
  AddGuildNews(game);
  AddGuildReactions(game);
}

}  // namespace server
