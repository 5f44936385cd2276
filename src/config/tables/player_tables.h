#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

struct CharTemplate {
  uint32_t BaseCom{}, GrowCom{}, BuildQueue{};
};

// The experience needed to reach the level.
struct CharLevelExp {
  uint32_t Level{};
  int32_t Exp{};
};

struct VipRightInfo {
  int32_t VipLevel{}, TotalVipCount{}, FriendTop{}, MailBoxCap{}, SendMailTop{}, MarchNum{},
      ResetDailyQuestNum{}, ResetVPNum{}, ResetWCNum{}, RsearchWaitNum{}, TrainSoldierWaitNum{},
      MakeItemWaitNum{}, BuyBuildQueue{};
};

struct FriendQuotaInfo {
  uint32_t FriendBasicNum{}, Price{}, Num{};
};

struct ChangeNameInfo {
  int32_t Type{}, FreeNum{}, Price{};
};

namespace PelmCmn {

const VipRightInfo& GetVipInfo(int32_t vip_level, const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
