#include "engine/draw/painter.h"
#include "game/city/view/city_view.h"

using engine::ScreenSize;
using testing::FloatNear;

namespace {

class CityScrollTest : public CityViewTest {
 protected:
  MainCity& city = The<MainCity>("CityMap");

  Vec At() const { return city.MainCityObj->position().xy(); }
  float Zoom() const { return city.mycamera->size(); }
  // The picture's edges on the screen.
  Box Picture() const {
    const auto at = city.MainCityBg->OnScreen();
    return {at.at, city.MainCityBg->size() * at.scale};
  }
  void ExpectNoEdgeInSight() const {
    EXPECT_LE(Picture().left(), .01f);
    EXPECT_LE(Picture().bottom(), .01f);
    EXPECT_GE(Picture().right(), ScreenSize().x - .01f);
    EXPECT_GE(Picture().top(), ScreenSize().y - .01f);
  }
  static void Pinch(std::initializer_list<float> distances) {
    const Vec middle = ScreenSize() / 2;
    const auto both = [&](auto touch, float apart) {
      touch(0, middle - Vec{apart / 2, 0});
      touch(1, middle + Vec{apart / 2, 0});
      hands::Frames();
    };
    both(engine::TouchDown, *distances.begin());
    for (const float apart : distances) both(engine::TouchMove, apart);
    both(engine::TouchUp, *(distances.end() - 1));
  }
};

TEST_F(CityScrollTest, ThePictureFollowsTheFingerAndEndsAtItsEdges) {
  const Vec before = At();
  hands::Drag(ScreenSize() / 2, {-20, 10});
  EXPECT_THAT(At().x, FloatNear(before.x - 40, .1f));  // zoomed out by 2
  EXPECT_THAT(At().y, FloatNear(before.y + 20, .1f));
  for (const Vec way : {Vec{500, 0}, Vec{0, 300}, Vec{-500, 0}, Vec{0, -300}}) {
    for (int i = 0; i < 3; i++) hands::Drag(ScreenSize() / 2, way / 2, 20);
    ExpectNoEdgeInSight();
  }
}

TEST_F(CityScrollTest, AJumpOfTheFingerMovesNothingUntilItComesBack) {
  const Vec before = At(), middle = ScreenSize() / 2;
  engine::TouchDown(0, middle);
  hands::Frames();
  engine::TouchMove(0, middle + Vec{ScreenSize().x / 4, 0});
  hands::Frames();
  EXPECT_EQ(At(), before);
  engine::TouchMove(0, middle + Vec{10, 0});
  hands::Frames();
  EXPECT_THAT(At().x, FloatNear(before.x + 20, .1f));
  engine::TouchUp(0, middle);
  hands::Frames();
}

TEST_F(CityScrollTest, TwoFingersAndTheWheelZoomWithinTheLimits) {
  EXPECT_EQ(Zoom(), 2);
  Pinch({100, 120});
  EXPECT_EQ(Zoom(), 2) << "too little";
  Pinch({100, 121});
  EXPECT_FLOAT_EQ(Zoom(), 1.85f);
  Pinch({100, 199});
  EXPECT_FLOAT_EQ(Zoom(), 1.7f);
  Pinch({60, 180});
  EXPECT_FLOAT_EQ(Zoom(), 1.7f) << "a finger that jumps is another one";
  Pinch({100, 110, 120, 130});
  EXPECT_FLOAT_EQ(Zoom(), 1.55f) << "slowly";
  engine::TurnWheel(ScreenSize() / 2, {0, 2});
  hands::Frames(10);
  EXPECT_EQ(Zoom(), 1.5f);
  hands::Drag(ScreenSize() / 2, {120, 0}, 20);
  hands::Drag(ScreenSize() / 2, {120, 0}, 20);
  engine::TurnWheel(ScreenSize() / 2, {0, -9});
  hands::Frames(30);
  EXPECT_EQ(Zoom(), 2);
  ExpectNoEdgeInSight();
}

TEST_F(CityScrollTest, WhicheverFingerStaysAfterAPinchDragsOn) {
  for (const float apart : {60.f, 300.f})
    for (const int leaves : {0, 1}) {
      const Vec places[] = {ScreenSize() / 2 - Vec{apart / 2, 0},
                            ScreenSize() / 2 + Vec{apart / 2, 0}};
      engine::TouchDown(0, places[0]);
      engine::TouchDown(1, places[1]);
      hands::Frames();
      const Vec before = At();
      engine::TouchUp(leaves, places[leaves]);
      hands::Frames();
      EXPECT_EQ(At(), before);
      const int stays = 1 - leaves;
      const float way = stays == 0 ? 10 : -10;
      engine::TouchMove(stays, places[stays] + Vec{way, 0});
      hands::Frames();
      EXPECT_THAT(At().x, FloatNear(before.x + 2 * way, .1f)) << apart << " apart";
      engine::TouchUp(stays, places[stays] + Vec{way, 0});
      hands::Frames();
    }
}

TEST_F(CityScrollTest, WhenAThirdFingerTakesOverNothingIsZoomed) {
  const Vec middle = ScreenSize() / 2;
  const Vec places[] = {middle, middle + Vec{60, 0}, middle + Vec{0, 100}};
  for (const int finger : {0, 1, 2}) engine::TouchDown(finger, places[finger]);
  hands::Frames();
  for (const int finger : {1, 0, 2}) {
    engine::TouchUp(finger, places[finger]);
    hands::Frames();
    EXPECT_EQ(Zoom(), 2);
  }
}

TEST_F(CityScrollTest, AFingerOnAButtonDoesNotPinch) {
  engine::Object& button = engine::Canvas().Add("button");
  button.SetPosition(engine::Vec3{-150, 0, -1});
  button.SetSize({40, 40});
  button.Add<engine::Button>();
  const Vec before = At(), middle = ScreenSize() / 2;
  engine::TouchDown(0, hands::Middle(button));
  engine::TouchDown(1, middle);
  hands::Frames();
  engine::TouchMove(1, middle + Vec{30, 0});
  hands::Frames();
  EXPECT_EQ(Zoom(), 2);
  EXPECT_THAT(At().x, FloatNear(before.x + 60, .1f));
  for (const int finger : {0, 1}) engine::TouchUp(finger, middle);
  hands::Frames();
}

TEST_F(CityScrollTest, ThePictureFillsTheWidestScreen) {
  engine::OpenScreen({1680, 700, false});
  hands::Frames();
  for (const float steps : {0.f, 9.f, -9.f}) {
    engine::TurnWheel(ScreenSize() / 2, {0, steps});
    hands::Frames(30);
    ExpectNoEdgeInSight();
  }
  engine::CloseScreen();
}

TEST_F(CityScrollTest, ADraggedBuildingIsNotTapped) {
  The<PlotBuilding>("CastleObj").InitialBuilding({1, BuildingSort::CASTLE, 3});
  const Vec castle = hands::Middle(*engine::Canvas().FindChild("CastleObj"));
  hands::Drag(castle, {30, 0});
  EXPECT_FALSE(engine::Find("Building/CastleInfoWin"));
  hands::TapAt(castle + Vec{30, 0});
  EXPECT_TRUE(engine::Find("Building/CastleInfoWin"));
}

}  // namespace
