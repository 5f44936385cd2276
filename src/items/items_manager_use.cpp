// Items that start a status or bring energy. What they give, the server tells in other messages.
#include "config/tables/item_tables.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "items/use_item_win.h"
#include "net/request.h"
#include "player/kingdom_status_manager.h"
#include "player/player_info_manager.h"
#include "protocol/use_item.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

namespace {

// A day or a week of iron is one of the new player's tasks.
void NewBieFinishUseItem(uint32_t excel_id) {
  if (NewbieQuestManager::finish_newbie) return;
  if (excel_id != ItemExcelID::ORE_RATE_1DAY && excel_id != ItemExcelID::ORE_RATE_WEEK) return;
  NewbieQuestManager::HideUIPromptArrow();
  NewbieQuestManager::FinishNewbieQuest(NewbieQuestManager::use_ore_item);
  NewbieQuestManager::WhetherCompleteNowQuest();
  NewbieQuestManager::GuideCloseStatusWin();
}

}  // namespace

void ItemsManager::UseStatusItem(uint32_t excel_id, uint32_t num, bool buyfirst) {
  Request(
      CTS_GAMECMD_USE_ITEM_STATUS_T{.nExcelID3 = excel_id, .nNum4 = num, .bBuyFirst5 = buyfirst});
}

void ItemsManager::UseStatusItemRst(Body body) {
  using Reply = STC_GAMECMD_USE_ITEM_STATUS_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_LACK_DIAMOND) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != Reply::RST_OK) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond5);
  SubItem(reply.nExcelID2, reply.nNum3);
  KingdomStatusManager::instance().ReqStatusInfo();
  PelmCmn::SendMessage(PrefabName::ItemsWin, "InitialData");
  PelmCmn::SendMessage(PrefabName::KingdomStatusWin, "InitialData");
  const std::string& name = PelmCmn::GetItemInfo(reply.nExcelID2).Name;
  PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::USE_ITEM_OK, name));
  NewBieFinishUseItem(reply.nExcelID2);
}

void ItemsManager::AddEnergy(uint32_t num, bool buyfirst) {
  Request(CTS_GAMECMD_USE_ITEM_ENERGY_T{
      .nExcelID3 = ItemExcelID::ADD_ENERGY, .nNum4 = num, .bBuyFirst5 = buyfirst});
}

void ItemsManager::AddEnergyRst(Body body) {
  using Reply = STC_GAMECMD_USE_ITEM_ENERGY_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::BUY_FAIL) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != Reply::RST_OK) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond5);
  SubItem(reply.nExcelID2, reply.nNum3);
  PelmCmn::ShowPromptWindow(true, PelmCmn::GetWarnErrTipFromMB(MB_TEXT::ADD_ENERGY_OK));
  PelmCmn::SendMessage(UseItemWin::kPath, "InitialEnergyData");
}
