// Donations, the guild's level and its technologies. The donation table starts over each day.
#include "config/find.h"
#include "config/guild_rules.h"
#include "config/text_format.h"
#include "server/core/days.h"
#include "server/core/tables.h"
#include "server/features/guild/hall.h"
#include "server/world/bag.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"

namespace server {

namespace {

constexpr uint32_t kResourceKinds = 4, kGivenForEachLevel = 10;

// At midnight, when the client asks again for everything that is counted by the day.
struct NewDay {};

uint32_t& DonatedToday(Game& game, uint32_t resource) {
  GuildLife& life = game.Get<GuildLife>();
  if (NewDays(game, life.donation_day) != 0) life.donations.clear();
  return life.donations[resource];
}

const GuildDonationInfo& NextStep(Game& game, uint32_t resource) {  // all zero: done for today
  return PelmCmn::GetGuildDonationInfo(DonatedToday(game, resource) + 1, GameTables());
}

bool CanGrow(const Guild& guild) {
  return PelmCmn::GetGuildInfo(guild.level + 1, GameTables()).GuildLevel != 0;
}

// A donation that was paid for, or the reason why not.
struct Donation {
  enum { kPaid, kRefused, kLacksDiamonds } result = kRefused;
  uint32_t points = 0, amount = 0, diamonds = 0;
  std::vector<ItemUnit> medals{};

