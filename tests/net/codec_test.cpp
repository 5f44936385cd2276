#include "net/codec.h"

#include <gmock/gmock.h>

#include "net/frame.h"
#include "protocol/city.h"

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

namespace {

struct Build {
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BUILD_BUILDING;
  uint32_t nExcelID3 = 0;
  uint32_t nAutoID4 = 0;
};

struct Kinds {
  int8_t a1 = 0;
  uint16_t b2 = 0;
  int16_t c3 = 0;
  float d4 = 0;
  uint64_t e5 = 0;
  Text<4> f7{};
  uint8_t g8 = 0;
  int64_t h9 = 0;
};

struct Named {
  int32_t nLen1 = 0;
  Bytes szName2{};
};

struct Fuse {
  uint8_t nCmd1 = 6;
  int32_t nNum2 = 0;
  std::vector<uint64_t> EquipArray3{};
  uint16_t nEnd4 = 0xEEEE;
};

struct Nothing {};

struct ListHead {
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct TwoLists {
  int32_t nTrainingNum1 = 0;
  int32_t nWaitNum2 = 0;
};

struct Row {
  uint32_t nID1 = 0;
  uint8_t nLevel2 = 0;
};

TEST(Codec, WritesFieldsPackedAndLittleEndian) {
  EXPECT_THAT(DataConvert::StructToByte(Build{.nExcelID3 = 1, .nAutoID4 = 3}),
              ElementsAre(6, 0xD2, 7, 0, 0, 1, 0, 0, 0, 3, 0, 0, 0));
  const Kinds kinds{-1, 0x1234, -2, 1.0f, 0x0102030405060708, "abcde", 9, -2};
  const Bytes bytes = {0xFF, 0x34, 0x12, 0xFE, 0xFF, 0,    0,    0x80, 0x3F, 8,
                       7,    6,    5,    4,    3,    2,    1,    'a',  'b',  'c',
                       'd',  9,    0xFE, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF};
  EXPECT_EQ(DataConvert::StructToByte(kinds), bytes);

  const Kinds read = DataConvert::ByteToStruct<Kinds>(bytes);
  EXPECT_EQ(
      std::tie(read.a1, read.b2, read.c3, read.d4, read.e5, read.f7, read.g8, read.h9),
      std::tie(kinds.a1, kinds.b2, kinds.c3, kinds.d4, kinds.e5, kinds.f7, kinds.g8, kinds.h9));
}

TEST(Codec, FixedSizeLeavesOutCountedArrays) {
  EXPECT_EQ(PelmCmn::GetSizeofSimpleStructure<Build>(), 13);
  EXPECT_EQ(PelmCmn::GetSizeofSimpleStructure<Kinds>(), 30);
  EXPECT_EQ(PelmCmn::GetSizeofSimpleStructure<Fuse>(), 7);
  EXPECT_EQ(PelmCmn::GetSizeofSimpleStructure<Nothing>(), 0);
}

TEST(Codec, TheCountDecidesHowMuchOfAnArrayIsSent) {
  Named named;
  DataConvert::SetArray(named.nLen1, named.szName2, std::string_view("abc"));
  EXPECT_THAT(DataConvert::StructToByte(named), ElementsAre(3, 0, 0, 0, 'a', 'b', 'c'));
  named.nLen1 = 2;
  EXPECT_THAT(DataConvert::StructToByte(named), ElementsAre(2, 0, 0, 0, 'a', 'b'));
  named.nLen1 = 5;
  EXPECT_THAT(DataConvert::StructToByte(named), ElementsAre(5, 0, 0, 0, 'a', 'b', 'c', 0, 0));
  named.nLen1 = -1;
  EXPECT_THAT(DataConvert::StructToByte(named), ElementsAre(0xFF, 0xFF, 0xFF, 0xFF));

  Fuse fuse;
  DataConvert::SetArray(fuse.nNum2, fuse.EquipArray3, std::vector{1, 2, 3});
  fuse.nNum2 = 2;
  const Bytes bytes = DataConvert::StructToByte(fuse);
  EXPECT_EQ(bytes.size(), 7 + 16u);
  EXPECT_EQ(DataConvert::ByteToStruct<Fuse>(bytes).EquipArray3, (std::vector<uint64_t>{1, 2}));
  EXPECT_EQ(DataConvert::ByteToStruct<Fuse>(bytes).nEnd4, 0xEEEE);
  for (const int32_t wrong : {4, -1}) {
    fuse.nNum2 = wrong;
    EXPECT_THROW(DataConvert::StructToByte(fuse), BadMessage) << wrong;
  }
}

TEST(Codec, ReadsOneRecordAndSaysItsSize) {
  const Bytes bytes = {10, 0, 0, 0, 7, 0, 0, 0, 99};
  int32_t size = 0;
  const auto head = DataConvert::ByteToStruct<CMN_MSG_HEAD_T>(bytes, size);
  EXPECT_EQ(head.nSize1, 10);
  EXPECT_EQ(head.CntrID2, 7);
  EXPECT_EQ(size, 8);
  DataConvert::ByteToStruct<Nothing>({}, size);
  EXPECT_EQ(size, 0);
}

TEST(Codec, RefusesWhatTheBytesDoNotHold) {
  const Bytes build(13), named = {3, 0, 0, 0, 'a', 'b', 'c'};
  EXPECT_THROW(DataConvert::ByteToStruct<Build>(Body(build).first(12)), BadMessage);
  EXPECT_THROW(DataConvert::ByteToStruct<Named>(Body(named).first(6)), BadMessage);
  EXPECT_THROW(DataConvert::ByteToStruct<Named>(Bytes{0xFF, 0xFF, 0xFF, 0xFF}), BadMessage);
  EXPECT_THROW(DataConvert::ByteToStruct<Named>(Bytes{0xFF, 0xFF, 0xFF, 0x7F}), BadMessage);
  // 0x20000001 elements of 8 bytes take only 8 bytes if their size wraps around in 32 bits.
  EXPECT_THROW(
      DataConvert::ByteToStruct<Fuse>(Bytes{6, 1, 0, 0, 0x20, 1, 2, 3, 4, 5, 6, 7, 8, 9, 9}),
      BadMessage);
}

TEST(Codec, ReadsRowsBackToBack) {
  const Bytes bytes = {2, 0, 0, 0, 'a', 'b', 0, 0, 0, 0};
  const auto rows = DataConvert::ByteToStructArray<Named>(bytes, 2);
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_THAT(rows[0].szName2, ElementsAre('a', 'b'));
  EXPECT_THAT(rows[1].szName2, ElementsAre());
  EXPECT_THAT(DataConvert::StructArrayToByte(rows), ElementsAreArray(bytes));
  EXPECT_THROW(DataConvert::ByteToStructArray<Named>(bytes, 3), BadMessage);

  EXPECT_EQ(DataConvert::ByteToStructArrayByOffset<Named>(bytes, 1, 6).size(), 1u);
  EXPECT_TRUE(DataConvert::ByteToStructArrayByOffset<Named>(bytes, 0, 10).empty());
  for (const auto& [num, offset] : {std::pair{1, 10}, {0, 11}, {0, -1}, {-1, 0}}) {
    EXPECT_THROW(DataConvert::ByteToStructArrayByOffset<Named>(bytes, num, offset), BadMessage);
  }
}

TEST(Codec, ReadsAReplyWithItsRows) {
  Bytes bytes = {0, 0, 0, 0, 2, 0, 0, 0, 5, 0, 0, 0, 1, 6, 0, 0, 0, 2, 99};
  const auto [head, rows] = DataConvert::DecodeRows<ListHead, Row>(bytes);
  EXPECT_EQ(head.nNum2, 2u);
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[1].nID1, 6u);
  EXPECT_EQ(rows[1].nLevel2, 2);

