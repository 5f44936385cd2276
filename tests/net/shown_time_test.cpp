#include "net/shown_time.h"

#include <gtest/gtest.h>

#include "net/hooks.h"

namespace {

struct ShownTime : testing::Test {
  void TearDown() override {
    net_hooks = {};
    DataConvert::TimeOffset = 0;
  }
};

TEST_F(ShownTime, FollowsTheServersZone) {
  const uint32_t time = 86400 + 3600 + 60 + 1;
  EXPECT_EQ(DataConvert::TimeIntToStr(time), "1970/01/02 01:01:01");
  EXPECT_EQ(DataConvert::TimeIntToSMPStr(time), "01/02 01:01");
  EXPECT_EQ(DataConvert::WorldTimeIntStr(time), "01:01");

  int32_t zone = 1;
  net_hooks.GetCmnDefNum = [&](int32_t id) { return id == 100 ? zone : 0; };
  EXPECT_EQ(DataConvert::TimeIntToStr(time), "1970/01/01 17:01:01");
  EXPECT_EQ(DataConvert::TimeIntToStr(0), "2106/02/06 22:28:16");
  zone = 2;
  EXPECT_EQ(DataConvert::TimeIntToStr(time), "1970/01/02 09:01:01");
  DataConvert::TimeOffset = -3600;
  EXPECT_EQ(DataConvert::TimeIntToStr(time), "1970/01/02 08:01:01");
}

}  // namespace
