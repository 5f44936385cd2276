#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace engine {

class WorldTest : public testing::Test {  // each test begins and ends with an empty screen
 protected:
  ~WorldTest() override {
    ClearWorld();
    on_message_step = {};
    on_scene_replaced = {};
    build_layout = {};
  }
  std::vector<std::string> log;  // what happened, in order
};

}  // namespace engine
