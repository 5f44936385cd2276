// What the client can learn about guilds, including the player's own, and the ways into one.
#include "config/names.h"
#include "protocol/guild.h"
#include "server/core/tables.h"
#include "server/features/guild/hall.h"

namespace server {

namespace {

// All guilds, the strongest first.
std::vector<GuildSmpInfo> RankedGuilds(Game& game) {
  std::map<uint64_t, GuildSmpInfo> by_id;
  for (const auto& [id, guild] : Guilds(game)) {
    by_id[id] = {.nGuildID1 = id,
                 .szGuildName3 = guild.name,
                 .nMemberMaxNum8 = LimitsOf(game, id).GuildCap,
                 .nLevel9 = guild.level,
                 .bApplyJoin11 = game.Get<GuildLife>().applied.contains(id)};
  }
  for (const Ruler& ruler : Rulers(game)) {
    if (!by_id.contains(ruler.guild)) continue;
    GuildSmpInfo& row = by_id[ruler.guild];
    ++row.nMemberNum7;
    row.nTotalForce10 += std::min(ruler.force, UINT32_MAX - row.nTotalForce10);
    if (ruler.post == guild_position_chief) row.szLeaderName5 = ruler.name;
  }
  std::vector<GuildSmpInfo> ranked;
  for (const auto& [id, row] : by_id) ranked.push_back(row);
  std::ranges::stable_sort(ranked, std::greater(), &GuildSmpInfo::nTotalForce10);
  for (uint32_t i = 0; i < ranked.size(); ++i) ranked[i].nRank6 = i + 1;
  return ranked;
}

GuildCard CardOf(Game& game, const Guild& guild) {
  const std::vector<GuildSmpInfo> ranked = RankedGuilds(game);
  const GuildSmpInfo& row = *std::ranges::find(ranked, guild.id, &GuildSmpInfo::nGuildID1);
  GuildCard card{.nGuildID1 = guild.id,
                 .szGuildName3 = guild.name,
                 .nLeaderID4 = ChiefOf(game, guild.id).id,
                 .szLeaderName6 = row.szLeaderName5,
                 .nRank7 = row.nRank6,
                 .nArmyForce8 = row.nTotalForce10,
                 .nLevel9 = guild.level,
                 .nMemberNum10 = row.nMemberNum7,
                 .nMaxMemberNum11 = row.nMemberMaxNum8,
                 .bApplyJoin12 = row.bApplyJoin11};
  DataConvert::SetArray(card.nIntroLength13, card.Initro14, guild.intro);
  return card;
}

void TellOfOwnGuild(Game& game, const CTS_GAMECMD_GET_GUILD_INFO_T&) {
  const Guild& guild = GetGuild(game, OwnGuild(game));
  if (guild.id == 0) return game.Reply(STC_GAMECMD_GET_GUILD_INFO_T{kNoGuild});
  const GuildCard card = CardOf(game, guild);
  const GuildUnit unit{.nGuildID1 = guild.id,
                       .szGuildName3 = guild.name,
                       .nLeaderID4 = card.nLeaderID4,
                       .szLeaderName6 = card.szLeaderName6,
                       .nDev7 = guild.development,
                       .nRank8 = card.nRank7,
                       .nArmyForce9 = card.nArmyForce8,
                       .nMemberNum10 = card.nMemberNum10,
                       .nMemberMaxNum11 = card.nMaxMemberNum11,
                       .nLevel12 = guild.level,
                       .nSelfPosition13 = game.Get<Player>().post,
                       .nSelfDev14 = OwnHall(game).members[kPlayerId].given,
                       .nIntroLength15 = card.nIntroLength13,
                       .szIntro16 = card.Initro14};
  game.Reply(STC_GAMECMD_GET_GUILD_INFO_T{}, std::vector{unit});
  ReactToVisit(game);
}

void TellGuildCard(Game& game, const CTS_GAMECMD_GET_GUILD_CARD_T& request) {
  const Guild& guild = GetGuild(game, request.nGuildID3);
  if (guild.id == 0) return game.Reply(STC_GAMECMD_GET_GUILD_CARD_T{kNoGuild});
  game.Reply(STC_GAMECMD_GET_GUILD_CARD_T{}, std::vector{CardOf(game, guild)});
}

void ListGuilds(Game& game, const CTS_GAMECMD_GET_GUILD_LIST_T& request) {
  const std::vector<GuildSmpInfo> all = RankedGuilds(game);
  const auto page = PageOf(all, request.nPage3, request.nPageSize4);
  game.Reply(STC_GAMECMD_GET_GUILD_LIST_T{.nTotalNum2 = static_cast<uint32_t>(all.size())}, page);
}

std::string ToLowercase(Body name) {
  std::string text = DataConvert::BytesToStr(name);
  for (char& c : text) c = c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
  return text;
}

void SearchGuilds(Game& game, const CTS_GAMECMD_SEARCH_GUILD_T& request) {
  std::vector<GuildSmpInfo> found = RankedGuilds(game);
  std::erase_if(found, [part = ToLowercase(request.szName4)](const GuildSmpInfo& each) {
    return ToLowercase(each.szGuildName3).find(part) == std::string::npos;
  });
  game.Reply(STC_GAMECMD_SEARCH_GUILD_T{}, found);
}

void CreateGuild(Game& game, const CTS_GAMECMD_CREATE_GUILD_T& request) {
  using Reply = STC_GAMECMD_CREATE_GUILD_T;
  const std::string name = DataConvert::BytesToStr(request.szGuildName4);
  const uint32_t cost = GameTables().CreateGuild_Cost;
  if (OwnGuild(game) != 0) return game.Reply(Reply{Reply::RST_ALREADY_IN_GUILD});
  if (name.empty() || PelmCmn::IsContainBadName(name, GameTables()))
    return game.Reply(Reply{Reply::RST_NAME_INVALID});
  if (FindGuild(game, name).id != 0) return game.Reply(Reply{Reply::RST_NAME_DUP});
  if (!Charge(game, {.gold = cost})) return game.Reply(Reply{Reply::RST_GOLD});
  const uint64_t id = FoundGuild(game, name, kPlayerId).id;
  LogAbout(game, id, kPlayerId, "{0} founded the guild.");
  game.Reply(Reply{.nGuildID2 = id, .nGold3 = cost});
}

void ApplyToGuild(Game& game, const CTS_GAMECMD_JOIN_GUILD_T& request) {
  using Reply = STC_GAMECMD_JOIN_GUILD_T;
  const uint64_t id = request.nGuildID3;
  if (GetGuild(game, id).id == 0) return game.Reply(Reply{Reply::RST_NO_GUILD});
  if (OwnGuild(game) != 0) return game.Reply(Reply{Reply::RST_ALREADY_GUILD});
  if (IsFull(game, id)) return game.Reply(Reply{Reply::RST_GUILD_FULL});
  if (!game.Get<GuildLife>().applied.insert(id).second)
    return game.Reply(Reply{Reply::RST_ALREADY_APPLY});
  ReactToApplication(game, id);
  game.Reply(Reply{.nGuildID2 = id});
}

void WithdrawApplication(Game& game, const CTS_GAMECMD_CANCEL_JOIN_GUILD_T& request) {
  game.Get<GuildLife>().applied.erase(request.nGuildID3);
  ForgetApplication(game, request.nGuildID3);
  game.Reply(STC_GAMECMD_CANCEL_JOIN_GUILD_T{.nGuildID2 = request.nGuildID3});
}

}  // namespace

void AddGuildDirectory(Game& game) {
  game.On(TellOfOwnGuild);
  game.On(TellGuildCard);
  game.On(ListGuilds);
  game.On(SearchGuilds);
  game.On(CreateGuild);
  game.On(ApplyToGuild);
  game.On(WithdrawApplication);
}

}  // namespace server
