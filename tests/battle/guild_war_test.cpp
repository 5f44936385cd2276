/*
 * Tests the guild war at three levels: whole wars given and answered as text through BattleCal,
 * battles stepped with GuildBattle::Tick, and single warriors on a GridMap. Battles report through
 * events, so handlers have to be added before the tick or call that they should observe. A seed
 * fixes the course of a war, which is why exact survivors can be expected.
 */
#include <gmock/gmock.h>

#include <iostream>

#include "battle/guildwar/battle_cal.h"
#include "battle/guildwar/text.h"

using namespace Brackfold;
using testing::ElementsAre;

namespace {

BattleWarrior Record(int32_t column, int32_t row, WarriorType type, float force = 100) {
  return {.TeamID = column, .Sequence = row, .Force = force, .ArmType = type};
}

// Keeps what wars print out of the tests' output, unless a test fails.
class GuildWar : public testing::Test {
 protected:
  // Capturing starts before each test and must end in the destructor, since GoogleTest allows only
  // one capture of stdout at a time.
  GuildWar() { testing::internal::CaptureStdout(); }
  ~GuildWar() override {
    const std::string written = testing::internal::GetCapturedStdout();
    if (HasFailure()) std::cout << written;
  }
};

std::string Fight(int32_t seed, std::string_view left, std::string_view right, int32_t field) {
  ServerBattle::BattleCal war;
  war.Init(seed, 1.5f, left, right, field);
  const std::string result = war.GetResult();
  // Asking again must not fight on from where the first war ended, nor draw further random numbers
  // that change the answer.
  EXPECT_EQ(war.GetResult(), result) << "the same war ends the same way each time";
  return result;
}

}  // namespace

TEST_F(GuildWar, EndsAsItsSeedDecides) {
  const std::string left =
      "100*1*1*250*1,101*2*1*90.5*2,102*3*1*400*3,103*4*1*250*4,"
      "104*5*1*90.5*5,105*1*2*400*1,106*2*2*250*2,107*3*2*90.5*3";
  const std::string right =
      "200*1*1*300*1,201*2*1*120*2,202*3*1*333.25*3,203*4*1*300*4,"
      "204*5*1*120*5,205*1*2*333.25*1,206*2*2*300*2,207*3*2*120*3";
  const std::string all_dead =
      "2,100*0*1,101*0*1,102*0*1,103*0*1,104*0*1,105*0*1,106*0*1,107*0*1,"
      "200*0*2,201*0*2,202*0*2,";
  // The armies are the same in both calls, so only the seed explains the different survivors. The
  // leading 2 means that the right side won, and the dead are listed with 0.
  EXPECT_EQ(Fight(42, left, right, 1), all_dead + "203*47*2,204*29*2,205*0*2,206*0*2,207*0*2");
  EXPECT_EQ(Fight(43, left, right, 1), all_dead + "203*50*2,204*0*2,205*0*2,206*36*2,207*29*2");
}

TEST_F(GuildWar, TellsItsOutcomeAsText) {
  const struct {
    const char* left;
    const char* right;
    // The result is the verdict, then the left troops, then the right ones, each as id, remaining
    // force and side. Fractions are cut off, so 99.9 is reported as 99. With nobody on either side
    // the right side wins, and a war that runs out of ticks has the verdict 0 and names the limit.
    const char* result;
  } cases[] = {
      {"", "", "2,,"},
      {"", "7*1*1*99.9*1", "2,,7*99*2"},
      {"7*1*1*100*1", "", "1,7*100*1,"},
      {"1*1*2*5*1,2*3*1*6*1*more", "", "1,2*6*1,1*5*1,"},
      {"1*1*1*100*3", "2*50*1*70.5*3", "0,maxTick-10000,1*100*1,2*70*2"},
      {"1*1*1*100*6", "", "1,1*100*1,"},
  };
  for (const auto& [left, right, result] : cases) EXPECT_EQ(Fight(3, left, right, 0), result);

  // Two kinds of failure are told apart: an empty piece or a fighting leader ends in a text with
  // the verdict 0, while numbers that cannot be read, or do not fit, throw to the caller.
  EXPECT_THAT(Fight(3, "7*1*1*100*1,", "", 0), testing::MatchesRegex("0,.+--")) << "an empty piece";
  EXPECT_THAT(Fight(3, "1*1*1*100*6", "2*1*1*100*1", 0), testing::MatchesRegex("0,.+--"))
      << "a leader cannot fight";
  EXPECT_THROW(Fight(3, "1*1*x*100*1", "", 0), std::invalid_argument);
  EXPECT_THROW(Fight(3, "1*1*99999999999*100*1", "", 0), std::invalid_argument);
}

