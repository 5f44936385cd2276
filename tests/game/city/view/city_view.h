// The city and the farm as the player sees them, for tests.
#pragma once
#include <gmock/gmock.h>

#include "city/building_manager.h"
#include "city/view/farm_city.h"
#include "city/view/main_city.h"
#include "engine/layout/layout.h"
#include "support/hands.h"
#include "support/whole_game.h"

class CityViewTest : public testing::Test {
 protected:
  CityViewTest() {
    LoadWholeGame();
    engine::BuildLayout("Main/City", engine::Canvas(), "CityMap");
    hands::Frames();
  }
  ~CityViewTest() override { ForgetLogin(); }

  template <class T>
  static T& The(const std::string& name) {
    return *engine::Canvas().FindChild(name)->Get<T>();
  }
};
