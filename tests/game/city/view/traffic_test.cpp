#include "game/city/view/city_view.h"

namespace {

using TrafficTest = CityViewTest;

TEST_F(TrafficTest, LorriesDriveTheirRounds) {
  const auto& first = The<ScenePicture>("truck1");
  const Object& other = The<ScenePicture>("truck3").object();
  EXPECT_EQ(first.art(), "truck1");
  EXPECT_FALSE(other.shown());
  hands::Pass(7.5);
  EXPECT_EQ(first.art(), "truck3") << "round the first corner";
  EXPECT_TRUE(other.shown());
  EXPECT_LT(other.depth(), 0) << "nearer than what stands behind it";
  hands::Pass(9.5);
  EXPECT_FALSE(other.shown()) << "it has arrived, and waits for the next round";
  hands::Pass(1.5);
  EXPECT_EQ(first.art(), "truck1");
}

TEST_F(TrafficTest, CloudsComeBackFromTheOtherSide) {
  Object& cloud = *engine::Canvas().FindChild("cloud1");
  const float before = cloud.position().x;
  hands::Pass(1);
  EXPECT_NEAR(cloud.position().x, before - 20, .5f);
  cloud.SetPosition(Vec{-5000, 0});
  hands::Frames();
  EXPECT_GT(cloud.position().x, The<MainCity>("CityMap").MainCityBg->size().x / 2);
}

}  // namespace