TEST_F(GuildWar, StartsInColumnsFromTheMiddle) {
  GuildBattle battle(1);
  // A left column c starts at x = 5 - c and a row r at y = 5 - r. The list is ordered by column,
  // so the catapults of column 1, row 3 come first, at {4, 2}, ahead of the lancers of column 2,
  // at {3, 4}.
  battle.ConvertToWarriorList(
      {Record(2, 1, WarriorType::Lancers), Record(1, 3, WarriorType::Catapults),
       Record(5, 5, WarriorType::Archers)},
      TagType::Left);
  battle.ConvertToWarriorList({Record(1, 1, WarriorType::Lancers)}, TagType::Right);
  const auto& left = battle.WarriorLeft();
  EXPECT_EQ(left[0]->Name, "Left0");
  EXPECT_EQ(left[0]->Pos, (Position{4, 2}));
  EXPECT_EQ(left[1]->Pos, (Position{3, 4}));
  EXPECT_EQ(left[2]->Pos, (Position{0, 0}));
  EXPECT_THAT(left[0]->AttackGrid(),
              ElementsAre(Position{5, 2}, Position{3, 2}, Position{6, 2}, Position{2, 2}));
  const Warrior& right = *battle.WarriorRight()[0];
  // The right side counts columns the other way, from x = 10 + c. Its grid still begins with the
  // square at the higher x, although it faces left.
  EXPECT_EQ(right.Pos, (Position{11, 4}));
  EXPECT_EQ(right.Face, Direction::Left);
  EXPECT_THAT(right.AttackGrid(), ElementsAre(Position{12, 4}, Position{10, 4}));
}

TEST_F(GuildWar, AMoveIsShownTwoTicksLater) {
  GuildBattle battle(1);
  battle.ConvertToWarriorList({Record(1, 1, WarriorType::Swordsmen)}, TagType::Left);
  battle.ConvertToWarriorList({Record(1, 1, WarriorType::Swordsmen)}, TagType::Right);
  const Warrior& left = *battle.WarriorLeft()[0];
  std::vector<std::tuple<int32_t, Position, Position, bool>> course;
  // The handler sees the state at the end of each tick, when a new move has already been started.
  // The move begun in tick 0 therefore shows its target at once, but changes Pos only in tick 2.
  battle.OnTick +=
      [&](int32_t tick) { course.emplace_back(tick, left.Pos, left.AimPos(), left.isMove); };
  for (int i = 0; i < 3; ++i) ASSERT_FALSE(battle.Tick());
  EXPECT_EQ(battle.WarriorRight()[0]->AimPos(), (Position{9, 4}));
  EXPECT_THAT(course, ElementsAre(std::tuple(0, Position{4, 4}, Position{5, 4}, true),
                                  std::tuple(1, Position{4, 4}, Position{5, 4}, true),
                                  std::tuple(2, Position{5, 4}, Position{6, 4}, true)));
}

TEST_F(GuildWar, AnAttackHurtsOneTickLater) {
  GuildBattle battle(1);
  // Column -5 lies beyond the middle, right in front of the other side.
  battle.ConvertToWarriorList({Record(-5, 1, WarriorType::Archers, 100)}, TagType::Left);
  battle.ConvertToWarriorList({Record(1, 1, WarriorType::Swordsmen, 100)}, TagType::Right);
  Warrior& archer = *battle.WarriorLeft()[0];
  Warrior& swordsman = *battle.WarriorRight()[0];
  ASSERT_EQ(archer.Pos, (Position{10, 4}));
  std::vector<std::string> events;
  // Only the swordsman's HP and the archer's attacks are recorded, so whatever the swordsman does
  // to the archer leaves no event in the list.
  swordsman.OnHPChanged += [&](float hp) { events.push_back("HP " + std::to_string(hp)); };
  archer.OnAttackBegin += [&](const AttackEventArgs&) { events.push_back("shot"); };
  battle.OnTick += [&](int32_t) { events.push_back("tick"); };
  battle.Tick();
  battle.Tick();
  // The strengths 100 and 120 count as even: 0.5 * 100 / 4, of which the swordsman takes 1/1.2.
  EXPECT_THAT(events, ElementsAre("shot", "tick", "HP 89.583336", "shot", "tick"));
}

TEST_F(GuildWar, DamageFollowsStrength) {
  const struct {
    WarriorType type;
    float hp;
    WarriorType enemy;
    float enemy_hp;
    // In these rows the damage amounts to a share of the enemy's HP: a quarter between equals (400
    // / 4 = 100, halved for archers), a ninth from a far weaker attacker (300 / 9 and 450 / 9) and
    // a half from a far stronger one (110 / 2 = 55). Enemies with 90 HP lose everything.
    float damage;
  } cases[] = {
      {WarriorType::Swordsmen, 400, WarriorType::Swordsmen, 400, 100},
      {WarriorType::Archers, 400, WarriorType::Archers, 400, 50},
      {WarriorType::Cavalrys, 100, WarriorType::Cavalrys, 300, 100.0f / 3},
      {WarriorType::Cavalrys, 100, WarriorType::Cavalrys, 450, 50},
      {WarriorType::Cavalrys, 1000, WarriorType::Cavalrys, 90, 90},   // kills a far weaker enemy
      {WarriorType::Cavalrys, 100, WarriorType::Cavalrys, 90, 90},    // kills an equally weak enemy
      {WarriorType::Cavalrys, 500, WarriorType::Swordsmen, 110, 55},  // strengths 600 and 110
      {WarriorType::Cavalrys, 500, WarriorType::Swordsmen, 0, 0},
  };
  for (const auto& [type, hp, enemy_type, enemy_hp, damage] : cases) {
    GridMap map;
    Warrior warrior(map);
    Warrior enemy(map);
    warrior.ArmType = type;
    enemy.ArmType = enemy_type;
    warrior.Force = enemy.Force = 400;
    warrior.SetHP(hp);
    enemy.SetHP(enemy_hp);
    EXPECT_FLOAT_EQ(warrior.Attack(enemy), damage) << hp << " against " << enemy_hp;
    // With 1 HP the attacker would now be far weaker, so equal damage shows that it was settled by
    // the first attack and not worked out again.
    warrior.SetHP(1);
    EXPECT_FLOAT_EQ(warrior.Attack(enemy), damage) << "a second attack does the same";
  }
}

