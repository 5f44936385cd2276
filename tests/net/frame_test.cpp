#include "net/frame.h"

#include <gmock/gmock.h>

#include "net/scrambler.h"

using testing::ElementsAre;

namespace {

TEST(Frame, ChecksumFoldsTheCrc) {
  const std::pair<std::string_view, uint32_t> cases[] = {
      {"123456789", 0xCBF43926}, {"abc", 0x352441C2}, {"", 0}};
  for (const auto& [text, crc] : cases) {
    EXPECT_EQ(DataConvert::CRC32(Bytes(text.begin(), text.end())), crc) << text;
  }
  EXPECT_EQ(DataConvert::CRC8(Bytes{'1', '2', '3', '4', '5', '6', '7', '8', '9'}), 0x20);
  EXPECT_EQ(DataConvert::CRC8(Bytes{'a', 'b', 'c'}), 0x92);
}

TEST(Frame, KeysAndSignsOfLifeAreSentUnscrambled) {
  EXPECT_THAT(DataConvert::PackageData({}, 258, MSG_KA), ElementsAre(1, 0, 0, 0, 2, 1, 0, 0, 2));
  EXPECT_THAT(DataConvert::PackageData(Bytes{7, 8}, 1, MSG_EXCHANGE_KEY, {CLIENT_CLS4Web_DATA}),
              ElementsAre(3, 0, 0, 0, 1, 0, 0, 0, 1, 7, 8));
}

TEST(Frame, DataIsCheckedAndScrambled) {
  Bytes sent_key(16, 1), received_key = sent_key;
  const Bytes record = {6, 5, 0, 0, 0};
  for (int i = 0; i < 2; ++i) {
    Bytes frame = DataConvert::PackageData(record, 7, MSG_DATA, {CLIENT_CLS4Web_DATA}, sent_key);
    ASSERT_EQ(frame.size(), 16u);
    EXPECT_THAT(Bytes(frame.begin(), frame.begin() + 9), ElementsAre(8, 0, 0, 0, 7, 0, 0, 0, 4));
    const auto payload = std::span(frame).subspan(10);
    CSM::decode2(payload, received_key);
    EXPECT_THAT(payload, ElementsAre(102, 6, 5, 0, 0, 0));
    EXPECT_EQ(frame[9], DataConvert::CRC8(payload));
  }
}

}  // namespace
