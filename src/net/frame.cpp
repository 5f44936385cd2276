#include "net/frame.h"

#include "net/codec.h"
#include "net/scrambler.h"

namespace {

constexpr std::array<uint32_t, 256> crc_32_tab = [] {
  std::array<uint32_t, 256> table{};
  for (uint32_t i = 0; i < 256; ++i) {
    uint32_t entry = i;
    for (int bit = 0; bit < 8; ++bit) entry = entry >> 1 ^ (entry & 1 ? 0xEDB88320 : 0);
    table[i] = entry;
  }
  return table;
}();

}  // namespace

uint32_t DataConvert::CRC32(Body s) {
  uint32_t crc = 0xFFFFFFFF;
  for (const uint8_t byte : s) crc = crc_32_tab[(crc ^ byte) & 0xFF] ^ crc >> 8;
  return ~crc;
}

uint8_t DataConvert::CRC8(Body buff) {
  const uint32_t crc = CRC32(buff);
  return static_cast<uint8_t>(crc ^ crc >> 8 ^ crc >> 16 ^ crc >> 24);
}

Bytes DataConvert::PackageData(Body data, int32_t CntrID, uint8_t BaseCmd, CMN_MSG_SUBCMD_T SubCmd,
                               std::span<uint8_t> sendkey) {
  const bool scrambled = BaseCmd == MSG_DATA;
  const size_t body = data.size() + (scrambled ? 2 : 0);
  Bytes frame = StructToByte(CMN_MSG_HEAD_T{static_cast<int32_t>(body + 1), CntrID});
  frame.reserve(frame.size() + 1 + body);
  frame.push_back(BaseCmd);
  if (scrambled) {
    frame.push_back(0);
    frame.push_back(SubCmd.SubCmd1);
  }
  frame.insert(frame.end(), data.begin(), data.end());
  if (scrambled) {
    const auto payload = std::span(frame).subspan(10);
    frame[9] = CRC8(payload);
    CSM::encode2(payload, sendkey);
  }
  return frame;
}