TEST_F(GuildWar, ChiefsReachAcross) {
  GridMap map;
  Chief chief(map);
  chief.AtkDistance = 1;
  // Starting at x = 0 shows that the grid is not clipped: squares with a negative x are still
  // listed.
  chief.StartAt({0, 2});
  EXPECT_THAT(chief.AttackGrid(),
              ElementsAre(Position{1, 2}, Position{-1, 2}, Position{1, 3}, Position{-1, 1}));
}

TEST_F(GuildWar, DescribesItselfInText) {
  GridMap map;
  Warrior warrior(map);
  warrior.Name = "Right3";
  warrior.Tag = TagType::Right;
  warrior.isMove = true;
  // Nothing but the tag names a side, yet the text shows the face as Left. Having a place and HP
  // does not make the warrior count as alive either.
  warrior.StartAt({2, -1});
  warrior.SetHP(7.5f);
  const std::string text =
      "Warrior= name:Right3, tag:Right, face:Left, isalive:0, isattack:0, ismove:1, "
      "pos:x:2,y:-1, hp:7.5";
  EXPECT_EQ(testing::PrintToString(warrior), text);
  EXPECT_EQ(testing::PrintToString(VitalityTickArgs{&warrior, &warrior, 3}),
            "attack:" + text + "\t\t\tbeAttack:" + text + "\t\t\tdamage:3");
  EXPECT_EQ(testing::PrintToString(PositionTickArgs{&warrior, {1, 1}, true}),
            "warrior:" + text + "\t\t\tposition:x:1,y:1\t\t\tarriave:1");
  EXPECT_EQ(testing::PrintToString(Record(2, 3, WarriorType::Lancers)),
            "Warrior:TeamID-2,\tSequence-3,\tForce-100,Type-\tLancers");
}

TEST_F(GuildWar, TestWarIsFoughtOut) {
  GuildBattle battle(1);
  std::vector<std::string> lines;
  // generateData already sends the two force lines, so this handler has to be in place before it.
  battle.OnMsgGet += [&](const std::string& line) { lines.push_back(line); };
  battle.generateData();
  EXPECT_EQ(battle.WarriorLeft().back()->Pos, (Position{4, 0}));
  EXPECT_EQ(battle.WarriorRight().front()->Pos, (Position{11, 4}));
  EXPECT_EQ(battle.WarriorRight().front()->Name, "Right4");
  EXPECT_THAT(lines, ElementsAre("left force:1000\t\t\t", "right force:1000\t\t\t"));
  while (!battle.Tick()) {
  }
  EXPECT_FALSE(battle.ExceedMaxTick);
}

// The first samples of seed 1 are 0.37, 0.21 and 0.95.
TEST_F(GuildWar, TestWarriorsDrawWhatIsNotGiven) {
  const auto numbers = [](bool use_force, std::optional<int32_t> force) {
    // Each call makes a new battle with seed 1, so every case starts from the same first sample.
    // With USE_FORCE a given force is taken as it is and also becomes the HP; without it the given
    // 7 is ignored.
    const TestData data =
        GuildBattle(1, {.USE_FORCE = use_force}).getTestData(WarriorType::Lancers, force);
    return std::vector{data.force, data.hp, data.atk, data.def};
  };
  EXPECT_THAT(numbers(true, 7), ElementsAre(7, 7, 0, 0));
  EXPECT_THAT(numbers(true, {}), ElementsAre(493, 493, 0, 0));
  EXPECT_THAT(numbers(false, 7), ElementsAre(13, 13, 21, 19));
}

TEST_F(GuildWar, AHandlerMayRemoveItself) {
  Event<int32_t> event;
  std::vector<int32_t> heard;
  int64_t once = 0;
  // The handler needs its own id, which exists only after it has been added, so once is captured
  // by reference. Using heard after the removal checks that the running handler stays usable until
  // it returns, and the second handler must still be called in that round.
  once = event += [&](int32_t tick) {
    event -= once;
    heard.push_back(-tick);
  };
  event += [&](int32_t tick) { heard.push_back(tick); };
  event(1);
  event(2);
  EXPECT_THAT(heard, ElementsAre(-1, 1, 2));
}
