// What all features of the local server share, without a client.
#include <gmock/gmock.h>

#include "battle/battle_logic_manager.h"
#include "config/names.h"
#include "protocol/army.h"
#include "protocol/calendar.h"
#include "protocol/chat.h"
#include "protocol/city.h"
#include "protocol/guild_hall.h"
#include "protocol/guild_instance.h"
#include "protocol/items.h"
#include "protocol/market.h"
#include "protocol/player.h"
#include "protocol/quests.h"
#include "protocol/research.h"
#include "protocol/skills.h"
#include "protocol/special_tech.h"
#include "server/core/days.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/features.h"
#include "server/features/attacks/war.h"
#include "server/features/city/city.h"
#include "server/features/city/warships.h"
#include "server/features/guild/hall.h"
#include "server/features/modes/arena.h"
#include "server/features/quests/calendar.h"
#include "server/features/quests/quests.h"
#include "server/world/army.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/fight.h"
#include "server/world/first_people.h"
#include "server/world/mail.h"
#include "server/world/status.h"
#include "support/data_folder.h"
#include "support/time_zone.h"

namespace server {
namespace {

using ::testing::ElementsAre;
using ::testing::FieldsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;

constexpr uint64_t kPike = 2000009;  // a neighbour of level 7
constexpr uint32_t kBarracks = 4;    // the slot of barracks of level 6

class SharedWorld : public ::testing::Test {
 protected:
  SharedWorld() { Start(); }
  void Start() {
    game_.emplace();
    AddFeatures(game());
    game().Listen<Done>(
        [](Game& told, const Done& done) { told.Registry<std::vector<Done>>().push_back(done); });
    game().SetSender(
        [this](uint32_t number, Body body) { heard[number].assign(body.begin(), body.end()); });
    game().Load(folder.File("world"));
    game().Step(now);
  }
  Game& game() { return *game_; }
  void Pass(uint32_t seconds) { game().Step(now += seconds); }

  template <class Reply, class Request>
  Reply Ask(const Request& request) {
    game().Answer(request.nGameCmd2, DataConvert::StructToByte(request));
    return DataConvert::ByteToStruct<Reply>(heard.at(request.nGameCmd2));
  }
  const std::vector<Threat>& Attacks() { return game().Get<GuildLife>().threats; }
  std::string LastGuildChatLine() {
    Body line = heard.at(GAMECMD_CHAT_GUILD);
    return DataConvert::BytesToStr(DataConvert::Take<STC_GAMECMD_CHAT_GUILD_T>(line).szText10);
  }
  uint32_t Counted(Deed deed) {
    uint32_t count = 0;
    for (const Done& done : game().Registry<std::vector<Done>>()) {
      if (done.deed == deed) count += done.count;
    }
    return count;
  }
  Battle AttackPike(Losses mine, Losses his) {
    game().Get<Army>().troops = {{1, 2, 300}};
    game().Get<Army>().hurt = {};
    return Fight(game(), combat_type_pvp, PlayerSide(game(), {{0, 1, 1, 2, 300}}, mine),
                 RulerSide(game(), kPike, his));
  }

  DataFolderForTest folder;
  uint32_t now = 1'700'000'000;
  std::map<uint32_t, Bytes> heard;  // the last message of each number

