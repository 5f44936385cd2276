#include "store/free_gem_manager.h"

#include "city/building_manager.h"
#include "config/switches.h"
#include "config/tips.h"
#include "engine/platform/platform.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/windows/notices.h"

bool FreeGemManager::IsOffered(uint32_t source) const {
  using namespace FreeGemType;
  const bool iphone = engine::RunsOn() == engine::Device::kIphone;
  const bool android = engine::RunsOn() == engine::Device::kAndroid;
  if ((iphone || android) && (source == TAPJOY_WEB || source == FBLOGIN)) return false;
  if (iphone && (source == FBSHARE || source == TAPJOY)) return false;
  if (android && source == RATE && !can_rate) return false;

  if (const auto known = FreeGemStatusMap.find(source); known != FreeGemStatusMap.end())
    return known->second.bOnOff2 == 1 && known->second.CanFetch4 == 1;
  const auto on = [](uint32_t service) { return PelmCmn::GetCmnDefNum(service) == 1; };
  if (source == TAPJOY || source == TAPJOY_WEB) return on(CMN_DEF::OPEN_TAPJOY);
  return source == ADCOLONY && (on(CMN_DEF::OPEN_ADCOLONY) || on(CMN_DEF::OPEN_FLURRY));
}

void FreeGemManager::ReqFreeGemData() { Ask(CTS_GAMECMD_GET_FREE_DIAMOND_STATUS_T{}); }

void FreeGemManager::ReqFreeGemDataRst(Body body) {
  const auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_FREE_DIAMOND_STATUS_T, FreeDiamondStatus>(body);
  if (reply.nRst1 != 0) return;
  FreeGemStatusMap.clear();
  for (const FreeDiamondStatus& row : rows) FreeGemStatusMap[row.nExcelID1] = row;
  if (engine::RunsOn() == engine::Device::kIphone)
    BuildingManager::instance().FreeGemBtn->Show(IsOffered(FreeGemType::RATE));
}

void FreeGemManager::ReqClaimFreeGem(uint32_t excel_id) {
  Request(CTS_GAMECMD_FETCH_FREE_DIAMOND_T{.nExcelID3 = excel_id});
}

void FreeGemManager::ReqClaimFreeGemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_FETCH_FREE_DIAMOND_T>(body);
  if (reply.nRst1 != 0) return;
  PlayerInfoManager::instance().AddDiamonds(reply.nDiamond3);
  if (const auto known = FreeGemStatusMap.find(reply.nExcelID2); known != FreeGemStatusMap.end())
    known->second.CanFetch4 = 0;
  PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::GOT_GEM_REARD, reply.nDiamond3));
}
