// Scouting, which costs gold and takes no time.
#include "config/labels.h"
#include "config/tips.h"
#include "march/march_manager.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/windows/notices.h"
#include "world/windows/detect_result_win.h"

// Returns the reply's code.
template <class Report>
static int32_t ShowReport(void (DetectResultWin::*fill)(const Report&,
                                                        const std::vector<ArmyDeploy>&),
                          Body buff) {
  const auto [report, defenders] = DataConvert::DecodeRows<Report, ArmyDeploy>(buff);
  if (report.nRst1 != 0) return report.nRst1;
  PlayerInfoManager::instance().SubRes(RESOURCE_TYPE::GOLD, report.nGoldCost2);
  (OpenWindow<DetectResultWin>().*fill)(report, defenders);
  return 0;
}

void MarchManager::DetectPlayer(uint32_t posx, uint32_t posy) {
  Request(CTS_GAMECMD_SCOUT_PLAYER_T{.nPosX3 = posx, .nPosY4 = posy});
}

void MarchManager::DetectPlayerRst(Body buff) {
  using Report = STC_GAMECMD_SCOUT_PLAYER_T;
  ShowTip(ShowReport(&DetectResultWin::InitialPlayerData, buff),
          {{Report::GOLD_NOT_ENOUGH, MB_TEXT::GOLD_NOT_ENOUGH},
           {Report::OBJ_CANNOT_SCOUT, MB_TEXT::CAN_NOT_DETECT}});
}

void MarchManager::DetectWorldRes(uint32_t posx, uint32_t posy) {
  Request(CTS_GAMECMD_SCOUT_WORLDRES_T{.nPosX3 = posx, .nPosY4 = posy});
}

void MarchManager::DetectWorldResRst(Body buff) {
  ShowReport(&DetectResultWin::InitialResData, buff);
}

void MarchManager::DetectCrystalMine(uint32_t posx, uint32_t posy) {
  Request(CTS_GAMECMD_SCOUT_DIAMOND_ORE_T{.nPosX3 = posx, .nPosY4 = posy});
}

void MarchManager::DetectCrystalMineRst(Body buff) {
  ShowReport(&DetectResultWin::InitialCrystalData, buff);
}
