// The local server reads the same header as the client, so no game played against it would show a
// field out of place. These are the bytes that real servers send and expect.
#include <gtest/gtest.h>

#include <boost/algorithm/hex.hpp>

#include "net/codec.h"
#include "protocol/city.h"

namespace {

template <class Record>
std::string Hex(const Record& record) {
  std::string text;
  boost::algorithm::hex_lower(DataConvert::StructToByte(record), std::back_inserter(text));
  return text;
}

void ExpectSame(const std::vector<std::pair<std::string, std::string>>& cases) {
  for (auto [ours, wire] : cases) {
    std::erase(wire, ' ');
    EXPECT_EQ(ours, wire);
  }
}

// Each field holds its own position in the record.
TEST(CityWire, Requests) {
  ExpectSame({
      {Hex(CTS_GAMECMD_GET_SERVER_TIME_T{}), "06 f9030000"},
      {Hex(CTS_GAMECMD_GET_BUILDING_LIST_T{}), "06 d3070000"},
      {Hex(CTS_GAMECMD_GET_BUILDING_TE_LIST_T{}), "06 d4070000"},
      {Hex(CTS_GAMECMD_BUY_BUILD_QUEUE_T{}), "06 da070000"},
      {Hex(CTS_GAMECMD_BUILD_BUILDING_T{.nExcelID3 = 3, .nAutoID4 = 4}),
       "06 d2070000 03000000 04000000"},
      {Hex(CTS_GAMECMD_DIRECT_BUILD_BUILDING_T{.nExcelID3 = 3, .nAutoID4 = 4}),
       "06 d7070000 03000000 04000000"},
      {Hex(CTS_GAMECMD_DESTROY_BUILDING_T{.nAutoID3 = 3}), "06 d8070000 03000000"},
      {Hex(CTS_GAMECMD_CANCEL_BUILD_BUILDING_T{.nEventID3 = 3}), "06 d9070000 0300000000000000"},
      {Hex(CTS_GAMECMD_TRANSFER_RESOURCE_BUILDING_T{.nAutoID3 = 3, .nDstExcelID4 = 4}),
       "06 db070000 03000000 04000000"},
      {Hex(CTS_GAMECMD_ACCELERATE_T{.nEventID3 = 3, .nType4 = 4}),
       "06 f1030000 0300000000000000 04000000"},
      {Hex(CTS_GAMECMD_USE_ITEM_ACCELERATE_T{
           .nExcelID3 = 3, .nNum4 = 4, .nEventID5 = 5, .nTEType6 = 6, .bBuyFirst7 = 7}),
       "06 ee130000 03000000 04000000 0500000000000000 06000000 07"},
  });
}

TEST(CityWire, Replies) {
  ExpectSame({
      {Hex(BuildingUnit{.nAutoID1 = 1, .nExcelID2 = 2, .nLevel3 = 3}),
       "01000000 02000000 03000000"},
      {Hex(BuildingTEUnit{.nEventID1 = 1,
                          .nLeftTime2 = 2,
                          .nTotalTime3 = 3,
                          .nAutoID4 = 4,
                          .nExcelID5 = 5,
                          .nLevel6 = 6,
                          .nType7 = 7}),
       "0100000000000000 02000000 03000000 04000000 05000000 06000000 07000000"},
      {Hex(STC_GAMECMD_BUILD_BUILDING_T{.nRst1 = 1,
                                        .nEventID2 = 2,
                                        .nUseTime3 = 3,
                                        .nExcelID4 = 4,
                                        .nAutoID5 = 5,
                                        .nLevel6 = 6,
                                        .nType7 = 7,
                                        .nIron8 = 8,
                                        .nOil9 = 9,
                                        .nSilicon10 = 10}),
       "01000000 0200000000000000 03000000 04000000 05000000 06000000 07000000 08000000 09000000 "
       "0a000000"},
      {Hex(STC_GAMECMD_BUILDING_TE_T{
           .nEventID1 = 1, .nAutoID2 = 2, .nExcelID3 = 3, .nLevel4 = 4, .nType5 = 5}),
       "0100000000000000 02000000 03000000 04000000 05000000"},
      {Hex(STC_GAMECMD_DIRECT_BUILD_BUILDING_T{
           .nRst1 = 1, .nExcelID2 = 2, .nAutoID3 = 3, .nDiamond4 = 4, .nType5 = 5}),
       "01000000 02000000 03000000 04000000 05000000"},
      {Hex(STC_GAMECMD_DESTROY_BUILDING_T{.nRst1 = 1, .nExcelID2 = 2, .nAutoID3 = 3}),
       "01000000 02000000 03000000"},
      {Hex(STC_GAMECMD_CANCEL_BUILD_BUILDING_T{
           .nRst1 = 1, .nEventID2 = 2, .nExcelID3 = 3, .nAutoID4 = 4}),
       "01000000 0200000000000000 03000000 04000000"},
      {Hex(STC_GAMECMD_BUY_BUILD_QUEUE_T{.nRst1 = 1, .nBuildQueue2 = 2, .nDiamond3 = 3}),
       "01000000 02000000 03000000"},
      {Hex(STC_GAMECMD_TRANSFER_RESOURCE_BUILDING_T{
           .nRst1 = 1, .nAutoID2 = 2, .nDstExcelID3 = 3, .nDiamond4 = 4}),
       "01000000 02000000 03000000 04000000"},
      {Hex(STC_GAMECMD_GET_SERVER_TIME_T{.nTime1 = 1, .nTimeIntervalLocalToGMT2 = 2}),
       "01000000 02000000"},
      {Hex(STC_GAMECMD_ACCELERATE_T{.nRst1 = 1, .nEventID2 = 2, .nType3 = 3, .nDiamond4 = 4}),
       "01000000 0200000000000000 03000000 04000000"},
      {Hex(STC_GAMECMD_USE_ITEM_ACCELERATE_T{.nRst1 = 1,
                                             .nExcelID2 = 2,
                                             .nNum3 = 3,
                                             .nEventID4 = 4,
                                             .nTEType5 = 5,
                                             .nTime6 = 6,
                                             .bBuyFirst7 = 7,
                                             .nDiamond8 = 8}),
       "01000000 02000000 03000000 0400000000000000 05000000 06000000 07 08000000"},
  });
}

}  // namespace
