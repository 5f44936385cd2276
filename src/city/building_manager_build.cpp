// Building, upgrading and undoing either: requests, replies, and the server's message that a
// building is finished.
#include "city/building_cost.h"
#include "city/building_manager.h"
#include "city/windows/change_res_building_win.h"
#include "city/windows/lack_build_queue_win.h"
#include "city/windows/res_building_info_win.h"
#include "config/find.h"
#include "config/labels.h"
#include "config/tables/city_tables.h"
#include "config/tips.h"
#include "net/codec.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"

using CommonData::player_online_info;

// ---- build and upgrade

void BuildingManager::ReqBuild(uint32_t building_type, uint32_t auto_id) {
  Request(CTS_GAMECMD_BUILD_BUILDING_T{.nExcelID3 = building_type, .nAutoID4 = auto_id});
}

void BuildingManager::ReqBuidRst(Body body) {
  using Reply = STC_GAMECMD_BUILD_BUILDING_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_BUILD_QUEUE_FULL) {
    OpenWindow<LackBuildQueueWin>().InitialData(reply.nExcelID4, reply.nLevel6, reply.nAutoID5);
  }
  ShowTip(reply.nRst1, {{Reply::RST_RES_NOT_ENOUGH, MB_TEXT::RES_NOT_ENOUGH},
                        {Reply::RST_BUILDING_LEVEL_ERR, MB_TEXT::BUILDING_TOP_LEVEL},
                        {Reply::RST_BUILDING_LEVEL_MAX, MB_TEXT::BUILDING_TOP_LEVEL}});
  if (reply.nRst1 != 0) return;

  RefreshResource(reply.nIron8, reply.nOil9, reply.nSilicon10);
  if (auto* building = FindBuilding(reply.nExcelID4, reply.nAutoID5)) {
    building->BuildBeginCountdown(reply);
  }
  StoreEvent({.nEventID1 = reply.nEventID2,
              .nLeftTime2 = reply.nUseTime3,
              .nTotalTime3 = reply.nUseTime3,
              .nAutoID4 = reply.nAutoID5,
              .nExcelID5 = reply.nExcelID4,
              .nLevel6 = reply.nLevel6,
              .nType7 = reply.nType7});
  ShowBuildingQueue();
}

void BuildingManager::RefreshResource(uint32_t iron, uint32_t oil, uint32_t silicon) {
  auto& player = PlayerInfoManager::instance();
  player.SubRes(RESOURCE_TYPE::IRON, iron);
  player.SubRes(RESOURCE_TYPE::OIL, oil);
  player.SubRes(RESOURCE_TYPE::SILICON, silicon);
}

void BuildingManager::ProcessBuidFinish(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_BUILDING_TE_T>(body);
  BuildingTeMap.erase(push.nEventID1);
  ShowBuildingQueue();
  FinishBuilding(push.nExcelID3, push.nAutoID2, push.nType5);
}

void BuildingManager::FinishBuilding(uint32_t building_type, uint32_t auto_id, uint32_t kind) {
  if (auto* building = FindBuilding(building_type, auto_id)) building->BuildFinish(building_type);
  if (building_type == BuildingSort::CASTLE) {
    InitialResTile(CastleLevel);
    BarrackObj2->RefreshBarrack2();
  }

  const std::string& name =
      PelmCmn::GetBuildingDescFromMb(static_cast<int32_t>(building_type)).Name;
  if (kind == BuildState::CONSTRUCTION) {
    PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::BUILD_BUILDING_OK, name));
  } else if (kind == BuildState::UPGRADE) {
    PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::UPGRAGE_BUILDING_OK, name));
  }
}

// ---- at once, for diamonds

void BuildingManager::ReqInstantBuild(uint32_t building_type, uint32_t auto_id) {
  const auto build = [=] { instance().SureInstantBuild(building_type, auto_id); };
  // The guide has just told the player to do this, so there is no need to ask.
  constexpr int32_t kUpgradeCastleStep = 3, kCastleQuest = 4;
  if (player_online_info.NewbieGuideStep == kUpgradeCastleStep &&
      !NewbieQuestManager::CheckFinishQuest(kCastleQuest)) {
    return build();
  }
  const PlotBuilding* plot = FindBuilding(building_type, auto_id);
  const bool stands = plot && plot->state.BuildState != BuildState::EMPTY;
  const uint32_t price = NextLevel(building_type, stands ? plot->state.Level : 0).DiamondPrice;
  PopConfirmWin::instance().AskToPay(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_INSTANT_BUILD),
                                     price, build);
}

void BuildingManager::SureInstantBuild(uint32_t building_type, uint32_t auto_id) {
  Request(CTS_GAMECMD_DIRECT_BUILD_BUILDING_T{.nExcelID3 = building_type, .nAutoID4 = auto_id});
}

void BuildingManager::ReqInstantBuildRst(Body body) {
  using Reply = STC_GAMECMD_DIRECT_BUILD_BUILDING_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_DIAMOND_NOT_ENOUGH) PelmCmn::ShowRechargePromptWindow();
  ShowTip(reply.nRst1, {{Reply::RST_BUILDING_LEVEL_ERR, MB_TEXT::BUILDING_TOP_LEVEL},
                        {Reply::RST_BUILDING_LEVEL_MAX, MB_TEXT::BUILDING_TOP_LEVEL}});
  if (reply.nRst1 != 0) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond4);
  FinishBuilding(reply.nExcelID2, reply.nAutoID3, reply.nType5);
}

// ---- cancel, tear down, convert

void BuildingManager::CancelBuild(uint64_t event_id) {
  Request(CTS_GAMECMD_CANCEL_BUILD_BUILDING_T{.nEventID3 = event_id});
}

void BuildingManager::CancelBuildRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CANCEL_BUILD_BUILDING_T>(body);
  if (reply.nRst1 != 0) return;
  if (auto* building = FindBuilding(reply.nExcelID3, reply.nAutoID4)) {
    building->CancelBuildRst(reply.nExcelID3);
  }
  BuildingTeMap.erase(reply.nEventID2);
  ShowBuildingQueue();
}

void BuildingManager::DestroyBuilding(uint32_t auto_id) {
  Request(CTS_GAMECMD_DESTROY_BUILDING_T{.nAutoID3 = auto_id});
}

void BuildingManager::DestroyBuildingRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_DESTROY_BUILDING_T>(body);
  if (reply.nRst1 != 0 || !IsField(reply.nExcelID2)) return;
  if (const auto field = Find(Res_Map, reply.nAutoID3)) field->DestroyBuildingRst(reply.nExcelID2);
}

void BuildingManager::ChangeResBuildingType(uint32_t auto_id, uint32_t to_res_type) {
  Request(
      CTS_GAMECMD_TRANSFER_RESOURCE_BUILDING_T{.nAutoID3 = auto_id, .nDstExcelID4 = to_res_type});
}

void BuildingManager::ChangeResBuildingTypeRst(Body body) {
  using Reply = STC_GAMECMD_TRANSFER_RESOURCE_BUILDING_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::DIAMOND_NOT_ENOUGH) PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != 0) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond4);
  if (const auto field = Find(Res_Map, reply.nAutoID2)) field->ChangeResType(reply.nDstExcelID3);
  // Work under way takes the new type too; otherwise a speed-up would bring the old one back.
  for (auto& [id, event] : BuildingTeMap) {
    if (event.nAutoID4 == reply.nAutoID2) event.nExcelID5 = reply.nDstExcelID3;
  }
  Dismiss<ResBuildingInfoWin, ChangeResBuildingWin>();
  PromptWithTip(MB_TEXT::CHANGE_RES_TYPE_OK);
}
