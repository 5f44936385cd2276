// How the newbie guide accompanies the player through the city.
#include "city/view/farm_city.h"
#include "player/player_record.h"
#include "quests/guide/newbie_quest_manager.h"
#include "support/in_city.h"

namespace {

using CommonData::player_online_info;

class CityGuide : public InCity {
 protected:
  CityGuide() {
    Pretend();
    NewbieQuestManager::finish_newbie = false;
  }

  // Whether the arrow points at this button of `window`.
  static bool PointsAt(const std::string& button, const std::string& window) {
    hands::Frames();
    const Object* arrow = engine::Find("ui_prompt_arrow");
    if (!arrow) arrow = engine::Find("ui_prompt_up_arrow");
    const Object& target = hands::The(button, window);
    const float beside = target.size().y * target.OnScreen().scale.y / 2;
    const Vec off = arrow ? hands::Middle(*arrow) - hands::Middle(target) : Vec{};
    return arrow && std::abs(off.x) < 1 && std::abs(std::abs(off.y) - beside) < 1;
  }
};

TEST_F(CityGuide, LeadsToTheCastlesSecondLevel) {
  player_online_info.NewbieGuideStep = 3;
  server.game().Get<server::City>().buildings[1].level = 1;
  city().CastleObj->InitialBuilding({1, BuildingSort::CASTLE, 1});
  EXPECT_FALSE(NewbieQuestManager::CheckFinishQuest(4));
  const uint32_t diamonds = std::exchange(player_online_info.Diamond, 0);
  city().CastleObj->OpenBuildingInfoWin();
  EXPECT_TRUE(PointsAt("button_1", "Building/CastleInfoWin"));
  player_online_info.Diamond = diamonds;
  NewbieQuestManager::GuideUprageCastle();
  EXPECT_TRUE(PointsAt("button_2", "Building/CastleInfoWin"));
  hands::Tap("button_2", "Building/CastleInfoWin");  // without a confirmation, this once
  EXPECT_TRUE(PointsAt("close", "Building/CastleInfoWin"));
  Settle();
  EXPECT_EQ(BuildingManager::CastleLevel, 2u);
  EXPECT_TRUE(NewbieQuestManager::CheckFinishQuest(4));
}

TEST_F(CityGuide, UrgesNobodyToPayForAThirdLevel) {
  player_online_info.NewbieGuideStep = 3;
  server.game().Get<server::City>().buildings[1].level = 1;
  city().CastleObj->InitialBuilding({1, BuildingSort::CASTLE, 1});
  BuildingManager::instance().ReqBuild(BuildingSort::CASTLE, 1);
  Settle();
  city().CastleObj->OpenBuildingInfoWin();
  EXPECT_FALSE(PointsAt("close", "Building/CastleInfoWin"));
  Skip(60);
  EXPECT_EQ(BuildingManager::CastleLevel, 2u);
  EXPECT_TRUE(PointsAt("close", "Building/CastleInfoWin"));
}

TEST_F(CityGuide, PointsAtAFieldToBuildOnOrToConvert) {
  const auto points = [] {
    FarmCity::locate_farm = true;
    engine::SendMessage("FarmMap", "LocateArrow", uint32_t{BuildingSort::SteelFactory});
    FarmCity::locate_farm = false;
    return engine::FindFirst<FarmCity>()->city_prompt_arrow->shown();
  };
  EXPECT_TRUE(points());
  for (uint32_t slot = 101; slot < 109; ++slot) {  // all fields that this castle allows
    BuildingManager::Res_Map.at(slot)->InitialBuilding({slot, BuildingSort::OilRefinery, 1});
  }
  EXPECT_TRUE(points());
  for (const auto& [slot, field] : BuildingManager::Res_Map)
    field->state.BuildState = BuildState::UPGRADE;
  EXPECT_FALSE(points());
}

// Beyond that number the step would overflow, which the sanitizers report.
TEST_F(CityGuide, NoStepFollowsTheHighestNumber) {
  server.game().Get<server::Player>().guide_step = 2'147'483'647;
  EnterGame();
  city().SureInstantBuild(BuildingSort::CASTLE, 1);
  Settle();
  EXPECT_EQ(BuildingManager::CastleLevel, 4u);
  EXPECT_EQ(player_online_info.NewbieGuideStep, 2'147'483'647);
}

TEST_F(CityGuide, RemembersForEachAccountWhatLeavesNoTrace) {
  const auto key = NewbieQuestManager::train_soldier_key;
  player_online_info.NewbieGuideStep = 0;
  player_online_info.AccountName = "ada";
  EXPECT_TRUE(NewbieQuestManager::IsTrainSoldier());
  NewbieQuestManager::FinishNewbieQuest(key);
  EXPECT_FALSE(NewbieQuestManager::IsTrainSoldier());
  player_online_info.AccountName = "bob";
  EXPECT_TRUE(NewbieQuestManager::IsTrainSoldier());
}

}  // namespace
