// Starting a march, and the server's answer. The kinds of march differ in their request and in what
// the player is told if it is refused.
#include "army/soldier_manager.h"
#include "config/tips.h"
#include "engine/platform/trace.h"
#include "march/deploy/soldier_deploy_win.h"
#include "march/march_manager.h"
#include "march/siege/pop_siege_warn_win.h"
#include "modes/dragon_summon/dragon_info_summon_win.h"
#include "modes/dragon_tamer/dragon_info_win.h"
#include "net/codec.h"
#include "net/request.h"
#include "protocol/assist.h"
#include "protocol/attacks.h"
#include "protocol/siege.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"
#include "world/tile_cache.h"

namespace {

// `target`: the request's fields between its command and its army.
template <class Record, class... Target>
void RequestMarch(uint32_t x, uint32_t y, const std::vector<ArmyDeploy>& army, Target... target) {
  MarchManager& marches = MarchManager::instance();
  marches.now_march_soldier = army;
  const Bytes rows = DataConvert::StructArrayToByte(army);
  Send(Record{6, Record{}.nGameCmd2, target..., static_cast<int32_t>(rows.size()), rows});
  LoadingManager::instance().AwaitResult();
  marches.now_posx = x;
  marches.now_posy = y;
}

struct StartRefusal {
  int32_t code;
  void (*say)(const std::string& text);
  int32_t tip;
};

void ReloadMap() { TiledStorgeCacheData::instance().GPSRefreshAllUnit(); }
void ReloadAndWarn(const std::string& text) {
  ReloadMap();
  PelmCmn::ShowWarnWindow(text);
}

template <class Reply>
constexpr StartRefusal kQueueFull{Reply::RST_MARCH_QUEUE_FULL, PelmCmn::ShowLackVipWin,
                                  MB_TEXT::MARCH_QUEUE_FULL};
template <class Reply>
constexpr StartRefusal kUnderSiege{Reply::RST_CITY_OCCUPIED, PopSiegeWarnWin::OpenWindow,
                                   MB_TEXT::NOT_MARCH_UNDER_SIEGE};
template <class Reply>
constexpr StartRefusal kNodeBesieged{Reply::RST_NODE_BESIEGED, PopSiegeWarnWin::OpenWindow,
                                     MB_TEXT::CANNOT_ATK_STATION_NODE};

// `otherwise` is called for a refusal that isn't listed. Usually the map is then out of date.
template <class Reply>
void HandleStartReply(Body body, std::initializer_list<StartRefusal> refusals,
                      void (*otherwise)() = ReloadMap) {
  const int32_t code = DataConvert::ByteToStruct<Reply>(body).nRst1;
  engine::Trace("march: " + std::to_string(code));
  MarchManager& marches = MarchManager::instance();
  const std::vector<ArmyDeploy> army = std::exchange(marches.now_march_soldier, {});
  if (code == Reply::RST_OK) {
    marches.GetAtkWarSituation();
    marches.refresh_march_ui = true;
    SoldierManager::instance().SubSoldier(army);
    return PelmCmn::ShowPromptWindow(
        true, PelmCmn::FormatTip(MB_TEXT::MARCH_OK, marches.now_posx, marches.now_posy));
  }
  LoadingManager::instance().HideLoading();
  if (code == Reply::RST_COST_ENERGY_FAIL) {
    PopConfirmWin::instance().ShowPopWin(PelmCmn::FormatTip(MB_TEXT::NOT_ENOUGH_ENERGY),
                                         [] { MarchManager::instance().AddEnergyWin(); });
    return;
  }
  Dismiss<SoldierDeployWin>();
  const auto refusal = std::ranges::find(refusals, code, &StartRefusal::code);
  if (refusal == refusals.end()) {
    MarchManager::SayNoTroopsSent();
    return otherwise();
  }
  refusal->say(PelmCmn::GetWarnErrTipFromMB(refusal->tip));
}

}  // namespace

void MarchManager::SayNoTroopsSent() { PelmCmn::ShowWarnWindow("No troops were sent."); }

void MarchManager::StartPvpMarch(PVP_TYPE type, uint32_t PosX, uint32_t PosY,
                                 const Troops& army_array) {
  RequestMarch<CTS_GAMECMD_START_COMBAT_PVP_T>(PosX, PosY, army_array, PosX, PosY, type);
}