  template <class Reply>
  Reply Refusal() const {
    return {result == kLacksDiamonds ? Reply::RST_DIAMOND : Reply::RST_REFUSED};
  }
};

Donation PayDonation(Game& game, uint32_t resource, bool in_diamonds, const std::string& aim) {
  if (resource < 1 || resource > kResourceKinds) return {};
  const auto& step = NextStep(game, resource);
  if (step.DonateNum == 0) return {};
  Donation donation{.result = Donation::kPaid, .points = step.DevAdd};
  (in_diamonds ? donation.diamonds : donation.amount) =
      in_diamonds ? step.DiamondCost : step.ResCost;
  Goods cost{.diamonds = donation.diamonds};
  cost.*kGoods[resource - 1] = donation.amount;
  if (!Charge(game, cost)) return {in_diamonds ? Donation::kLacksDiamonds : Donation::kRefused};

  ++DonatedToday(game, resource);
  if (MedalsOf(step) != 0) donation.medals = {{ItemExcelID::MEDAL, MedalsOf(step)}};
  PutItems(game, donation.medals);
  OwnHall(game).members[kPlayerId].given += step.DevAdd;
  LogGuildEvent(game, OwnGuild(game), GuildEventKind::guild_event_donation,
                FormatText("{0} gave {1} development to {2}.", GetRuler(game, kPlayerId).name,
                           step.DevAdd, aim));
  ReportDeed(game, {Deed::kDonated});
  ReactToDonation(game);
  return donation;
}

void DonateToGuild(Game& game, const CTS_GAMECMD_GUILD_DONATE_T& request) {
  using Reply = STC_GAMECMD_GUILD_DONATE_T;
  const Guild& guild = GetGuild(game, OwnGuild(game));
  if (guild.id == 0) return game.Reply(Reply{Reply::RST_REFUSED});
  if (!CanGrow(guild)) return game.Reply(Reply{Reply::RST_TOP_LEVEL});
  const Donation paid =
      PayDonation(game, request.nResType3, request.bUseDiamond4 == 1, "the guild");
  if (paid.result != Donation::kPaid) return game.Reply(paid.Refusal<Reply>());
  DevelopGuild(game, guild.id, paid.points);
  game.Reply(Reply{.nResType2 = request.nResType3,
                   .bUseDiamond3 = request.bUseDiamond4,
                   .nDevAdd4 = paid.points,
                   .nDevCur5 = guild.development,
                   .nLevelCur6 = guild.level,
                   .nResCost7 = paid.amount,
                   .nDiamond8 = paid.diamonds},
             paid.medals);
}

bool IsOpen(Game& game, const GuildTechInfo& next) {
  return next.TechID != 0 && next.GuildLevel <= GetGuild(game, OwnGuild(game)).level;
}

std::vector<uint32_t> OpenTechs(Game& game) {
  std::vector<uint32_t> open;
  for (const auto& [id, tech] : OwnHall(game).techs) {
    if (IsOpen(game, PelmCmn::GetGuildTechInfo(id, tech.level + 1, GameTables())))
      open.push_back(id);
  }
  return open;
}

void DevelopTech(Game& game, uint32_t id, uint32_t points) {
  Hall::Tech& tech = OwnHall(game).techs[id];
  tech.development += points;
  for (;;) {
    const auto& next = PelmCmn::GetGuildTechInfo(id, tech.level + 1, GameTables());
    if (!IsOpen(game, next) || tech.development < next.Dev) return;
    tech = {next.TechLevel, tech.development - next.Dev};
    LogGuildEvent(game, OwnGuild(game), GuildEventKind::guild_event_donation,
                  FormatText("{0} has reached level {1}.", next.TechName, tech.level));
  }
}

void DonateToTech(Game& game, const CTS_GAMECMD_GUILD_DONATE_TECH_T& request) {
  using Reply = STC_GAMECMD_GUILD_DONATE_TECH_T;
  const Guild& guild = GetGuild(game, OwnGuild(game));
  if (guild.id == 0 || !OwnHall(game).techs.contains(request.nExcelID4))
    return game.Reply(Reply{Reply::RST_REFUSED});
  const Hall::Tech& tech = OwnHall(game).techs[request.nExcelID4];
  const auto& next = PelmCmn::GetGuildTechInfo(request.nExcelID4, tech.level + 1, GameTables());
  if (!IsOpen(game, next)) return game.Reply(Reply{Reply::RST_GUILD_LEVEL});
  const Donation paid =
      PayDonation(game, request.nResType3, request.bUseDiamond5 == 1, next.TechName);
  if (paid.result != Donation::kPaid) return game.Reply(paid.Refusal<Reply>());
  DevelopTech(game, request.nExcelID4, paid.points);
  game.Reply(Reply{.nResType2 = request.nResType3,
                   .nExcelID3 = request.nExcelID4,
                   .bUseDiamond4 = request.bUseDiamond5,
                   .nDevAdd5 = paid.points,
                   .nDevCur6 = tech.development,
                   .nLevelCur7 = tech.level,
                   .nResCost8 = paid.amount,
                   .nDiamond9 = paid.diamonds},
             paid.medals);
}

struct TechList {
  STC_GAMECMD_GET_GUILD_TECH_T head{};
  std::vector<GuildTechUnit> techs{};
  std::vector<GuildResDonationUnit> given{};
};
TechList GuildTechs(Game& game) {
  const Guild& guild = GetGuild(game, OwnGuild(game));
  TechList list;
  for (const auto& [id, tech] : OwnHall(game).techs)
    list.techs.push_back({id, tech.level, tech.development});
  for (uint32_t resource = 1; resource <= kResourceKinds; ++resource)
    list.given.push_back({resource, DonatedToday(game, resource)});
  list.head = {.nGuildLevel2 = guild.level,
               .nGuildDev3 = guild.development,
               .nGuildTechUnitNum4 = static_cast<uint32_t>(list.techs.size()),
               .nResDonationNum5 = kResourceKinds};
  return list;
}

// Each day the other members donate, too: half to the guild and half to its technologies.
void LetMembersGive(Game& game, const NewDay&) {
  const Guild& guild = GetGuild(game, OwnGuild(game));
  if (guild.id == 0) return;
  uint32_t given = 0;
  for (const Ruler& member : Members(game, guild.id)) {
    if (member.id == kPlayerId || SecondsAway(member) > kSecondsADay) continue;
    OwnHall(game).members[member.id].given += kGivenForEachLevel * member.level;
    given += kGivenForEachLevel * member.level;
  }
  if (given == 0) return;
  LogGuildEvent(game, guild.id, GuildEventKind::guild_event_donation,
                FormatText("The members gave {0} development in a day.", given));
  const std::vector<uint32_t> open = OpenTechs(game);
  for (const uint32_t id : open) DevelopTech(game, id, given / 2 / open.size());
  if (CanGrow(guild)) DevelopGuild(game, guild.id, given / 2);
  const auto [head, techs, donations] = GuildTechs(game);
  game.Push(GAMECMD_GET_GUILD_TECH, head, techs, donations);
}

void TellGuildTechs(Game& game, const CTS_GAMECMD_GET_GUILD_TECH_T&) {
  if (OwnGuild(game) == 0) return game.Reply(STC_GAMECMD_GET_GUILD_TECH_T{kNoGuild});
  const auto [head, techs, given] = GuildTechs(game);
  game.Reply(head, techs, given);
}

uint32_t GuildTechLevel(Game& game, uint32_t tech) {
  return OwnGuild(game) == 0 ? 0 : Find(OwnHall(game).techs, tech).level;
}

}  // namespace

bool CanDonate(Game& game) {
  if (OwnGuild(game) == 0) return false;
  if (!CanGrow(GetGuild(game, OwnGuild(game))) && OpenTechs(game).empty()) return false;
  for (uint32_t resource = 1; resource <= kResourceKinds; ++resource) {
    if (NextStep(game, resource).DonateNum != 0) return true;
  }
  return false;
}

void DevelopGuild(Game& game, uint64_t id, uint32_t points) {
  if (id == 0) return;
  Guild& guild = MutableGuild(game, id);
  guild.development += points;
  for (;;) {
    const GuildInfo& next = PelmCmn::GetGuildInfo(guild.level + 1, GameTables());
    if (next.GuildLevel == 0 || guild.development < next.GuildDev) return;
    guild.development -= next.GuildDev;
    LogGuildEvent(game, id, GuildEventKind::guild_event_dynamic,
                  FormatText("The guild has reached level {0}.", ++guild.level));
  }
}

void AddGuildDonations(Game& game) {
  Facts(game).guild_tech_level = [&game](uint32_t tech) { return GuildTechLevel(game, tech); };
  game.On(TellGuildTechs);
  game.On(DonateToGuild);
  game.On(DonateToTech);
  game.Daily("members give", LetMembersGive);
}

}  // namespace server
