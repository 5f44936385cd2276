// The members of the player's guild, what its officers may do, and the ways out.
#include "protocol/guild.h"
#include "server/core/tables.h"
#include "server/features/guild/hall.h"
#include "server/features/modes/caves/caves.h"

namespace server {

namespace {

// Returns `ruler` if that is another member of the player's guild, otherwise an empty one.
Ruler Fellow(Game& game, const Ruler& ruler) {
  const bool fellow = ruler.guild != 0 && ruler.guild == OwnGuild(game) && ruler.id != kPlayerId;
  return fellow ? ruler : Ruler{};
}

bool JustJoined(Game& game, uint64_t member) {
  const uint32_t joined = OwnHall(game).members[member].joined;
  return joined != 0 && game.Now() < joined + GameTables().QuitGuildTimeLimit * 60 * 60;
}

void ListMembers(Game& game, const CTS_GAMECMD_GET_GUILD_MEMBER_T&) {
  if (OwnGuild(game) == 0) return game.Reply(STC_GAMECMD_GET_GUILD_MEMBER_T{kNoGuild});
  std::vector<GuildMemberUnit> rows;
  for (const Ruler& each : Members(game, OwnGuild(game))) {
    const Hall::Member& member = OwnHall(game).members[each.id];
    rows.push_back({.nAccountID1 = each.id,
                    .szName3 = each.name,
                    .nPosition4 = each.post,
                    .nDev5 = member.given,
                    .nLevel6 = each.level,
                    .nLastLoginTime7 = std::min(SecondsAway(each), game.Now() - member.joined),
                    .nArmyForce8 = each.force});
  }
  game.Reply(STC_GAMECMD_GET_GUILD_MEMBER_T{}, rows);
}

void ListApplicants(Game& game, const CTS_GAMECMD_GET_GUILD_JOIN_EVENT_T&) {
  std::vector<GuildJoinEvent> rows;
  if (OwnRights(game).AgreeApply == 1) {
    for (const uint64_t id : OwnHall(game).applicants) {
      const Ruler ruler = GetRuler(game, id);
      rows.push_back({id, ruler.name, ruler.level, ruler.head, ruler.force});
    }
  }
  game.Reply(STC_GAMECMD_GET_GUILD_JOIN_EVENT_T{}, rows);
}

void AcceptApplicant(Game& game, const CTS_GAMECMD_ACCEPT_GUILD_MEMBER_T& request) {
  using Reply = STC_GAMECMD_ACCEPT_GUILD_MEMBER_T;
  const uint64_t guild = OwnGuild(game), id = request.nMemberID3;
  if (guild == 0) return game.Reply(Reply{Reply::RST_NOT_IN_GUILD});
  if (OwnRights(game).AgreeApply != 1) return game.Reply(Reply{Reply::RST_NO_RIGHT});
  if (std::ranges::count(OwnHall(game).applicants, id) == 0)
    return game.Reply(Reply{Reply::RST_NO_JOIN_EVENT});
  if (IsFull(game, guild)) return game.Reply(Reply{Reply::RST_MEMBER_FULL});
  SetGuild(game, id, guild);
  LogAbout(game, guild, id, "{0} joined the guild.");
  game.Reply(Reply{.nMemberID2 = id});
}

void RefuseApplicant(Game& game, const CTS_GAMECMD_REFUSE_JOIN_GUILD_T& request) {
  using Reply = STC_GAMECMD_REFUSE_JOIN_GUILD_T;
  if (OwnGuild(game) == 0) return game.Reply(Reply{Reply::RST_MGR_NOT_IN_GUILD});
  if (OwnRights(game).AgreeApply != 1) return game.Reply(Reply{Reply::RST_NO_RIGHT});
  if (std::erase(OwnHall(game).applicants, request.nAccountID3) == 0)
    return game.Reply(Reply{Reply::RST_EVENT_NOT_EXIST});
  game.Reply(Reply{.nAccountID2 = request.nAccountID3});
}

void ExpelMember(Game& game, const CTS_GAMECMD_EXPEL_GUILD_MEMBER_T& request) {
  using Reply = STC_GAMECMD_EXPEL_GUILD_MEMBER_T;
  const Ruler member = Fellow(game, GetRuler(game, request.nMemberID3));
  if (member.id == 0) return game.Reply(Reply{Reply::RST_DEL_MEMBER});
  if (OwnRights(game).Fire != 1 || game.Get<Player>().post >= member.post)
    return game.Reply(Reply{Reply::RST_NO_RIGHT});
  if (JustJoined(game, member.id)) return game.Reply(Reply{Reply::RST_JUST_JOIN});
  if (HoldsCave(game, OwnGuild(game))) return game.Reply(Reply{Reply::RST_IN_GLOBAL_MINE});
  SetGuild(game, member.id, 0);
  LogAbout(game, member.guild, member.id, "{0} was expelled.");
  ReactToExpulsion(game);
  game.Reply(Reply{.nMemberID2 = member.id});
}

void GivePost(Game& game, const CTS_GAMECMD_SET_GUILD_POSITION_T& request) {
  using Reply = STC_GAMECMD_SET_GUILD_POSITION_T;
  const Ruler member = Fellow(game, GetRuler(game, request.nMemberID3));
  const uint32_t post = request.nPosition4;
  const bool deputy = post == guild_position_vice_chief;
  if (OwnRights(game).AppointDeputy != 1 || game.Get<Player>().post >= member.post)
    return game.Reply(Reply{Reply::RST_NO_RIGHT});
  if (!deputy && post != guild_position_member) return game.Reply(Reply{Reply::RST_NO_POSITION});
  if (deputy && !HasFreeDeputyPost(game, member.guild)) return game.Reply(Reply{Reply::RST_FULL});
  SetGuild(game, member.id, member.guild, post);
  LogAbout(game, member.guild, member.id, deputy ? "{0} is a deputy now." : "{0} is a member now.");
  game.Reply(Reply{.nMemberID2 = member.id, .nPosition3 = post});
}

void Abdicate(Game& game, const CTS_GAMECMD_ABDICATE_GUILD_T& request) {
  using Reply = STC_GAMECMD_ABDICATE_GUILD_T;
  const Ruler heir = Fellow(game, FindRuler(game, DataConvert::BytesToStr(request.szMemberName4)));
  if (OwnRights(game).Abdicate != 1) return game.Reply(Reply{Reply::RST_NOT_LEADER});
  if (heir.id == 0) return game.Reply(Reply{Reply::RST_MEMBER_NOT_IN});
  SetGuild(game, heir.id, heir.guild, guild_position_chief);
  SetGuild(game, kPlayerId, heir.guild, guild_position_member);
  LogAbout(game, heir.guild, heir.id, "{0} is the new chief.");
  game.Reply(Reply{});
}

void SetIntro(Game& game, const CTS_GAMECMD_SET_GUILD_INTRO_T& request) {
  using Reply = STC_GAMECMD_SET_GUILD_INTRO_T;
  if (OwnRights(game).ModifyIntro != 1) return game.Reply(Reply{Reply::RST_NO_RIGHT});
  if (request.szIntroduction4.size() > kMaxGuildTextSize)
    return game.Reply(Reply{Reply::RST_INTRO_TOO_LONG});
  MutableGuild(game, OwnGuild(game)).intro = DataConvert::BytesToStr(request.szIntroduction4);
  LogAbout(game, OwnGuild(game), kPlayerId, "{0} rewrote the introduction.");
  game.Reply(Reply{});
}

void LeaveGuild(Game& game, const CTS_GAMECMD_EXIT_GUILD_T&) {
  using Reply = STC_GAMECMD_EXIT_GUILD_T;
  if (OwnGuild(game) == 0) return game.Reply(Reply{Reply::RST_NO_GUILD});
  if (game.Get<Player>().post == guild_position_chief) return game.Reply(Reply{Reply::RST_LEADER});
  if (JustJoined(game, kPlayerId)) return game.Reply(Reply{Reply::RST_JUST_JOIN});
  if (HoldsCave(game, OwnGuild(game))) return game.Reply(Reply{Reply::RST_IN_GLOBAL_MINE});
  LogAbout(game, OwnGuild(game), kPlayerId, "{0} left the guild.");
  SetGuild(game, kPlayerId, 0);
  game.Reply(Reply{});
}

void DisbandGuild(Game& game, const CTS_GAMECMD_DISMISS_GUILD_T&) {
  using Reply = STC_GAMECMD_DISMISS_GUILD_T;
  if (OwnRights(game).Dismiss != 1) return game.Reply(Reply{Reply::RST_NO_RIGHT});
  if (HoldsCave(game, OwnGuild(game))) return game.Reply(Reply{Reply::RST_IN_GLOBAL_MINE});
  const uint64_t guild = OwnGuild(game);
  DissolveGuild(game, guild);
  game.Get<GuildLife>().halls.erase(guild);
  game.Reply(Reply{});
}

}  // namespace

void AddGuildMembers(Game& game) {
  game.On(ListMembers);
  game.On(ListApplicants);
  game.On(AcceptApplicant);
  game.On(RefuseApplicant);
  game.On(ExpelMember);
  game.On(GivePost);
  game.On(Abdicate);
  game.On(SetIntro);
  game.On(LeaveGuild);
  game.On(DisbandGuild);
}

}  // namespace server
