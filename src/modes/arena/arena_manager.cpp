#include "modes/arena/arena_manager.h"

#include "city/speed_up/accelerate_win.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "modes/arena/arena_win.h"
#include "modes/arena/challenge_log_win.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "protocol/enums.h"
#include "replay/battle_manager.h"
#include "shell/parts/running.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

// ---- standing and ladder

void ArenaManager::GetChallengeData() { Ask(CTS_GAMECMD_GET_ARENA_INFO_T{}); }

void ArenaManager::GetChallengeDataRst(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_ARENA_INFO_T, ArenaUnit>(body);
  if (reply.nRst1 == reply.RST_OK) {
    arena_list = std::move(rows);
    upload_troops = true;
    my_rank = reply.nRank2;
    left_challenge_times = reply.nLeftFightTimes4;
    buy_challenge_times = reply.nBuyFightTimes5;
    SetCooldown(reply.nFightLeftTime6);
    challenge_cd = reply.nFightCD7;
    event_open = reply.EventOpen8;
    challenge_multiple = reply.Multiple9;
  } else if (reply.nRst1 == reply.NOT_UPLOAD) {
    upload_troops = false;
    told_no_defence_ = true;
  }
}

std::string ArenaManager::PointsText(uint32_t rank, const std::string& closed) const {
  if (event_open != 1) return closed;
  return PelmCmn::FormatTip(MB_TEXT::EVENT_ARENA_SCORE,
                            uint64_t{PelmCmn::GetArenaEventScore(rank)} * challenge_multiple);
}

void ArenaManager::GetRankData(uint32_t page_num, uint32_t page_size) {
  Ask(CTS_GAMECMD_GET_ARENA_LIST_T{.nPage3 = rank_page.Ask(page_num), .nPageSize4 = page_size});
}

void ArenaManager::GetRankDataRst(Body body) {
  auto [reply, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_ARENA_LIST_T, ArenaUnit>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  rank_list = std::move(rows);
  total_rank_num = reply.TotalNum2;
  rank_page.Confirm(total_rank_num);
}

// ---- the defence

void ArenaManager::GetMirrorData() { Ask(CTS_GAMECMD_GET_ARENA_ARMY_DEPLOY_T{}); }

void ArenaManager::GetMirrorDataRst(Body body) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_ARENA_ARMY_DEPLOY_T, ArmyDeploy>(body);
  if (reply.nRst1 == reply.RST_OK) {
    mirror_list = std::move(rows);
    upload_troops = true;
  } else if (reply.nRst1 == reply.NOT_UPLOAD) {
    mirror_list.clear();
  }
}

void ArenaManager::UploadMirrorData(const std::vector<ArmyDeploy>& army_array) {
  CTS_GAMECMD_UPLOAD_ARENA_T request;
  DataConvert::SetArray(request.nSize3, request.nArmyData4,
                        DataConvert::StructArrayToByte(army_array));
  Request(request);
}

void ArenaManager::UploadMirrorDataRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_UPLOAD_ARENA_T>(body);
  if (reply.nRst1 == reply.RST_OK) {
    ArenaWin::is_mirror = true;
    upload_troops = true;
    GetMirrorData();
    PromptWithTip(MB_TEXT::UPLOAD_TROOP_OK);
  } else if (reply.nRst1 == reply.RST_ERR_POSITION) {
    PelmCmn::ShowPromptWindow(false, PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NO_ARMY_SELECT));
  }
}

// ---- fights

void ArenaManager::ChallengeTarget(uint64_t account_id) {
  Send(CTS_GAMECMD_START_COMBAT_ARENA_T{.nObjID3 = account_id});
  LoadingManager::instance().AwaitResult();  // the result comes after the reply
}

void ArenaManager::ChallengeTargetRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_START_COMBAT_ARENA_T>(body);
  reply.nRst1 == reply.RST_OK ? GetChallengeData() : LoadingManager::instance().HideLoading();
}

void ArenaManager::ComplexCombatLogRst(Body body) {
  LoadingManager::instance().HideLoading();  // first, in case the result is truncated
  const auto result = DataConvert::ByteToStruct<STC_GAMECMD_COMBAT_RESULT_ARENA_T>(body);
  BattleManager::LaunchArenaBattleWin(CombatDataConvert(result.Data2));
}

void ArenaManager::GetChallengeLog() { Ask(CTS_GAMECMD_GET_ARENA_COMBAT_LOG_ALL_T{}); }

void ArenaManager::GetChallengeLogRst(Body body) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_ARENA_COMBAT_LOG_ALL_T, ArenaCombatLog>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  challenge_log_list = std::move(rows);
  if (auto* window = engine::FindFirst<ChallengeLogWin>()) window->InitialData();
}

// ---- tries and the cooldown

void ArenaManager::BuyChallengeTime() { Request(CTS_GAMECMD_BUY_ARENA_FIGHT_T{}); }

void ArenaManager::BuyChallengeTimeRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_BUY_ARENA_FIGHT_T>(body);
  if (reply.nRst1 == reply.DIAMOND_NOT_ENOUGH) PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != reply.RST_OK) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond2);
  GetChallengeData();
}

void ArenaManager::SetCooldown(uint32_t seconds) {
  challenge_left_time = seconds;
  challenge_cd_end = EndAfter(seconds);
}

void ArenaManager::AccCD() {
  OpenWindow<AccelerateWin>().InitialData(challenge_cd_end, challenge_cd,
                                          CommonData::player_online_info.AccountID, te_type_arena);
}

void ArenaManager::InstanceAcc() { SetCooldown(0); }

void ArenaManager::AccCDRst(uint32_t sub_time) {
  const int64_t left = challenge_cd_end - engine::UnixNow() - sub_time;
  SetCooldown(static_cast<uint32_t>(std::clamp<int64_t>(left, 0, UINT32_MAX)));
}
