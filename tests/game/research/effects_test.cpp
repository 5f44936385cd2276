// What a technology or a skill promises in the client's windows is what the server does.
#include "army/army_detail_info_win.h"
#include "city/building_cost.h"
#include "city/building_manager.h"
#include "city/research/technology_manager.h"
#include "config/count_text.h"
#include "config/tables/tables.h"
#include "game/attacks/at_war.h"
#include "player/production.h"
#include "player/skills/skill_manager.h"
#include "player/storage.h"
#include "server/features/city/research.h"
#include "server/world/bag.h"
#include "server/world/status.h"
#include "world/march_time.h"
#include "world/site_rules.h"

namespace {

class Effects : public AtWar {
 protected:
  using AtWar::AtWar;
  std::map<uint32_t, uint32_t>& researched() { return game().Get<server::Research>().levels; }
};

class YoungEffects : public Effects {
 protected:
  YoungEffects() : Effects(server::World::kNorthGate) {}
};

TEST_F(YoungEffects, AnHourBringsWhatIsShownHoweverLittleAMinuteBrings) {
  researched() = {{1, 1}, {2, 2}, {3, 3}, {4, 1}};
  player().owned = {};
  EnterGame();
  const server::Goods before = player().owned;
  Skip(1800);
  RestartAfter(1800);
  const uint32_t buildings[] = {100, 101, 102, 200};
  for (size_t i = 0; i < std::size(buildings); ++i) {
    const uint32_t shown = ProductionOf(buildings[i]).per_hour;
    EXPECT_GT(shown, BuildingManager::instance().CalResProduction(buildings[i])) << i;
    EXPECT_NEAR(player().owned.*server::kGoods[i] - before.*server::kGoods[i], shown, 1) << i;
  }
}

TEST_F(Effects, TheFarmShowsTheYieldWithResearch) {
  researched() = {{2, 5}};
  EnterGame();
  Tap("view_btn");
  const uint32_t before = player().owned.oil;
  Skip(3600);
  EXPECT_EQ(TextOf("oil_yield"),
            FormatText("+{0}/h", PelmCmn::GetNumStr(player().owned.oil - before)));
}

TEST_F(Effects, DeepCellarsHoldAndHideMore) {
  EnterGame();
  const uint32_t plain_room = StorageFor(100), plain_safe = SafeFromLooting();
  researched() = {{5, 1}};
  LogInAgain();
  EXPECT_NEAR(StorageFor(100), plain_room * 1.08, 1);
  EXPECT_NEAR(SafeFromLooting(), plain_safe * 1.08, 1);

  player().owned.iron = StorageFor(100) - 1;
  Skip(120);
  EXPECT_EQ(player().owned.iron, StorageFor(100));
  DropShield();
  BeAttacked(combat_type_pvp, Horde());
  const uint32_t in_castle = PelmCmn::GetCastleInfo(BuildingManager::CastleLevel).IronProtect;
  EXPECT_EQ(player().owned.iron, in_castle + SafeFromLooting());
}

TEST_F(Effects, StrongCranesBuildInTheTimeShown) {
  researched() = {{6, 3}};
  server::GiveStatus(game(), STATUS_DETAIL_TYPE::BUILDING_ACC, 3600);
  EnterGame();
  const BuildingStateInfo& university = BuildingManager::instance().UniversityObj->state;
  const BuildingInfo& next = NextLevel(university.ExcelID, university.Level);
  EXPECT_LT(BuildTime(next), next.BuildTime);
  player().owned = {next.Iron, next.Oil, next.Silicon};
  BuildingManager::instance().ReqBuild(university.ExcelID, university.AutoID);
  Settle();
  EXPECT_EQ(university.BuildTotalTime, BuildTime(next));
}

TEST_F(Effects, TroopsMarchAndGatherAsShown) {
  OpenMap();
  const float plain_yield = SiteYieldPerHour(1, 1);
  researched() = {{7, 5}, {8, 1}};
  LogInAgain();
  EXPECT_LT(MarchSecondsTo(202, 188), 17);
  EXPECT_FLOAT_EQ(SiteYieldPerHour(1, 1), plain_yield * 1.08f);
  March(202, 188, "attack_btn");
  const server::March& march = server::Marches(game()).begin()->second;
  EXPECT_EQ(march.way, MarchSecondsTo(202, 188));
  EXPECT_NEAR(march.rate * 3600, SiteYieldPerHour(1, 1), 1);

  const float before = SiteYieldPerHour(1, 1);
  TechnologyManager::instance().InstantResearchTech(8);
  Settle();
  EXPECT_GT(SiteYieldPerHour(1, 1), before);
  EXPECT_NEAR(marches().CollectMap.begin()->second.fProduction8 * 3600, SiteYieldPerHour(1, 1), 1)
      << "even for troops that are gathering already";
}

TEST_F(Effects, EachDrillAndTechnologyStrengthensItsTroopsAsTheirCardSays) {
  game().Get<server::Bag>().items = {{ItemExcelID::MEDAL, 40}};
  EnterGame();
  const Troops all = {{0, 0, 1, 1, 9}, {0, 1, 2, 1, 9}, {0, 2, 3, 1, 9}, {1, 0, 4, 1, 9}};
  // Attack and defence of each, in the order of the skills.
  const auto in_battle = [&] {
    std::vector<float> values;
    for (const auto& troop : server::PlayerSide(game(), all, server::Losses::kNone).army) {
      values.insert(values.end(), {troop.fAtk5, troop.fDef6});
    }
    return values;
  };
  const auto on_card = [&](uint32_t i) {
    auto& card = OpenWindow<ArmyDetailInfoWin>();
    card.InitialData({i / 2 + 1, 1, 9});
    const std::string text = (i % 2 ? card.def_label : card.atk_label)->text();
    card.DismissPanel();
    return std::pair(std::stof(text), std::stof(text.substr(text.find('+'))));
  };
  for (uint32_t i = 0; i < 8; ++i) {
    std::vector<float> promised = in_battle();
    const auto [base, bonus] = on_card(i);
    researched()[100 + i] = 1;
    LogInAgain();
    SkillManager::instance().UpgradeSkill(1 + i, false);
    Settle();
    EXPECT_NEAR(on_card(i).second - bonus, base * .07, .02) << i;
    promised[i] += base * .07f;
    EXPECT_THAT(in_battle(), testing::Pointwise(testing::FloatNear(.001f), promised)) << i;
  }
}

}  // namespace
