// What the client knows of its own player. Every feature reads it. Code that changes it without
// PlayerInfoManager must call RefreshPlayerDataUI afterwards.
#pragma once
#include <cstdint>
#include <string>

#include "shell/login_state.h"

struct CMN_PLAYER_CARD_INFO {
  std::string AccountName{};
  std::string AccountPass{};  // the credential as the login sends it: as good as the password
  uint64_t AccountID = 0;
  std::string CharName{};
  uint32_t Com = 0, ComAdd = 0;
  float Atk = 0, AtkAdd = 0;
  float Def = 0, DefAdd = 0;
  float Crit = 0, CritAdd = 0;
  float Resist = 0, ResistAdd = 0;
  float Avoid = 0, AvoidAdd = 0;
  float Accurate = 0, AccurateAdd = 0;
  uint64_t AllianceID = 0;  // 0: in no guild
  std::string AllianceName{};
  uint32_t nHeadID = 0;
  uint32_t Level = 0;  // 0: not known yet
  uint32_t LevelRank = 0;
  uint32_t Vip = 0;
  uint32_t VipPoint = 0;
  uint32_t ContinuesLoginDay = 0;
  uint32_t Exp = 0;  // within the level
  uint32_t Energy = 0;
  int64_t EnergyEndTime = 0;  // when the next point comes, Unix time
  uint32_t Diamond = 0;
  uint32_t Medal = 0;
  uint32_t Gold = 0;
  uint32_t Iron = 0;
  uint32_t Oil = 0;
  uint32_t Silicon = 0;
  uint32_t PosX = 0, PosY = 0;  // of the city, in map tiles
  uint32_t FreeDrawLotteryNum = 0;
  std::string Signature{};
  int64_t ProtectEndTime = 0;
  uint32_t AddBuildNum = 0;    // build queues bought
  uint32_t TotalBuildNum = 0;  // build queues in all
  int32_t NotificationID = 0;  // the newest announcement that was read
  uint32_t TotalDiamond = 0;   // diamonds ever bought
  uint32_t VictorPath = 0, WorldConquest = 0;
  uint8_t BindMail = 0;
  uint8_t ShowVip = 0;
  int32_t NewbieGuideStep = 0;
  uint32_t FriendBuyTimes = 0;
  uint32_t UIGuideID = 0;  // 0 while guide quests are left
};

namespace CommonData {
inline auto& player_online_info = PerLogin<CMN_PLAYER_CARD_INFO>();
}  // namespace CommonData
