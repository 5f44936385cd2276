#include "game/replay/watching.h"
#include "shell/windows/loading_manager.h"

namespace {

using BattleEnds = Watching;

TEST_F(BattleEnds, TheVerdictTakesThePlayersSide) {
  struct Case {
    uint64_t attacker;
    uint32_t type, result;
    const char* about;
    bool won;
  };
  for (const Case& c :
       {Case{kMe, 1, 1, "", true}, Case{kMe, 1, 0, "", false}, Case{kOther, 1, 2, "", true},
        Case{kOther, 1, 1, "Ada", false}, Case{kOther, 109, 1, "Ada", true},
        Case{kOther, 109, 2, "Ada", false}, Case{kOther, 109, 1, "Eve", false}}) {
    CombatData battle;
    battle.AttackerAccountID = c.attacker;
    battle.nCombatType = c.type;
    battle.nCombatResult = c.result;
    battle.szObjName = c.about;
    EXPECT_EQ(BattleManager::CheckBattleRst(battle), c.won) << c.type << " " << c.about;
  }
}

TEST_F(BattleEnds, EachKindOfFightOpensItsOwnWindows) {
  using namespace BattleManager;
  using Open = std::vector<std::string>;
  const std::string advice = "Battle/BattleResultLose", report = "Battle/BattleLogWin",
                    victory = "PopWindow/YouWonWin", defeat = "PopWindow/YouLostWin";
  struct Case {
    std::function<void(const CombatData&)> launch;
    Open won, lost;
  };
  const Case cases[] = {{LaunchNormalBattleWin, {}, {advice}},
                        {LaunchChatlBattleWin, {}, {}},
                        {[](auto& battle) { LaunchVPBattleWin(battle, 3); }, {}, {advice}},
                        {[](auto& battle) { LaunchGIBattleWin(battle, 1); }, {}, {advice}},
                        {LaunchBTBattleWin, {victory}, {defeat}},
                        {LaunchAllianceCrystalBattleWin, {report, victory}, {report, defeat}},
                        {LaunchCounterSiegeBattleWin, {report, victory}, {report, defeat}}};
  for (const Case& c : cases)
    for (const bool won : {true, false})
      for (const bool skips : {true, false}) {
        c.launch(Battle({Troop(0, 1, won ? 9 : 1)}, {Troop(0, 1, 5)}));
        if (skips) scene().SkipBattle();
        TimeUntil([] { return !engine::Find(kScene); }, .1);
        Open open;
        for (const std::string& name : {advice, report, victory, defeat})
          if (engine::Find(name)) open.push_back(name);
        EXPECT_EQ(open, won ? c.won : c.lost) << &c - cases << (skips ? " skipped" : "");
        engine::ClearWorld();
        CommonData::ClearDepths();
      }
}

TEST_F(BattleEnds, ALogThatDoesNotAddUpIsNoDefeat) {
  Bytes log = CombatLogBytes(Battle({Troop(0, 1, 1)}, {Troop(0, 1, 5)}));
  log.pop_back();
  LoadingManager::instance().ShowLoading();
  BattleManager::LaunchNormalBattleWin(CombatDataConvert(log));
  hands::Pass(1);
  EXPECT_FALSE(engine::Find(kScene));
  EXPECT_FALSE(engine::Find("Battle/BattleResultLose"));
  EXPECT_FALSE(LoadingManager::instance().shown());
  EXPECT_EQ(hands::TextOf("pop_text"), "This battle cannot be shown.");
}

TEST_F(BattleEnds, TheGuidesBattleHasItsArmies) {
  BattleManager::LaunchNewBieBattle();
  hands::Frames(2);
  EXPECT_EQ(hands::TextOf("left_char_name_label"), "Ada");
  EXPECT_EQ(hands::TextOf("right_char_name_label"), "Savage");
  EXPECT_EQ(scene().left_char_icon->art(), "head2");
  EXPECT_EQ(cell(true, 4).TroopAnimation->art(), "rocket/stay/level110/left");
  EXPECT_EQ(cell(true, 5).TroopAnimation->art(), "howitzer/stay/level4/left");
  EXPECT_EQ(cell(false, 3).TroopAnimation->art(), "tank/stay/level2/right");
  EXPECT_EQ(cell(false, 3).troop_num_label->text(), "100");
}

}  // namespace
