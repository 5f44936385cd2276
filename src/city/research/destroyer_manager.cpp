#include "city/research/destroyer_manager.h"

#include "army/soldier_manager.h"
#include "city/building_manager.h"
#include "city/research/destroyer_win.h"
#include "config/find.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "net/codec.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

// ---- what is known

MagicUnit DestroyerManager::GetTopTech(uint32_t excel_id) const {
  return Find(DestroyerTechMap, excel_id);
}

const SpecialTechInfo& DestroyerManager::GetTopTechDetail(uint32_t excel_id) const {
  const MagicUnit unit = GetTopTech(excel_id);
  return PelmCmn::GetSpecialTechInfoFromMb(unit.nExcelID1, unit.nLevel2);
}

SpecialTechInfo DestroyerManager::NextLevel(uint32_t excel_id) const {
  const MagicUnit unit = GetTopTech(excel_id);
  SpecialTechInfo next = PelmCmn::GetSpecialTechInfoFromMb(excel_id, unit.nLevel2 + 1);
  if (next.ID == 0) next.ID = unit.nExcelID1;
  return next;
}

bool DestroyerManager::CheckTechResearching(uint32_t excel_id) const {
  return std::ranges::any_of(ResearchingSpecialTechMap, [excel_id](const auto& each) {
    return each.second.nExcelID2 == excel_id;
  });
}

bool DestroyerManager::CheckStatus(const SpecialTechInfo& info) {
  ItemsManager& bag = ItemsManager::instance();
  return info.ID != 0 && BuildingManager::CastleLevel >= info.CastleLevel && CanPayFor(info) &&
         bag.GetItem(ItemExcelID::MEDAL).nNum2 >= info.Medal &&
         bag.GetItem(ItemExcelID::BLUE_PRINT).nNum2 >= info.BluePrint;
}

void DestroyerManager::UpdateTechMap(uint32_t excel_id, uint32_t level) {
  DestroyerTechMap[excel_id] = {excel_id, level};
}

void DestroyerManager::Reached(uint32_t excel_id, uint32_t level) {
  UpdateTechMap(excel_id, level);
  const std::string& name = PelmCmn::GetSpecialTechDescFromMb(excel_id).Name;
  PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::TECH_RESEARCH_OK, level, name));
  SoldierManager::instance().UploadArmyShadow();
}

void DestroyerManager::Start() {
  data_num = 0;
  GetSpecialTechInfo();
  GetResearchingSpecialTech();
}

void DestroyerManager::GetSpecialTechInfo() { Send(CTS_GAMECMD_GET_MAGIC_T{}); }

void DestroyerManager::GetSpecialTechInfoRst(Body body) {
  // The levels are valid whatever nRst1 says.
  const auto head = DataConvert::Take<STC_GAMECMD_GET_MAGIC_T>(body);
  const auto levels = DataConvert::TakeRows<MagicUnit>(body, head.nNum2);
  DestroyerTechMap.clear();
  for (const MagicUnit& unit : levels) DestroyerTechMap[unit.nExcelID1] = unit;
  ++data_num;
  CheckTechPrompt();
}

// ---- what runs

void DestroyerManager::GetResearchingSpecialTech() { Send(CTS_GAMECMD_GET_MAGIC_QUEUE_T{}); }

void DestroyerManager::GetResearchingSpecialTechRst(Body body) {
  const auto [head, running] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_MAGIC_QUEUE_T, MagicTimeEvent>(body);
  if (head.nRst1 == 0) {
    ResearchingSpecialTechMap.clear();
    for (const MagicTimeEvent& research : running) Begin(research);
    CheckResearchPrompt();
  }
  ++data_num;
  CheckTechPrompt();
}

void DestroyerManager::Begin(const MagicTimeEvent& research) {
  ResearchingSpecialTechMap.insert({research.nEventID1, {research, EndAfter(research.nLeftTime4)}});
}

void DestroyerManager::AccRearchRst(uint64_t event_id, uint32_t time) {
  if (ResearchingSpecialTechMap.contains(event_id)) ResearchingSpecialTechMap[event_id].end -= time;
}