void MarchManager::StartPvpMarchRst(Body body) {
  using Reply = STC_GAMECMD_START_COMBAT_PVP_T;
  const auto warn = PelmCmn::ShowWarnWindow;
  HandleStartReply<Reply>(
      body, {kQueueFull<Reply>,
             kUnderSiege<Reply>,
             {Reply::RST_OBJ_NOT_EXIST, warn, MB_TEXT::TARGET_NOT_EXIST},
             {Reply::RST_OBJ_IN_PROTECT, ReloadAndWarn, MB_TEXT::CAN_NOT_ATTACK_PROTECT},
             {Reply::RST_CAN_NOT_ATTACK_GUILD, warn, MB_TEXT::CAN_NOT_ATTACK_ALLIANCE},
             {Reply::RST_OBJ_OCCUPIED_BY_SELF, warn, MB_TEXT::CITY_BESIEGED_BY_YOU},
             {Reply::RST_OBJ_OCCUPIED_BY_ALLY, warn, MB_TEXT::CITY_BESIEGED_BY_ALLIANCE},
             {Reply::RST_CANNOT_ATTACK_OCCUPIER, PopSiegeWarnWin::OpenWindow,
              MB_TEXT::NOT_ATTACK_BESIEGER},
             {Reply::RST_SAME_IP, warn, MB_TEXT::YOU_CANNOT_ATTACK_ALTS},
             {Reply::RST_SAME_DEVICE_ID, warn, MB_TEXT::YOU_CANNOT_ATTACK_ALTS}});
}

void MarchManager::StartResMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array) {
  RequestMarch<CTS_GAMECMD_START_COMBAT_WORLDRES_T>(PosX, PosY, army_array, PosX, PosY);
}

void MarchManager::StartResMarchRst(Body body) {
  using Reply = STC_GAMECMD_START_COMBAT_WORLDRES_T;
  HandleStartReply<Reply>(body, {kQueueFull<Reply>, kUnderSiege<Reply>, kNodeBesieged<Reply>},
                          [] {});
}

void MarchManager::StartHolyCityMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array) {
  RequestMarch<CTS_GAMECMD_START_COMBAT_CUP_WAR_T>(PosX, PosY, army_array, PosX, PosY);
}

void MarchManager::StartHolyCityMarchRst(Body body) {
  using Reply = STC_GAMECMD_START_COMBAT_CUP_WAR_T;
  HandleStartReply<Reply>(body, {kQueueFull<Reply>, kUnderSiege<Reply>});
}

void MarchManager::StartCrystalMineMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array) {
  RequestMarch<CTS_GAMECMD_START_COMBAT_DIAMOND_ORE_T>(PosX, PosY, army_array, PosX, PosY);
}

void MarchManager::StartCrystalMineMarchRst(Body body) {
  using Reply = STC_GAMECMD_START_COMBAT_DIAMOND_ORE_T;
  HandleStartReply<Reply>(body, {kQueueFull<Reply>, kUnderSiege<Reply>, kNodeBesieged<Reply>});
}

void MarchManager::StartDragonMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array) {
  RequestMarch<CTS_GAMECMD_START_COMBAT_WORLD_BOSS_T>(PosX, PosY, army_array, PosX, PosY);
}

void MarchManager::StartDragonMarchRst(Body body) {
  using Reply = STC_GAMECMD_START_COMBAT_WORLD_BOSS_T;
  HandleStartReply<Reply>(body, {kQueueFull<Reply>}, [] {
    Dismiss<DragonInfoWin>();
    ReloadMap();
  });
}

void MarchManager::StartDragonSummonMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array) {
  RequestMarch<CTS_GAMECMD_START_COMBAT_CALL_BOSS_T>(PosX, PosY, army_array, PosX, PosY);
}

void MarchManager::StartDragonSummonMarchRst(Body body) {
  using Reply = STC_GAMECMD_START_COMBAT_CALL_BOSS_T;
  HandleStartReply<Reply>(body, {kQueueFull<Reply>}, [] {
    Dismiss<DragonInfoSummonWin>();
    ReloadMap();
  });
}

void MarchManager::StartRescueMarch(uint32_t PosX, uint32_t PosY, uint64_t account_id,
                                    const Troops& army_array) {
  RequestMarch<CTS_GAMECMD_START_COMBAT_RESCUE_T>(PosX, PosY, army_array, PosX, PosY, account_id);
}

void MarchManager::StartRescueMarchRst(Body body) {
  using Reply = STC_GAMECMD_START_COMBAT_RESCUE_T;
  HandleStartReply<Reply>(body, {kQueueFull<Reply>,
                                 {Reply::RST_CITY_BESIEGE, PopSiegeWarnWin::OpenWindow,
                                  MB_TEXT::CANNOT_RESCUE_BESIEGED}});
}

void MarchManager::StartAssistMarch(uint32_t PosX, uint32_t PosY, uint64_t account_id,
                                    const Troops& army_array) {
  RequestMarch<CTS_GAMECMD_START_COMBAT_ASSIST_DEFENDER_T>(PosX, PosY, army_array, account_id);
}

void MarchManager::StartAssistMarchRst(Body body) {
  using Reply = STC_GAMECMD_START_COMBAT_ASSIST_DEFENDER_T;
  HandleStartReply<Reply>(body, {kQueueFull<Reply>,
                                 kUnderSiege<Reply>,
                                 {Reply::RST_SELF_CANNOT_ASSIST, PelmCmn::ShowWarnWindow,
                                  MB_TEXT::ASSIST_LIMIT_WITHIN_TIME},
                                 {Reply::RST_OBJ_CANNOT_ASSIST, PelmCmn::ShowWarnWindow,
                                  MB_TEXT::ASSISTED_LIMIT_WITHIN_TIME}});
}
