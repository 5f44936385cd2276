#include <gmock/gmock.h>

#include "battle/random_battle.h"
#include "engine/platform/sound.h"
#include "game/replay/watching.h"
#include "replay/fire_bullet.h"
#include "replay/result_animation.h"

namespace {

using BattleOnScreen = Watching;

TEST_F(BattleOnScreen, RandomBattlesEndWithTheEnginesNumbers) {
  for (int seed = 0; seed < 200; ++seed) {
    SCOPED_TRACE(seed);
    CombatData battle = RandomBattle(seed).data;
    // A low defence keeps most battles short. Every 50th is a long one.
    for (auto* army : {&*battle.AttackArmyArray, &*battle.DefenderArmyArray})
      for (CombatLogArmyUnit& unit : *army) unit.fDef6 /= seed % 50 ? 20 : 1;
    DecideBattle(battle, CommonMB::tables.SoldierCounterList);

    ends = 0;
    Launch(battle);
    for (int frames = 0; ends == 0 && frames < 20'000; ++frames) engine::Frame(.25);
    ASSERT_EQ(ends, 1);
    for (const bool left : {true, false})
      for (int i = 0;
           const auto& unit : left ? *battle.AttackArmyArray : *battle.DefenderArmyArray) {
        const uint32_t alive = unit.nNum7 - unit.nDeadNum9;
        EXPECT_EQ(cell(left, i++).troop_num_label->text(), alive ? std::to_string(alive) : "");
      }
    EXPECT_LE(TimeUntil([] { return !engine::Find(kScene); }, .25), 1.01);
  }
}

TEST_F(BattleOnScreen, EachKindTakesItsTime) {
  struct Case {
    uint32_t type;
    double attack, hits;  // seconds
    int shots_out, shots_in;
  };
  // Against two troops in the middle column and one in each of the others.
  for (const Case& c : {Case{SWORDSMAN, .5, 1, 1, 1}, Case{ARCHER, 1.3, 1.6, 3, 3},
                        Case{CAVALRY, .5, 1.4, 0, 2}, Case{CATAPULT, .5, 1.6, 6, 12}}) {
    SCOPED_TRACE(c.type);
    Launch(Battle({Troop(1, c.type, 1)},
                  {Troop(0, 1, 900), Troop(1, 1, 900), Troop(2, 1, 900), Troop(4, 1, 900)}));
    std::vector<Ref<Object>> seen[2];
    const auto reports = [&](bool left, int place, bool expected) {
      return TimeUntil([&] {
        if (static_cast<bool>(cell(left, place).AnimEndCallBack) == expected && !left) return true;
        for (const bool on : {true, false})
          for (const auto& child : side(on).root->children())
            if (child->name() == "Shot" && !std::ranges::count(seen[on], Ref<Object>(*child)))
              seen[on].emplace_back(*child);
        return static_cast<bool>(cell(left, place).AnimEndCallBack) == expected;
      });
    };
    EXPECT_NEAR(reports(true, 1, true), 1.6, .03);
    EXPECT_EQ(hands::TextOf("battle_round"), "Round 1 / 40");
    EXPECT_NEAR(reports(true, 1, false), c.attack, .02);
    EXPECT_NEAR(reports(false, 0, true), c.hits, .02);  // the enemy's first troop strikes back
    EXPECT_EQ(seen[true].size(), c.shots_out);
    EXPECT_EQ(seen[false].size(), c.shots_in);
  }
}

TEST_F(BattleOnScreen, ShipsStrikeTheWholeField) {
  for (const bool missile : {true, false}) {
    CombatData battle = Battle({Troop(0, 1, 1)}, {Troop(0, 1, 900)});
    (missile ? battle.AttackerFleetMissileOpen : battle.AttackerFleetArtilleryOpen) = true;
    battle.AttackerFleetMissileRate = battle.AttackerFleetArtilleryRate = 1;
    battle.AttackerFleetMissileAtk = battle.AttackerFleetArtilleryAtk = 100;
    Launch(battle);
    const Object& ship =
        missile ? side(true).ship_missile_obj->object() : side(true).ship_artillery_obj->object();
    TimeUntil([&] { return ship.shown(); });
    const double came = engine::Now();
    EXPECT_NEAR(TimeUntil([] { return CountOn(false, "Shot") > 0; }), missile ? 2 : 1, .02);
    TimeUntil([&] { return !ship.shown(); });
    EXPECT_NEAR(engine::Now() - came, missile ? 2.5 : 2, .02);
    hands::Pass(.2);
    EXPECT_EQ(cell(false, 0).troop_num_label->text(), "799");
    EXPECT_EQ(CountOn(false, "Crater"), 5);
  }
}

TEST_F(BattleOnScreen, AHitShowsItsDamageOrAMiss) {
  for (const auto& [avoid, crit, shown, left] :
       {std::tuple{0.f, 0.f, "30", "70"}, {0.f, 1.f, "60", "40"}, {1.f, 0.f, "Miss", "100"}}) {
    CombatData battle = Battle({Troop(0, 1, 30)}, {Troop(0, 1, 100)});
    battle.fDefenderAvoid = avoid;
    battle.fAttackerCrit = crit;
    Launch(battle);
    BattleMatrix& target = cell(false, 0);
    TimeUntil([&] { return !target.hurt_label->text().empty(); });
    EXPECT_EQ(target.hurt_label->text(), shown);
    EXPECT_EQ(target.troop_num_label->text(), left);
    hands::Pass(.1);
    EXPECT_EQ(target.hurt_label->object().scale().x > 1, crit > 0);
    EXPECT_LT(TimeUntil([&] { return target.hurt_label->text().empty(); }), 1.2);
  }
}

TEST_F(BattleOnScreen, WrecksBurnAndFallBehindButAircraftCrash) {
  Launch(Battle({Troop(0, CATAPULT, 50)},
                {Troop(0, SWORDSMAN, 1, 3), Troop(1, CAVALRY, 1), Troop(2, SWORDSMAN, 900)}));
  BattleMatrix &tank = cell(false, 0), &aircraft = cell(false, 1);
  TimeUntil([&] { return !tank.hurt_label->text().empty(); });
  const Vec fell = hands::Middle(*tank.troop_obj);
  EXPECT_LT((fell - hands::Middle(tank.object())).Length(), 1);
  hands::Pass(.3);
  EXPECT_EQ(tank.TroopAnimation->art(), "tank/dead/level3/right");
  EXPECT_THAT(tank.defense_fire_anim->art(), testing::StartsWith("dead/fire"));
  EXPECT_THAT(aircraft.TroopAnimation->art(), testing::StartsWith("aircraft/dead"));
  EXPECT_EQ(aircraft.defense_fire_anim->art(), "");
  hands::Pass(.7);
  EXPECT_EQ(side(false).object().position().xy(), Vec{});  // shakes no more
  const Vec drifted = hands::Middle(*tank.troop_obj) - fell;
  EXPECT_NEAR(drifted.Length(), 60 * BattleSide::Zoom(), 4);
  EXPECT_GT(drifted.x, 0);
}

TEST_F(BattleOnScreen, OddArmiesComeToAnEnd) {
  const auto tank = Troop(0, SWORDSMAN, 5);
  const std::pair<std::vector<CombatLogArmyUnit>, std::vector<CombatLogArmyUnit>> armies[] = {
      {{}, {}},
      {{tank}, {}},
      {{Troop(0, 9, 5)}, {Troop(0, 9, 5)}},                    // nobody ever fires
      {{Troop(0, CATAPULT, 5)}, {Troop(3, 0, 7)}},             // troops of unknown kinds
      {{Troop(6, ARCHER, 5), tank}, {Troop(99, 1, 5), tank}},  // outside the grid
      {{Troop(0, ARCHER, 0x80000005), Troop(1, 1, 5)}, {tank}},
      {{Troop(0, SWORDSMAN, 5, 7), Troop(1, CATAPULT, 5, 0xffffffff)}, {Troop(0, ARCHER, 20, 0)}}};
  for (int launched = 0; const auto& [attackers, defenders] : armies) {
    Launch(Battle(attackers, defenders));
    TimeUntil([&] { return ends > launched; }, .1);
    ASSERT_EQ(ends, ++launched);
    EXPECT_NE(hands::TextOf("battle_round"), "Round 41 / 40");
  }
}

TEST_F(BattleOnScreen, SkippingEndsItOnceAtAnyMoment) {
  // In the opening, in a step, and in the last second.
  for (const double after : {0., 2., 3.5}) {
    ends = 0;
    Launch(Battle({Troop(0, 1, 5)}, {Troop(0, 1, 5)}));
    hands::Pass(after + .05);
    EXPECT_EQ(ends, after > 3);
    EXPECT_TRUE(engine::Sound("BattleMusic").playing());
    EXPECT_FALSE(engine::Sound("MainSceneMusic").playing());
    hands::Tap("skip_btn");
    EXPECT_FALSE(engine::Find(kScene));
    EXPECT_FALSE(engine::Sound("BattleMusic").playing());
    hands::Pass(5);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(CommonData::GetMaxDepth(), 0);
    EXPECT_TRUE(engine::Sound("MainSceneMusic").playing());
  }
}

TEST_F(BattleOnScreen, ALaunchReplacesTheRunningBattle) {
  const CombatData battle = Battle({Troop(0, 1, 5)}, {Troop(0, 1, 5)});
  BattleManager::Launch(battle, [](const CombatData&) { ADD_FAILURE() << "it was replaced"; });
  hands::Pass(2);
  // A battle may also be launched at the end of another.
  BattleManager::Launch(battle, [&](const CombatData&) { Launch(battle); });
  hands::Pass(1);
  hands::Tap("skip_btn");
  hands::Pass(1);
  EXPECT_TRUE(engine::Sound("BattleMusic").playing());
  EXPECT_FALSE(engine::Sound("MainSceneMusic").playing());
  hands::Pass(5);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(engine::Find(kScene));
  EXPECT_EQ(CommonData::GetMaxDepth(), 0);
}

TEST_F(BattleOnScreen, NothingOfItLiesOverTheNextWindow) {
  BattleManager::LaunchNewBieBattle();
  const auto nearest = [](auto& self, const Object& object) -> float {
    float below = 0;
    for (const auto& child : object.children()) below = std::min(below, self(self, *child));
    return object.depth() + below;
  };
  for (int i = 0; i < 100; ++i) {
    hands::Pass(.2);
    ASSERT_GT(nearest(nearest, scene().object()), scene().object().depth() - 1);
  }
}

TEST_F(BattleOnScreen, NoShotOrBlastWaitsForItsPicture) {
  engine::OpenScreen({1280, 720, false});
  const auto army = [](uint32_t num) {
    return std::vector{Troop(0, 1, num), Troop(1, 2, num), Troop(2, 3, num), Troop(3, 4, num)};
  };
  CombatData battle = Battle(army(100), army(330));
  battle.AttackerFleetMissileOpen = battle.DefenderFleetArtilleryOpen = true;
  battle.AttackerFleetMissileRate = battle.DefenderFleetArtilleryRate = 1;
  Launch(battle);
  hands::Pass(1.5);
  engine::WaitForPictures();
  int late = 0;
  TimeUntil([&] { return late += engine::PicturesPending(), ends > 0; }, .04);
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(late, 0);
  // The onlooker needs the screen for its pictures.
  if (!std::getenv("QUENDIRT_PICTURES")) engine::CloseScreen();
}

TEST_F(BattleOnScreen, NamesTheClipsOfTroops) {
  const auto name = BattleMatrix::GetTroopAnimName;
  EXPECT_EQ(name(false, 2, BattleMatrix::STATIC, 3), "howitzer/stay/level3/right");
  EXPECT_EQ(name(true, 4, BattleMatrix::DEAD, 105), "rocket/dead/level110/left");
  EXPECT_EQ(name(false, 4, BattleMatrix::ATTACK, 111), "rocket/stay/level120/right");
  EXPECT_EQ(name(false, 4, BattleMatrix::STATIC, 121), "rocket/stay/level121/right");
  EXPECT_EQ(name(true, 3, BattleMatrix::DEAD, 2), "aircraft/dead");
}

TEST_F(BattleOnScreen, ShotsFlyTheirWays) {
  struct Case {
    bool incoming;
    int32_t type;
    bool left;
    Vec from, to;
    double seconds;
  };
  for (const Case& c :
       {Case{false, 1, true, {0, 0}, {0, 100}, .06}, Case{false, 2, true, {4, 5}, {-11, 105}, .15},
        Case{false, 2, false, {0, 0}, {140, 388}, .5},
        Case{false, 4, false, {0, 0}, {150, 328}, .15},
        Case{true, 1, true, {56, 254}, {56, 154}, .06},
        Case{true, 17, true, {-14, 241}, {36, 161}, .05},
        Case{true, 16, false, {300, 24}, {100, 109}, .15}}) {
    const Vec at{100, 200};
    const Ref<FireBullet> shot = FireBullet::In(engine::Canvas());
    const BattleMatrixData troop{.Attack = c.left, .SoldierID = c.type};
    c.incoming ? shot->BeFired(troop, troop, at) : shot->Fire(troop, at);
    EXPECT_EQ(shot->object().position().xy(), at + c.from);
    EXPECT_EQ(engine::TweenOf(shot->object(), Tween::Kind::kPosition).to.xy(), at + c.to);
    EXPECT_NEAR(TimeUntil([&] { return !shot; }), c.seconds, .011);
  }
  const Ref<FireBullet> unknown = FireBullet::In(engine::Canvas());
  unknown->BeFired({.SoldierID = 5}, {}, {});
  EXPECT_FALSE(unknown);
}

TEST_F(BattleOnScreen, ABannerHoldsASecondAndFades) {
  Object& object = engine::Canvas().Add("main");
  auto& banner = object.Add<ResultAnimation>();
  object.Hide();
  banner.Play("result_win");
  EXPECT_FALSE(object.shown());  // it has no sprite yet

  object.Add<AnimatedSprite>();
  banner.main.Bind(object);
  banner.Play("result_win");
  hands::Pass(1.5);
  EXPECT_NEAR(object.alpha(), .5, .04);
  banner.Play("result_win");
  EXPECT_NEAR(TimeUntil([&] { return object.alpha() < 1; }), 1, .011);
  EXPECT_NEAR(TimeUntil([&] { return !object.shown(); }), 1.02, .011);
}

TEST_F(BattleOnScreen, OnlyTheEndOfAnAttackIsReported) {
  BattleAnim anim;
  anim.AttackFinishCallback = [&](BattleAnim&) { ++ends; };
  engine::Clip clip;
  clip.events = {{0, "attackfinish"}, {1, "AttackFinish "}, {2, "AttackFinish"}};
  for (int picture = 0; picture < 4; ++picture) {
    anim.AnimationEventDelegate(engine::Blank<AnimatedSprite>(), clip, picture);
    EXPECT_EQ(ends, picture >= 2);
  }
}

}  // namespace