void DestroyerManager::SpecialResearchEnd(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_UPGRADE_MAGIC_TE_NOTIFY_T>(body);
  ResearchingSpecialTechMap.erase(push.nEventID1);
  Reached(push.nExcelID2, push.nLevel3);
  CheckResearchPrompt();
}

// ---- the signs in the harbour

void DestroyerManager::Created() {
  prompt_icon = engine::Root().Child<Object>("destroyer_prompt_icon");
  produce_obj = engine::Root().Child<Object>("destroyer_produce_obj");
  prompt_icon->Hide();
}

// Takes effect once per login, when both lists have arrived.
void DestroyerManager::CheckTechPrompt() {
  if (data_num != 2) return;
  for (const auto& [id, desc] : CommonMB::tables.SpecialTechDesc_Map) {
    if (CheckTechResearching(id)) return;
    if (CheckStatus(PelmCmn::GetSpecialTechInfoFromMb(id, GetTopTech(id).nLevel2 + 1))) {
      return prompt_icon->Show();
    }
  }
}

void DestroyerManager::CheckResearchPrompt() {
  const bool busy = !ResearchingSpecialTechMap.empty();
  ShowDestroyerTechIcon(busy ? ResearchingSpecialTechMap.begin()->second.nExcelID2 : 0, busy);
}

void DestroyerManager::ShowDestroyerTechIcon(uint32_t tech_id, bool show) {
  produce_obj->Child<Sprite>("Icon")->SetArt(PelmCmn::GetSpecialTechDescFromMb(tech_id).TechIcon);
  produce_obj->Show(show);
}

// ---- what the player does

void DestroyerManager::ResearchSpecialTech(uint32_t excel_id) {
  Request(CTS_GAMECMD_UPGRADE_MAGIC_T{.nExcelID3 = excel_id});
}

// Of the cost, this reply names only the items. The server reports the resources separately.
void DestroyerManager::ResearchSpecialTechRst(Body body) {
  using Reply = STC_GAMECMD_UPGRADE_MAGIC_T;
  const auto [reply, used] = DataConvert::DecodeRows<Reply, ItemUnit>(body);
  if (reply.nRst1 != Reply::RST_OK) {
    return ShowTip(reply.nRst1, {{Reply::RST_TE_QUEUE_FULL, MB_TEXT::DESTROYER_ONLY_ONE_QUEUE}});
  }
  DestroyerWin::ShowResarchTechUI = false;
  Begin({.nEventID1 = reply.nEventID2,
         .nExcelID2 = reply.nExcelID3,
         .nLevel3 = reply.nLevel4,
         .nLeftTime4 = reply.nTime5,
         .nTotalTime5 = reply.nTime5});
  ItemsManager::instance().SubItemArray(used);
  CheckResearchPrompt();
}

void DestroyerManager::InstantResearchSpecialTech(uint32_t excel_id) {
  Request(CTS_GAMECMD_DIRECT_UPGRADE_MAGIC_T{.nExcelID3 = excel_id});
}

void DestroyerManager::InstantResearchSpecialTechRst(Body body) {
  using Reply = STC_GAMECMD_DIRECT_UPGRADE_MAGIC_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::DIAMOND_NOT_ENOUGH) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != Reply::RST_OK) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond4);
  Reached(reply.nExcelID2, reply.nLevel3);
}

void DestroyerManager::CancelResearchSpecialTech(uint64_t event_id) {
  Request(CTS_GAMECMD_CANCEL_TE_MAGIC_T{.nEventID3 = event_id});
}

void DestroyerManager::CancelResearchSpecialTechRst(Body body) {
  const auto [reply, back] = DataConvert::DecodeRows<STC_GAMECMD_CANCEL_TE_MAGIC_T, ItemUnit>(body);
  if (reply.nRst1 != 0) return;
  ResearchingSpecialTechMap.erase(reply.nEventID2);
  ItemsManager::instance().AddItemArray(back);
  CheckResearchPrompt();
}
