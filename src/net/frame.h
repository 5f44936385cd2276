#pragma once

#include "net/bytes.h"

// Every message travels as a frame: this head, a base command and its body.
inline namespace CMNCMD {

struct CMN_MSG_HEAD_T {
  int32_t nSize1 = 0;  // the bytes after the head
  int32_t CntrID2 = 0;
};

struct CMN_MSG_BASE_T {
  uint8_t Cmd1 = 0;
};

struct CMN_MSG_SUBCMD_T {
  uint8_t SubCmd1 = 0;
};

enum MSG_HEAD : uint8_t { MSG_EXCHANGE_KEY = 1, MSG_KA = 2, MSG_CLOSE = 3, MSG_DATA = 4 };

enum SUBCMD : uint8_t { CLIENT_CLS4Web_DATA = 102, CLS4Web_CLIENT_DATA = 112 };

struct CMN_MSG_EXCHANGEKEY_T {
  int32_t CryptType1 = 0;
  int32_t KATimeout2 = 0;
  int32_t Len3 = 0;
  Bytes szKey4{};
};

struct CMN_MSG_CAAFS_EXCHANGEKEY_T {
  int32_t CryptType1 = 0;
  int32_t KATimeout2 = 0;
  int32_t Len3 = 0;
  Bytes szKey4{};
  int32_t TermType5 = 1;
};

struct CMN_MSG_CLS_EXCHANGEKEY_T {
  int32_t CryptType1 = 0;
  int32_t KATimeout2 = 0;
  int32_t Len3 = 0;
  Bytes szKey4{};
  int32_t ConID5 = 0;
  int32_t Password6 = 0;
};

}  // namespace CMNCMD

namespace DataConvert {

uint32_t CRC32(Body s);
uint8_t CRC8(Body buff);

// Builds a whole frame. A data frame (MSG_DATA) carries SubCmd and `data` scrambled with sendkey,
// which advances; any other carries `data` as it is and needs neither.
Bytes PackageData(Body data, int32_t CntrID, uint8_t BaseCmd, CMN_MSG_SUBCMD_T SubCmd = {},
                  std::span<uint8_t> sendkey = {});

}  // namespace DataConvert
