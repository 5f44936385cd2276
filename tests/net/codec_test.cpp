#include "net/codec.h"

#include <gmock/gmock.h>

#include "net/frame.h"
#include "protocol/game_msg.h"

using testing::ElementsAre;

namespace {

struct Build {
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BUILD_BUILDING;
  uint32_t nExcelID3 = 0;
  uint32_t nAutoID4 = 0;
};

TEST(Codec, WritesFieldsPackedAndLittleEndian) {
  EXPECT_THAT(DataConvert::StructToByte(Build{.nExcelID3 = 1, .nAutoID4 = 3}),
              ElementsAre(6, 0xD2, 7, 0, 0, 1, 0, 0, 0, 3, 0, 0, 0));
}

}  // namespace