 private:
  std::optional<Game> game_;
};

uint32_t Soldiers(const std::vector<ArmyDeploy>& army) {
  uint32_t count = 0;
  for (const ArmyDeploy& troop : army) count += troop.nNum5;
  return count;
}

TEST_F(SharedWorld, HasPeopleWhoFitItsRules) {
  std::set<std::string> names;
  std::set<std::pair<uint32_t, uint32_t>> places;
  const std::vector<Ruler> rulers = Rulers(game());
  for (const Ruler& ruler : rulers) {
    names.insert(ruler.name);
    places.emplace(ruler.x, ruler.y);
    EXPECT_LE(ruler.name.size(), 32u) << ruler.name;
    EXPECT_LT(std::max(ruler.x, ruler.y), 400u) << ruler.name;
    EXPECT_GT(Soldiers(ruler.army), 0u) << ruler.name;
    EXPECT_EQ(ruler.guild == 0, ruler.post == 0) << ruler.name;
  }
  EXPECT_GT(rulers.size(), 200u);
  EXPECT_EQ(names.size(), rulers.size());
  EXPECT_EQ(places.size(), rulers.size());
  for (const auto& [id, guild] : Guilds(game())) {
    const std::vector<Ruler> members = Members(game(), id);
    const GuildInfo& allowed = PelmCmn::GetGuildInfo(guild.level, GameTables());
    const auto holding = [&](uint32_t post) {
      return std::ranges::count(members, post, &Ruler::post);
    };
    EXPECT_FALSE(PelmCmn::IsContainBadName(guild.name, GameTables())) << guild.name;
    EXPECT_LT(members.size(), allowed.GuildCap) << guild.name;
    EXPECT_EQ(holding(guild_position_chief), 1) << guild.name;
    EXPECT_LE(holding(guild_position_vice_chief), allowed.DeputyNum) << guild.name;
    EXPECT_LE(holding(guild_position_elder), allowed.ElderNum) << guild.name;
  }
}

TEST_F(SharedWorld, KnowsAChangedRulerEverywhereAndAfterARestart) {
  const uint64_t guild = FoundGuild(game(), "Pikemen", kPike).id;
  MutableRuler(game(), kPike).force = 4711;
  SetGuild(game(), kPlayerId, guild);
  EXPECT_EQ(Counted(Deed::kJoinedGuild), 1u);
  Pass(1);
  Start();
  const auto card =
      Ask<STC_GAMECMD_GET_PLAYER_CARD_T>(CTS_GAMECMD_GET_PLAYER_CARD_T{.nAccountID3 = kPike});
  EXPECT_EQ(card.nArmyForce9, 4711u);
  EXPECT_EQ(card.szGuildName12, Text<32>("Pikemen"));
  EXPECT_EQ(FindRuler(game(), "Sergeant Pike").force, 4711u);
  EXPECT_EQ(RulerSide(game(), kPike, Losses::kNone).guild, "Pikemen");
  EXPECT_EQ(Members(game(), guild).size(), 2u);
  EXPECT_EQ(engine::ReadFile(folder.File("world"))->find("Vera Holt"), std::string::npos);

  DissolveGuild(game(), guild);
  EXPECT_EQ(GetRuler(game(), kPike).post, 0u);
  EXPECT_EQ(Ask<STC_GAMECMD_GET_CHAR_ATB_T>(CTS_GAMECMD_GET_CHAR_ATB_T{}).nGuildID25, 0u);
}

// The player reinforces the first guild mate who calls, rescues the second, leaves the third alone,
// and so on.
TEST_F(SharedWorld, FollowingACallSavesAGuildMateAndCostsLittle) {
  constexpr uint32_t kAnswersToCalls[] = {combat_type_assist_defender, combat_type_rescue, 0};
  game().Enter();
  const std::vector<ArmyUnit> troops = game().Get<Army>().troops;
  uint32_t calls = 0;
  for (int visit = 0; visit < 300; ++visit) {
    game().Get<Army>().troops = troops;
    game().Get<Player>().energy = 20;
    ReactToVisit(game());
    Pass(50);
    if (Attacks().empty()) {
      Pass(3600);
      continue;
    }
    const Ruler mate = GetRuler(game(), Attacks().at(0).defender);
    const std::vector<ArmyDeploy> army = GetRuler(game(), kPlayerId).army;
    const uint32_t way = kAnswersToCalls[calls++ % 3];
    const March march{way, mate.x, mate.y, mate.name, mate.id, army};
    EXPECT_THAT(LastGuildChatLine(), HasSubstr("needs defenders!"));
    heard.erase(GAMECMD_IS_GUILD_MEMBER_IN_COMBAT);
    if (way == combat_type_assist_defender) SendMarch(game(), march);
    Pass(600);
    if (way != combat_type_assist_defender) {
      EXPECT_THAT(LastGuildChatLine(), HasSubstr("Who can free me?"));
    }
    if (way == combat_type_rescue) SendMarch(game(), march);
    Pass(way != 0 ? 300 : kSiegeSeconds);
    EXPECT_EQ(LastGuildChatLine(),
              way != 0 ? "My city is safe again. Thank you!" : "My city is safe again.");
    EXPECT_EQ(heard.at(GAMECMD_IS_GUILD_MEMBER_IN_COMBAT), Bytes{0}) << "the mark of the attack";
    for (const auto& [id, sent] : std::map(Marches(game()))) {
      EXPECT_GT(Soldiers(sent.army), Soldiers(army) * 7 / 10);
      SendHome(game(), id);
    }
    Pass(3600);
  }
  EXPECT_GT(calls, 40u);

  for (uint64_t id = 1; MayMarch(game()); ++id)
    Marches(game())[id] = {.army = {{0, 0, 1, 1, 1}}, .leg = March::kStayingLeg};
  for (int visit = 0; visit < 50; ++visit) {
    ReactToVisit(game());
    Pass(50);
    EXPECT_THAT(Attacks(), IsEmpty()) << "the player can send nobody";
    Pass(3600);
  }
}

TEST_F(SharedWorld, NobodyIsCalledToHelpMinutesBeforeBeingBesieged) {
  game().Enter();
  const Ruler enemy = FindRuler(game(), "Iron Duchess"), other = FindRuler(game(), "Zeno Rook");
  int calls = 0, sieges = 0;
  for (int day = 0; day < 6; ++day) {
    // The enemy is beaten at home, or driven from another's city, which the player then holds.
    const Ruler& where = day % 2 == 0 ? enemy : other;
    if (day % 2 != 0) {
      Marches(game())[1] = {.combat_type = combat_type_occupy,
                            .x = other.x,
                            .y = other.y,
                            .target = other.id,
                            .army = {{0, 0, 1, 1, 9}},
                            .leg = March::kStayingLeg};
    }
    Provoke(game(), enemy.id, {where.x, where.y});
    for (uint32_t since = 0; since < kSecondsADay; since += 300) {
      Pass(300);
      const bool besieged = OccupierAtHome(game()).ruler != 0;
      EXPECT_FALSE(besieged && !Attacks().empty()) << "the player can send nobody";
      sieges += besieged;
      calls += !Attacks().empty();
    }
    Marches(game()).clear();
  }
  EXPECT_GT(sieges, 0);
  EXPECT_GT(calls, 4);
}

TEST_F(SharedWorld, NobodyCallsACitySafeThatIsBesiegedByNow) {
  game().Enter();
  const Ruler mate = FindRuler(game(), "Nia Sol");
  game().At(now + 600, Threat{kPike, mate.id});
  Occupy(game(), mate.id, {kPike + 1, GetRuler(game(), kPike + 1).army, now});
  Pass(0);
  const Bytes call = heard.at(GAMECMD_CHAT_GUILD);
  Pass(600);
  EXPECT_EQ(heard.at(GAMECMD_CHAT_GUILD), call);
}

TEST_F(SharedWorld, TroopsThatStandWithAGuildMateAreNeededButNotWornDown) {
  game().Enter();
  game().Get<Army>().troops = {{1, 3, 9000}};
  for (const char* name : {"Lena Brook", "Old Marek"}) {
    const Ruler mate = FindRuler(game(), name);
    SendMarch(
        game(),
        {combat_type_assist_defender, mate.x, mate.y, mate.name, mate.id, {{0, 0, 1, 3, 300}}});
  }
  int fights = 0;
  for (int visit = 0; visit < 100; ++visit) {
    ReactToVisit(game());
    Pass(3600);
    fights += heard.erase(GAMECMD_COMBAT_RESULT_PVP);
  }
  EXPECT_GT(fights, 2);
  EXPECT_EQ(Marches(game()).size(), 2u);
  for (const auto& [id, post] : Marches(game())) EXPECT_GT(Soldiers(post.army), 200u);
}

TEST_F(SharedWorld, TheMarkOfAnAttackDisappearsWithIt) {
  for (const bool called_off : {false, true}) {
    const uint64_t id =
        SendIncoming(game(), {.combat_type = combat_type_pvp, .ruler = kPike, .seconds = 60});
    heard.clear();
    Pass(1);
    EXPECT_TRUE(heard.contains(GAMECMD_GUILD_NEW_COMBAT_NOTIFY));
    if (called_off) CallOff(game(), id);
    Pass(60);
    EXPECT_EQ(heard.at(GAMECMD_IS_GUILD_MEMBER_IN_COMBAT), Bytes{0}) << called_off;
  }
  game().Get<GuildLife>().threats = {{kPike, FindRuler(game(), "Nia Sol").id}};
  heard.clear();
  SetGuild(game(), kPlayerId, 0);
  Pass(1);
  EXPECT_EQ(heard.at(GAMECMD_IS_GUILD_MEMBER_IN_COMBAT), Bytes{0})
      << "the player has left that guild";
  SetGuild(game(), kPlayerId, kIronDawn);
  Pass(1);
  EXPECT_TRUE(heard.contains(GAMECMD_GUILD_NEW_COMBAT_NOTIFY));
}

TEST_F(SharedWorld, GuildsLiveOnWhatTheOthersGiveEachDay) {
  constexpr uint32_t kDay = 24 * 3600;
  const auto told = [this] {
    return std::ranges::count_if(OwnHall(game()).log, [](const Hall::Entry& entry) {
      return entry.text.starts_with("The members gave");
    });
  };
  game().Enter();
  SetGuild(game(), kPlayerId, kIronDawn);
  const uint32_t before = GetGuild(game(), kIronDawn).development;
  Pass(2 * kDay);
  EXPECT_EQ(told(), 2);
  EXPECT_GT(GetGuild(game(), kIronDawn).development, before);

  SetGuild(game(), kPlayerId, FoundGuild(game(), "Lone Star", kPlayerId).id);
  Pass(2 * kDay);
  EXPECT_EQ(told(), 0) << "the player is the only member";
}

TEST_F(SharedWorld, NobodyAppliesToAFullGuild) {
  const uint64_t guild = FoundGuild(game(), "Lone Star", kPlayerId).id;
  for (const bool full : {false, true}) {
    for (const Ruler& ruler : Members(game(), 0))
      if (full && !IsFull(game(), guild)) SetGuild(game(), ruler.id, guild);
    OwnHall(game()).applicants.clear();
    ReactToVisit(game());
    Pass(3600);
    EXPECT_EQ(OwnHall(game()).applicants.empty(), full);
  }
}

TEST_F(SharedWorld, NoGuildMateIsBesiegedUnannounced) {
  // Saves keep whole rulers, whatever later versions begin with.
  for (const Ruler* each : Others(game())) MutableRuler(game(), each->id).shielded = true;
  for (const auto& [id, guild] : Guilds(game())) {
    SetGuild(game(), kPlayerId, id);
    for (const Ruler& mate : Members(game(), id))
      EXPECT_EQ(HolderOf(game(), {mate.x, mate.y}).ruler, 0u) << mate.name;
  }
}

TEST_F(SharedWorld, DaysInARowAreCountedByThePlayersOwnClock) {
  constexpr const char *kNewYork = "EST5EDT,M3.2.0,M11.1.0", *kTokyo = "JST-9",
                       *kKolkata = "IST-5:30";
  const struct {
    const char* zone;
    int day, hour, minute;  // in March 2024
    uint32_t reached;
  } visits[] = {
      {kNewYork, 8, 18, 30, 1},  {kNewYork, 8, 19, 30, 1},
      {kNewYork, 9, 20, 0, 2},   {kNewYork, 10, 18, 30, 3},  // summer time has begun
      {kNewYork, 11, 20, 0, 4},  {kTokyo, 13, 8, 0, 5},      // the flight skipped the 12th
      {kNewYork, 12, 21, 0, 5},  {kNewYork, 13, 18, 0, 6},   // the way back repeats the 12th
      {kNewYork, 15, 18, 0, 1},                              // this time a day was missed
      {kKolkata, 16, 23, 45, 1}, {kKolkata, 17, 0, 15, 2},
  };
  uint32_t before = 0;
  for (const auto& [zone, day, hour, minute, reached] : visits) {
    SCOPED_TRACE(testing::Message() << zone << ", " << day << " March, " << hour << ':' << minute);
    const TimeZone there(zone);
    std::tm clock{0, minute, hour, day, 2, 124, 0, 0, -1, 0, nullptr};
    Pass(static_cast<uint32_t>(std::mktime(&clock)) - now);
    Ask<int32_t>(CTS_GAMECMD_GET_ONLINE_QUEST_T{});
    EXPECT_EQ(game().Get<Calendar>().reached, reached);
    const bool new_day = std::exchange(before, reached) != reached;
    EXPECT_EQ(std::exchange(ArenaTries(game()).left, 0) != 0, new_day);
  }
}

TEST_F(SharedWorld, NoDailyQuestAsksForDonationsThatNobodyTakes) {
  const auto asks_for_them = [this] {
    game().Get<DailyQuests>() = {};
    Ask<int32_t>(CTS_GAMECMD_GET_DAILY_QUEST_T{});
    return std::ranges::count(game().Get<DailyQuests>().offered, 4u, &DailyQuest::nType1) != 0;
  };
  EXPECT_TRUE(asks_for_them());
  for (uint32_t resource = 1; resource <= 4; ++resource)
    game().Get<GuildLife>().donations[resource] = 100;
  EXPECT_FALSE(asks_for_them()) << "the player has given all that is allowed today";
  Pass(kSecondsADay);
  EXPECT_TRUE(asks_for_them());
  SetGuild(game(), kPlayerId, 0);
  EXPECT_FALSE(asks_for_them());
}

TEST_F(SharedWorld, AMarchComesHomeEvenIfTheClockWasSetBack) {
  game().Get<Army>().troops = {{1, 1, 10}};
  const Departure left = SendMarch(game(), {.x = 250, .y = 250, .army = {{0, 0, 1, 1, 10}}});
  Pass(-3600u);
  EXPECT_LE(SendHome(game(), left.id), left.seconds);
}

TEST_F(SharedWorld, TheOthersRecoverFromWhatThePlayerDid) {
  constexpr MapPlace kSite{202, 188}, kHeldAtFirst{200, 187}, kHeldMine{205, 190};
  const Ruler pike = GetRuler(game(), kPike), mate = FindRuler(game(), "Nia Sol");
  game().Enter();
  MutableRuler(game(), kPike).owned = {.gold = 9'000'000};
  Hold(game(), kSite, {kPike, pike.army, now});
  ReduceHolder(game(), kHeldAtFirst, {{0, 0, 1, 1, 1}});
  Hold(game(), kHeldMine, {});
  Occupy(game(), mate.id, {kPike, pike.army, now});
  Pass(4 * 3600 - 1);
  EXPECT_EQ(Ask<STC_GAMECMD_IS_GUILD_MEMBER_IN_COMBAT_T>(CTS_GAMECMD_IS_GUILD_MEMBER_IN_COMBAT_T{})
                .bInCombat1,
            1);
  Pass(1);
  EXPECT_EQ(HolderOf(game(), kSite).ruler, kPike);
  EXPECT_EQ(HolderOf(game(), kHeldMine).ruler, 0u);
  EXPECT_EQ(heard.at(GAMECMD_IS_GUILD_MEMBER_IN_COMBAT), Bytes{0}) << "without being asked";
  Pass(1);
  EXPECT_EQ(HolderOf(game(), kSite).ruler, 0u);
  EXPECT_NE(HolderOf(game(), kHeldMine).ruler, 0u);
  EXPECT_EQ(GatheredAt(game(), kHeldMine), 0u);
  EXPECT_GT(HolderOf(game(), kHeldAtFirst).troops.at(0).nNum5, 1u);
  Pass(20 * 3600);
  EXPECT_EQ(GetRuler(game(), kPike).owned, pike.owned);
}

TEST_F(SharedWorld, SomeEnemiesStrikeBackEachDayOneAfterTheOther) {
  game().Enter();
  SetGuild(game(), kPlayerId, kIronDawn);
  EndStatus(game(), STATUS_DETAIL_TYPE::PROTECT_SHIELD);
  game().Get<Player>().force = 20000;  // a match for some of the enemies
  const uint32_t help = ForceOf(game(), kPlayerId, GetRuler(game(), kPlayerId).army);
  for (int day = 0; day < 3; ++day) {
    for (const Ruler& enemy : Members(game(), kIronDawn + 1))
      Provoke(game(), enemy.id, {enemy.x, enemy.y});
    std::set<uint64_t> armies;
    bool mate_besieged = false;
    for (uint32_t minute = 0; minute < 24 * 60; ++minute) {
      Pass(60);
      const auto attacks = std::ranges::count_if(
          Incomings(game()), [](const auto& march) { return IsAttack(march.second); });
      EXPECT_LE(attacks, 1);
      for (const auto& [id, march] : Incomings(game()))
        if (IsAttack(march)) armies.insert(id);
      for (const Ruler& mate : Members(game(), kIronDawn)) {
        const auto [besieger, troops, since] = HolderOf(game(), {mate.x, mate.y});
        if (besieger == 0 || mate.id == kPlayerId) continue;
        mate_besieged = true;
        EXPECT_LT(ForceOf(game(), besieger, troops), help / 2)
            << "whoever follows the call is ruined";
      }
    }
    EXPECT_EQ(armies.size(), 3u) << day;
    EXPECT_TRUE(mate_besieged) << day;
    EXPECT_THAT(game().Get<Reinforcements>().arrived, IsEmpty()) << "the allies stay for a day";
  }
}

TEST_F(SharedWorld, AlliesLeaveAtMidnightUnlessTheCityIsOccupied) {
  game().Enter();
  const Ruler pike = GetRuler(game(), kPike), mate = FindRuler(game(), "Nia Sol");
  for (const bool occupied : {true, false}) {
    game().Get<Reinforcements>().arrived = {{1, {mate.id, mate.army}}};
    Pass(NextMidnight(now) - 60 - now);
    Occupy(game(), kPlayerId, occupied ? Garrison{kPike, pike.army, now} : Garrison{});
    Pass(60);
    EXPECT_EQ(game().Get<Reinforcements>().arrived.size(), occupied ? 1u : 0u);
  }
}

TEST_F(SharedWorld, NobodysShieldLastsForEver) {
  std::map<uint64_t, int> days;
  for (int day = 0; day < 4; ++day) {
    for (const Ruler* each : Others(game())) days[each->id] += GetRuler(game(), each->id).shielded;
    Pass(kSecondsADay);
  }
  for (const auto& [ruler, shielded] : days) EXPECT_THAT(shielded, testing::AnyOf(0, 3)) << ruler;
}

TEST_F(SharedWorld, OffersThatNobodyCouldAffordAreLookedAtAgain) {
  using Offer = CTS_GAMECMD_MARKET_RESOURCE_ADD_DEAL_T;
  using Request = CTS_GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL_T;
  game().Enter();
  game().Get<Player>().owned = {.iron = 10000};
  for (const Ruler* other : Others(game())) MutableRuler(game(), other->id).owned = {};
  Ask<int32_t>(
      Offer{.nResType3 = 1, .nResNum4 = 1000, .nRequireResType5 = 4, .nRequireResNum6 = 1000});
  Ask<int32_t>(Request{.nRequireResType3 = 1, .nRequireResNum4 = 1000});
  const auto met = [this] {
    return heard.count(GAMECMD_MARKET_RESOURCE_TRADE_NOTIFY) +
           heard.count(GAMECMD_GUILD_MARKET_RESOURCE_TRADE_NOTIFY);
  };
  Pass(3600);
  EXPECT_EQ(met(), 0u);
  Pass(NextMidnight(now) + 3600 - now);  // the rulers' stores are full again
  EXPECT_EQ(met(), 2u);
}

TEST_F(SharedWorld, FightsReplayToTheSameFallen) {
  std::set<bool> verdicts;
  for (const Ruler* enemy : Others(game())) {
    const Battle battle =
        Fight(game(), combat_type_pvp, RulerSide(game(), kPlayerId, Losses::kNone),
              RulerSide(game(), enemy->id, Losses::kNone));
    const CombatData log = CombatDataConvert(battle.Log());
    BattleLogicManager replay;
    ASSERT_TRUE(replay.InitialData(log, GameTables().SoldierCounterList));
    while (!replay.Tick()) {
    }
    EXPECT_EQ(replay.battle_rst == 1, battle.Won()) << enemy->name;
    verdicts.insert(battle.Won());
    for (const auto& [army, grid] : {std::pair(&*log.AttackArmyArray, &replay.attack_data),
                                     std::pair(&*log.DefenderArmyArray, &replay.defense_data)}) {
      for (const CombatLogArmyUnit& troop : *army) {
        EXPECT_EQ(grid->At(troop.nRow1, troop.nCol2).Num,
                  troop.nNum7 - troop.nHurtNum8 - troop.nDeadNum9)
            << enemy->name;
      }
    }
  }
  EXPECT_EQ(verdicts.size(), 2u) << "some are weaker, some stronger";
}

TEST_F(SharedWorld, BooksLossesWhereTheSoldiersCameFrom) {
  const uint32_t whole = Soldiers(GetRuler(game(), kPike).army);
  for (const Losses losses : {Losses::kNone, Losses::kAway, Losses::kAtHome}) {
    const Battle battle = AttackPike(losses, losses);
    const CombatLogArmyUnit mine = battle.data.AttackArmyArray->at(0);
    const uint32_t fallen = mine.nHurtNum8 + mine.nDeadNum9;
    ASSERT_GT(mine.nDeadNum9, 0u);
    EXPECT_NEAR(mine.nHurtNum8, fallen * 0.65, 1);
    EXPECT_EQ(Soldiers(ToArmyDeploy(battle.Attackers())), 300 - fallen);
    const Army& army = game().Get<Army>();
    EXPECT_EQ(army.troops.at(0).nNum3, losses == Losses::kAtHome ? 300 - fallen : 300);
    if (losses == Losses::kNone) {
      EXPECT_THAT(army.hurt, IsEmpty());
    } else {
      EXPECT_THAT(army.hurt, ElementsAre(FieldsAre(1, 2, mine.nHurtNum8)));
    }
    const uint32_t left = Soldiers(ToArmyDeploy(battle.Defenders()));
    ASSERT_LT(left, whole);
    EXPECT_EQ(Soldiers(GetRuler(game(), kPike).army), losses == Losses::kNone ? whole : left);
    Pass(3600);
    EXPECT_EQ(Soldiers(GetRuler(game(), kPike).army), whole);
  }
  EXPECT_EQ(Counted(Deed::kFought), 3u);
}

TEST_F(SharedWorld, OnlyFallenAndMarchingTroopsAreMissingAtHome) {
  const auto at_home = [this](uint64_t ruler) { return Soldiers(GetRuler(game(), ruler).army); };
  game().Enter();
  game().Get<Army>().troops = {{1, 3, 3000}};
  const std::vector<ArmyDeploy> army = GetRuler(game(), kPike).army;
  Hold(game(), {202, 188}, {kPike, {army.at(0)}, now});
  SendMarch(game(), {combat_type_worldres, 202, 188, "1*1", 0, {{0, 0, 1, 3, 300}}});
  Pass(30);
  const uint32_t left = Soldiers(army) - army.at(0).nNum5;
  EXPECT_EQ(at_home(kPike), left);
  Pass(45);
  ASSERT_EQ(Incomings(game()).size(), 1u) << "the ruler wants the iron back";
  EXPECT_LT(at_home(kPike), left);
  for (const Ruler& each : Rulers(game())) EXPECT_EQ(Soldiers(each.army), at_home(each.id));
  SendHome(game(), Marches(game()).begin()->first);
  EXPECT_EQ(at_home(kPike), left);

  CallForHelp(game(), combat_type_assist_defender, 60);
  const uint64_t ally = Incomings(game()).begin()->second.ruler;
  const uint32_t stayed = at_home(ally);
  Pass(60);
  EXPECT_GT(at_home(ally), stayed);
  Pass(NextMidnight(now + 3600) - now);
  EXPECT_THAT(game().Get<Reinforcements>().arrived, IsEmpty());
  for (const uint64_t ruler : {kPike, ally})
    EXPECT_EQ(at_home(ruler), Soldiers(FirstRulers().at(ruler).army));
}

TEST_F(SharedWorld, WinsAgainstATablesArmyAndGainsWhatTheReportSays) {
  const Side enemy = TableSide("Dusty Ford", PelmCmn::GetVPInfoByID(1, 1, GameTables()));
  for (const int32_t earned : {3, 4}) {  // for 24 scout tanks; the second time with a boost
    const uint32_t before = game().Get<Player>().exp;
    const Battle battle =
        Fight(game(), combat_type_victor_path, RulerSide(game(), kPlayerId, Losses::kNone), enemy);
    EXPECT_TRUE(battle.Won());
    EXPECT_NE(battle.data.DefenderHeadID, game().Get<Account>().head)
        << "the enemy has the player's face";
    EXPECT_THAT(*battle.data.LootArray, ElementsAre(FieldsAre(7, 0, earned)));
    EXPECT_EQ(game().Get<Player>().exp, before + earned);
    GiveStatus(game(), STATUS_DETAIL_TYPE::EXP_ACC, 60);
    game().Get<Account>().head = battle.data.DefenderHeadID;
  }
  EXPECT_EQ(Counted(Deed::kWon), 2u);
  EXPECT_EQ(Counted(Deed::kBeat), 48u);
}

TEST_F(SharedWorld, MachinesComeOnlyFromTheirPlant) {
  game().Get<Player>().owned = {900'000, 900'000, 900'000, 900'000, 9000};
  const auto machines = game().Get<Army>().troops.back();
  ASSERT_EQ(machines.nLevel2, 100u);
  EXPECT_NE(Ask<int32_t>(CTS_GAMECMD_CONSCRIPT_ARMY_T{
                .nExcelID3 = 4, .nLevel4 = 100, .nNum5 = 1, .nAutoID6 = kBarracks}),
            0);
  EXPECT_NE(Ask<int32_t>(CTS_GAMECMD_DIRECT_CONSCRIPT_ARMY_T{
                .nExcelID3 = 4, .nLevel4 = 100, .nNum5 = 1, .nAutoID6 = kBarracks}),
            0);
}

TEST_F(SharedWorld, BoostsDoWhatTheyPromise) {
  const auto times = [&] {
    const auto built = Ask<STC_GAMECMD_BUILD_BUILDING_T>(
        CTS_GAMECMD_BUILD_BUILDING_T{.nExcelID3 = BuildingSort::MARKET, .nAutoID4 = 7});
    const auto [result, type, level, num, event, queue, seconds, iron, oil, silicon, gold, where] =
        Ask<STC_GAMECMD_CONSCRIPT_ARMY_T>(CTS_GAMECMD_CONSCRIPT_ARMY_T{
            .nExcelID3 = 1, .nLevel4 = 1, .nNum5 = 100, .nAutoID6 = kBarracks});
    EXPECT_EQ(SecondsLeft(game(), built.nEventID2), built.nUseTime3);
    const std::pair both(built.nUseTime3, seconds);
    Ask<int32_t>(CTS_GAMECMD_CANCEL_BUILD_BUILDING_T{.nEventID3 = built.nEventID2});
    return both;
  };
  const auto scout_tank = [&] {
    return PlayerSide(game(), {{0, 0, 1, 1, 1}}, Losses::kNone).army.at(0);
  };
  const auto [building, training] = times();
  const CombatArmyUnit plain = scout_tank();
  using namespace STATUS_DETAIL_TYPE;
  for (const uint32_t boost : {BUILDING_ACC, TRAIN_ACC, ATK_BOOST, DEF_BOOST})
    GiveStatus(game(), boost, 60);
  const auto [boosted_building, boosted_training] = times();
  ASSERT_GT(std::min(building, training), 100u);
  EXPECT_NEAR(boosted_building, building / 2.0, 1);
  EXPECT_NEAR(boosted_training, training / 1.5, 1);
  EXPECT_NEAR(scout_tank().fAtk5, plain.fAtk5 + 2, 0.01);
  EXPECT_NEAR(scout_tank().fDef6, plain.fDef6 + 12, 0.01);
}

TEST_F(SharedWorld, PowerGrowsWithSkillsAndCommand) {
  Game& world = game();
  const auto power = [&] { return PowerOf(world, {{1, 1, 10000}}).formation; };
  const uint32_t at_first = power();
  EXPECT_GE(at_first, 6 * Command(world) * 5);
  EXPECT_LT(at_first, 10000u * 5) << "the player cannot lead them all";
  uint32_t before = at_first;
  for (const uint32_t skill : {1u, kCommandSkill}) {
    ASSERT_EQ(Ask<int32_t>(CTS_GAMECMD_UPGRADE_SKILL_T{.nExcelID3 = skill, .bUseDiamond4 = 1}), 0);
    EXPECT_GT(power(), before) << skill;
    before = power();
  }
  const auto told = Ask<STC_GAMECMD_UPLOAD_SHADOW_T>(CTS_GAMECMD_UPLOAD_SHADOW_T{});
  EXPECT_EQ(told.nNewForce2, GetRuler(world, kPlayerId).force);
}

TEST_F(SharedWorld, ResearchAndWarshipsCountForTheirOwnerOnly) {
  const std::vector<ArmyDeploy> guard{{0, 0, 1, 1, 10}};
  const auto own = [&] { return ForceOf(game(), kPlayerId, guard); };
  const auto others = [&] { return ForceOf(game(), kPlayerId + 1, guard); };
  const uint32_t plain = own(), fleet = PowerOf(game(), {}).total;
  EXPECT_EQ(others(), plain);
  game().Get<Warships>().levels = {{1, 5}, {2, 5}};
  EXPECT_GT(PowerOf(game(), {}).total, fleet);
  EXPECT_EQ(own(), plain);
  Facts(game()).research_level = [](uint32_t) { return 5u; };
  EXPECT_GT(own(), plain);
  EXPECT_EQ(others(), plain);
}

TEST_F(SharedWorld, DiamondsDoNotBuyWhatTheBarracksCannotTrain) {
  const uint32_t diamonds = game().Get<Player>().owned.diamonds;
  EXPECT_NE(Ask<int32_t>(CTS_GAMECMD_DIRECT_CONSCRIPT_ARMY_T{
                .nExcelID3 = 1, .nLevel4 = 4, .nNum5 = 10, .nAutoID6 = kBarracks}),
            0);
  EXPECT_NE(Ask<int32_t>(CTS_GAMECMD_DIRECT_UPGRADE_ARMY_T{
                .nExcelID3 = 1, .nLevel4 = 3, .nNum5 = 10, .nAutoID6 = kBarracks}),
            0);
  EXPECT_EQ(game().Get<Player>().owned.diamonds, diamonds);
  EXPECT_EQ(Ask<int32_t>(CTS_GAMECMD_DIRECT_CONSCRIPT_ARMY_T{
                .nExcelID3 = 1, .nLevel4 = 3, .nNum5 = 10, .nAutoID6 = kBarracks}),
            0);
  EXPECT_EQ(Counted(Deed::kTrained), 10u);
}

TEST_F(SharedWorld, SpeedsUpWorkByItsName) {
  constexpr uint32_t kNap = 99;
  OnWorkDone(game(), kNap,
             [](Game& rested, uint64_t) { rested.Get<Player>().signature = "awake"; });
  const uint64_t event = BeginWork(game(), kNap, 600, kPlayerId);
  EXPECT_NE(Ask<int32_t>(CTS_GAMECMD_ACCELERATE_T{.nEventID3 = event, .nType4 = kNap}), 0);
  EXPECT_EQ(Ask<int32_t>(CTS_GAMECMD_ACCELERATE_T{.nEventID3 = kPlayerId, .nType4 = kNap}), 0);
  Pass(0);
  EXPECT_EQ(game().Get<Player>().signature, "awake");
}

TEST_F(SharedWorld, WritesAwardsAsTheMailboxReadsThem) {
  const uint32_t id = SendAward(game(), "Prize", "",
                                {.goods = {.iron = 10000, .diamonds = 500},
                                 .items = ParseItems("17*3*x"),
                                 .troops = ParseTroops("3*2*20*1")});
  Pass(0);
  const auto mail = DataConvert::ByteToStruct<MailUnit>(heard.at(4002));
  EXPECT_THAT((std::array<uint32_t, 3>{mail.nMailID1, mail.nType3, mail.nFlag4}),
              ElementsAre(id, 4, 3));
  EXPECT_EQ(DataConvert::BytesToStr(mail.szExtData16), "4*10000*1,1*500*0,2*3*17,5*20*3*2");
  EXPECT_EQ(DataConvert::StructToByte(MailUnit{}).size(), 95u);
}

TEST_F(SharedWorld, AFullMailboxLosesNoAward) {
  const auto& mails = game().Get<Mailbox>().mails;
  const uint32_t diamonds = game().Get<Player>().owned.diamonds;
  const Reward one{.goods = {.diamonds = 1}};
  const uint32_t letter = SendMail(game(), {.type = MAIL_TYPE_PRIVATE, .from = kPike});
  const uint32_t award = SendAward(game(), "", "", one);
  for (int i = 0; i < 300; ++i) SendMail(game(), {});
  EXPECT_EQ(mails.size(), kMaxSystemMails + 1);
  EXPECT_TRUE(mails.contains(letter) && mails.contains(award));
  for (size_t i = 0; i < kMaxSystemMails + 4; ++i) SendAward(game(), "", "", one);
  EXPECT_EQ(game().Get<Player>().owned.diamonds, diamonds + 5);
}

TEST_F(SharedWorld, ProducesDuringAnAbsenceAndAgainAfterIt) {
  const auto log_in = [&] { return Ask<STC_GAMECMD_GET_CHAR_ATB_T>(CTS_GAMECMD_GET_CHAR_ATB_T{}); };
  log_in();
  Pass(365 * 24 * 3600);
  game().Get<Player>().owned.oil = 0;  // as after a raid
  Pass(30 * 24 * 3600);
  const auto back = log_in();
  EXPECT_GE(back.nOil8, game().Get<Player>().room.oil);
  EXPECT_EQ(back.nEnergy33, 20u);
  game().Get<Player>().owned.oil = 0;
  Pass(60);
  EXPECT_GT(game().Get<Player>().owned.oil, 0u);
}

TEST_F(SharedWorld, TellsAClientThatHasSleptJustOnceWhatThePlayerOwns) {
  Ask<STC_GAMECMD_GET_CHAR_ATB_T>(CTS_GAMECMD_GET_CHAR_ATB_T{});
  int records = 0;
  game().SetSender(
      [&](uint32_t number, Body) { records += number == GAMECMD_GET_SIMPLE_CHAR_ATB; });
  Pass(9 * 60 * 60);
  EXPECT_EQ(records, 1) << "the map would have to wait for more";
}

// Each request is refused to an empty purse and granted to a full one, so that nothing else can be
// the reason for the refusal.
TEST_F(SharedWorld, GivesNothingToAPlayerWhoCannotPay) {
  const auto check = [&](const auto& request) {
    for (const bool pays : {false, true}) {
      const uint32_t each = pays ? 1'000'000'000 : 0;
      game().Get<Player>().owned = {each, each, each, each, each};
      game().Answer(request.nGameCmd2, DataConvert::StructToByte(request));
      Body reply = heard.at(request.nGameCmd2);
      EXPECT_EQ(DataConvert::Take<int32_t>(reply) == 0, pays) << request.nGameCmd2;
    }
  };
  check(CTS_GAMECMD_HEAL_ARMY_T{.nExcelID3 = 1, .nLevel4 = 1, .nNum5 = 5});
  check(CTS_GAMECMD_HEAL_ARMY_T{.nExcelID3 = 1, .nLevel4 = 1, .nNum5 = 5, .bUseDiamond6 = 1});
  check(CTS_GAMECMD_CONSCRIPT_ARMY_T{
      .nExcelID3 = 1, .nLevel4 = 1, .nNum5 = 5, .nAutoID6 = kBarracks});
  check(CTS_GAMECMD_DIRECT_CONSCRIPT_ARMY_T{
      .nExcelID3 = 1, .nLevel4 = 1, .nNum5 = 50, .nAutoID6 = kBarracks});
  check(CTS_GAMECMD_DIRECT_UPGRADE_ARMY_T{
      .nExcelID3 = 1, .nLevel4 = 1, .nNum5 = 50, .nAutoID6 = kBarracks});
  check(CTS_GAMECMD_DIRECT_BUILD_BUILDING_T{.nExcelID3 = BuildingSort::BARRACK,
                                            .nAutoID4 = kBarracks});
  check(CTS_GAMECMD_BUILD_BUILDING_T{.nExcelID3 = BuildingSort::BARRACK, .nAutoID4 = kBarracks});
  check(CTS_GAMECMD_TRANSFER_RESOURCE_BUILDING_T{.nAutoID3 = 100,
                                                 .nDstExcelID4 = BuildingSort::OilRefinery});
  check(CTS_GAMECMD_BUY_BUILD_QUEUE_T{});
  check(CTS_GAMECMD_DIRECT_RESEARCH_T{.nExcelID3 = TECH_TYPE::IRON_TECH});
  check(CTS_GAMECMD_RESEARCH_T{.nExcelID3 = TECH_TYPE::IRON_TECH});
  check(CTS_GAMECMD_DIRECT_UPGRADE_MAGIC_T{.nExcelID3 = kMissileShip});
  check(CTS_GAMECMD_BUY_ITEM_T{.nExcelID3 = 1002, .nNum4 = 1});
  check(CTS_GAMECMD_REFRESH_DAILY_QUEST_T{});
  const uint64_t work = game().Get<City>().being_built.begin()->first;
  check(CTS_GAMECMD_USE_ITEM_ACCELERATE_T{.nExcelID3 = 1001,
                                          .nNum4 = 1,
                                          .nEventID5 = work,
                                          .nTEType6 = te_type_building,
                                          .bBuyFirst7 = 1});
  check(CTS_GAMECMD_ACCELERATE_T{.nEventID3 = work, .nType4 = te_type_building});
  check(CTS_GAMECMD_GUILD_DONATE_T{.nResType3 = 1});
  check(CTS_GAMECMD_RESET_ELITE_CHALLENGE_T{});
}

}  // namespace
}  // namespace server