  for (const uint8_t top : {0x00, 0x7F, 0xFF}) {  // makes the count 3, huge, or negative
    bytes[4] = 3;
    bytes[7] = top;
    bytes[0] = 0;
    EXPECT_THROW((DataConvert::DecodeRows<ListHead, Row>(bytes)), BadMessage);
    EXPECT_EQ((DataConvert::DecodeWholeRows<ListHead, Row>(bytes).rows.size()), 2u);
    bytes[0] = 1;  // a refusal is valid whatever its count
    EXPECT_THAT((DataConvert::DecodeRows<ListHead, Row>(bytes).rows), IsEmpty());
    EXPECT_THAT((DataConvert::DecodeWholeRows<ListHead, Row>(bytes).rows), IsEmpty());
  }
}

TEST(Codec, ReadsSeveralListsOneAfterTheOther) {
  const Bytes bytes = {1, 0, 0, 0, 2, 0, 0, 0, 5, 0, 0, 0, 1, 6, 0, 0, 0, 2, 7, 0, 0, 0, 3};
  Body rest = bytes;
  const auto head = DataConvert::Take<TwoLists>(rest);
  EXPECT_EQ(DataConvert::TakeRows<Row>(rest, head.nTrainingNum1).size(), 1u);
  EXPECT_EQ(DataConvert::TakeRows<Row>(rest, head.nWaitNum2).back().nID1, 7u);
  EXPECT_TRUE(rest.empty());
}

}  // namespace
