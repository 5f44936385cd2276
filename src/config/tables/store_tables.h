#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

struct RechargeDiamond {
  float Money{};
  uint32_t DiamondNum{}, GiftDiamondNum{}, VIPPoint{};
  uint8_t Hot{}, HighValue{};
  std::string Bonus{};
  uint8_t AllianceGift{};
  std::string GiftPic{};
};

struct FreeGemInfo {
  uint32_t ID{}, ExcelID{};
  std::string RewardDesc{}, IconName{};
};

struct FirstBuyReward {
  int32_t Gems{};
  std::string ItemStr{};
};

struct TotalBuyReward {
  int32_t TotalGems{}, RewardGems{};
  std::string ItemStr{};
};

struct LotteryMBInfo {
  uint32_t LotteryType{};
  std::string LotteryName{};
  uint32_t DiamondPrice{}, DrawPointNum{}, DevelopPoint{};
};

namespace PelmCmn {

const LotteryMBInfo& GetLotteryInfo(uint32_t lottery_type, const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
