// The city and the farm as the player sees them, for tests.
#pragma once
#include <gmock/gmock.h>

#include "app/features.h"
#include "city/building_manager.h"
#include "city/view/farm_city.h"
#include "city/view/main_city.h"
#include "config/load/load.h"
#include "engine/layout/layout.h"
#include "support/hands.h"

class CityViewTest : public testing::Test {
 protected:
  CityViewTest() {
    static const bool once = [] {
      RegisterFeatures();
      for (const char* table : {"building", "castle", "res_building", "warn_err_tips", "cmndef"})
        LoadTable(table, PlainTables("resources/MB/Update"));
      return true;
    }();
    (void)once;
    engine::BuildLayout("Main/City", engine::Canvas(), "CityMap");
    hands::Frames();
  }
  ~CityViewTest() override { ForgetLogin(); }

  template <class T>
  static T& The(const std::string& name) {
    return *engine::Canvas().FindChild(name)->Get<T>();
  }
};
