#include "config/load/loader.h"

std::vector<Loader> StoreLoaders() {
  return std::vector<Loader>{
      Map("recharge_diamond", &Tables::RechargeDiamond_Map, &RechargeDiamond::Money,
          {{0, &RechargeDiamond::Money},
           {1, &RechargeDiamond::DiamondNum},
           {2, &RechargeDiamond::GiftDiamondNum},
           {3, &RechargeDiamond::VIPPoint},
           {4, &RechargeDiamond::Hot},
           {5, &RechargeDiamond::HighValue},
           {6, &RechargeDiamond::Bonus},
           {7, &RechargeDiamond::AllianceGift},
           {8, &RechargeDiamond::GiftPic}}),
      Map("free_gem", &Tables::FreeGemInfo_Map, &FreeGemInfo::ID,
          {{0, &FreeGemInfo::ID},
           {1, &FreeGemInfo::ExcelID},
           {2, &FreeGemInfo::RewardDesc},
           {3, &FreeGemInfo::IconName}}),
      Single("first_recharge_award", &Tables::FirstBuyReward_Info,
             {{1, &FirstBuyReward::Gems}, {2, &FirstBuyReward::ItemStr}}),
      Map("total_recharge_award", &Tables::TotalBuyReward_Map, &TotalBuyReward::TotalGems,
          {{0, &TotalBuyReward::TotalGems},
           {1, &TotalBuyReward::RewardGems},
           {2, &TotalBuyReward::ItemStr}}),
      Map("lottery_cfg", &Tables::LotteryInfo_Map, &LotteryMBInfo::LotteryType,
          {{0, &LotteryMBInfo::LotteryType},
           {1, &LotteryMBInfo::LotteryName},
           {2, &LotteryMBInfo::DiamondPrice},
           {3,
            [](LotteryMBInfo& row, std::string_view cell) {
              const auto pieces = SplitCell(cell);
              if (pieces.size() == 2) ReadCell(pieces[1], kRequired, row.DrawPointNum);
            }},
           {4, &LotteryMBInfo::DevelopPoint}}),
  };
}

const LotteryMBInfo& PelmCmn::GetLotteryInfo(uint32_t lottery_type, const Tables& tables) {
  return Find(tables.LotteryInfo_Map, lottery_type);
}
