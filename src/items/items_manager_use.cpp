// Buying and using items. The server reports what they give in other messages.
#include "army/soldier_manager.h"
#include "config/tables/item_tables.h"
#include "config/tips.h"
#include "items/buy_items_win.h"
#include "items/change_ruler_wins.h"
#include "items/items_manager.h"
#include "march/march_manager.h"
#include "modes/campaign/vp_manager.h"
#include "modes/dragon_tamer/use_dragon_egg_win.h"
#include "modes/expedition/bt_manager.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "player/skills/skill_manager.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/items.h"
#include "protocol/use_item.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"
#include "world/tile_cache.h"
#include "world/windows/move_city_win.h"

namespace {

bool IsShield(uint32_t excel_id) {
  using namespace ItemExcelID;
  return excel_id == PROTECT_8_HOURS || excel_id == PROTECT_1_DAY || excel_id == PROTECT_3_DAY;
}

// The MB_TEXT that explains why the player can't have a peace shield now, or 0.
int32_t WhyNoShield() {
  const MarchManager& marches = MarchManager::instance();
  if (marches.GetPVPStatusNum() != 0) return MB_TEXT::NOT_PEACESHIELD_ATTACK;
  if (marches.GetSiegeStatusNum() != 0) return MB_TEXT::NOT_PEACESHIELD_SIEGE;
  if (marches.GetRescueStatusNum() != 0) return MB_TEXT::NOT_PEACESHIELD_RESCUE;
  return 0;
}

// Using an item that brings iron is one of the new player's tasks.
void NewBieFinishUseItem(uint32_t excel_id) {
  using namespace ItemExcelID;
  constexpr uint32_t kIron[] = {ORE_RATE_1DAY, ORE_RATE_WEEK,  ORE_ITEM_10K,  ORE_ITEM_30K,
                                ORE_ITEM_150K, ORE_ITEM_2000K, ORE_ITEM_6000K};
  if (NewbieQuestManager::finish_newbie || std::ranges::count(kIron, excel_id) == 0) return;
  NewbieQuestManager::HideUIPromptArrow();
  NewbieQuestManager::FinishNewbieQuest(NewbieQuestManager::use_ore_item);
  NewbieQuestManager::WhetherCompleteNowQuest();
  NewbieQuestManager::GuideCloseStatusWin();
}

}  // namespace

void ItemsManager::UseItem(const ItemInfo& now_item_info, bool buyfirst) {
  const uint32_t id = now_item_info.ExcelID;
  switch (now_item_info.UseType) {
    case ItemUse::STATUS:
      if (const int32_t tip = IsShield(id) ? WhyNoShield() : 0) {
        return WarnWithTip(tip);
      }
      return UseStatusItem(id, 1, buyfirst);
    case ItemUse::RESOURCE:
      return UseResourceItem(id, 1, buyfirst);
    case ItemUse::EXPERIENCE:
      return UseExpItem(id, 1, buyfirst);
    case ItemUse::CHEST:
      return UseChestItem(id, 1);
    case ItemUse::RANDOM_CHEST:
      return UseRandomChestItem(id, 1);
    case ItemUse::ARMY_CHEST:
      return UseArmyChestItem(id, 1);
    case ItemUse::RANDOM_MOVE:
      return UseRandomMoveItem(id);
    case ItemUse::MOVE:
      MoveCityWin::OpenWindow();
      return;
    case ItemUse::RENAME:
      if (id == ItemExcelID::MODIFY_CHAR_NAME) OpenWindow<ChangeNameWin>().InitialCharData();
      if (id == ItemExcelID::MODIFY_GUILD_NAME) OpenWindow<ChangeNameWin>().InitialGuildData();
      return;
    case ItemUse::PORTRAIT:
      return OpenWindow<ChangeHeadWin>().InitialData();
    case ItemUse::DRAGON_EGG:
      return OpenWindow<UseDragonEggWin>().InitialData(now_item_info);
    case ItemUse::BY_DIALOG:
      if (id == ItemExcelID::ADD_COM) SkillManager::instance().OpenAddComWin();
      if (id == ItemExcelID::VP_RESET) VPManager::instance().OpenResetTryNumWin();
      if (id == ItemExcelID::BT_RESET) BTManager::instance().OpenResetTryNumWin();
      return;
  }
}

void ItemsManager::UseItemRst(uint32_t excel_id, uint32_t num) {
  SubItem(excel_id, num);
  const std::string& name = PelmCmn::GetItemInfo(excel_id).Name;
  PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::USE_ITEM_OK, name));
}

void ItemsManager::BuyItem(uint32_t excel_id, uint32_t num) {
  Request(CTS_GAMECMD_BUY_ITEM_T{.nExcelID3 = excel_id, .nNum4 = num});
}

void ItemsManager::BuyItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_BUY_ITEM_T>(body);
  if (reply.nRst1 == reply.DIAMOND_NOT_ENOUGH) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != reply.RST_OK) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond4);
  AddItem(reply.nExcelID2, reply.nNum3);
  Dismiss<BuyEquipMaterialWin>();
  if (reply.nExcelID2 == ItemExcelID::MEDAL) {
    Dismiss<BuyMedalWin>();
  }
  PromptWithTip(MB_TEXT::BUY_OK);
}

// ---- items that can be bought and used in one go

void ItemsManager::UseStatusItem(uint32_t excel_id, uint32_t num, bool buyfirst) {
  Request(
      CTS_GAMECMD_USE_ITEM_STATUS_T{.nExcelID3 = excel_id, .nNum4 = num, .bBuyFirst5 = buyfirst});
}

void ItemsManager::UseStatusItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_USE_ITEM_STATUS_T>(body);
  if (reply.nRst1 == reply.RST_LACK_DIAMOND) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != reply.RST_OK) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond5);
  KingdomStatusManager::instance().ReqStatusInfo();
  UseItemRst(reply.nExcelID2, reply.nNum3);
  MarchManager::instance().GetCollectSituation();
  NewBieFinishUseItem(reply.nExcelID2);
  CheckProtectItem(reply.nExcelID2);
}

void ItemsManager::CheckProtectItem(uint32_t excel_id) {
  if (IsShield(excel_id)) TiledStorgeCacheData::instance().GPSRefreshAllUnit();
}

void ItemsManager::UseResourceItem(uint32_t excel_id, uint32_t num, bool buyfirst) {
  Request(
      CTS_GAMECMD_USE_ITEM_RESOURCE_T{.nExcelID3 = excel_id, .nNum4 = num, .bBuyFirst5 = buyfirst});
}

void ItemsManager::UseResourceItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_USE_ITEM_RESOURCE_T>(body);
  if (reply.nRst1 == reply.RST_LACK_DIAMOND) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != reply.RST_OK) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond5);
  UseItemRst(reply.nExcelID2, reply.nNum3);
  NewBieFinishUseItem(reply.nExcelID2);
}

void ItemsManager::UseExpItem(uint32_t excel_id, uint32_t num, bool buyfirst) {
  Request(CTS_GAMECMD_USE_ITEM_EXP_T{.nExcelID3 = excel_id, .nNum4 = num, .bBuyFirst5 = buyfirst});
}

void ItemsManager::UseExpItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_USE_ITEM_EXP_T>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  if (reply.bBuyFirst4 == 1) PlayerInfoManager::instance().SubDiamonds(reply.nDiamond5);
  UseItemRst(reply.nExcelID2, reply.nNum3);
}

void ItemsManager::AddEnergy(uint32_t num, bool buyfirst) {
  Request(CTS_GAMECMD_USE_ITEM_ENERGY_T{
      .nExcelID3 = ItemExcelID::ADD_ENERGY, .nNum4 = num, .bBuyFirst5 = buyfirst});
}

void ItemsManager::AddEnergyRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_USE_ITEM_ENERGY_T>(body);
  if (reply.nRst1 == reply.BUY_FAIL) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != reply.RST_OK) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond5);
  SubItem(reply.nExcelID2, reply.nNum3);
  PromptWithTip(MB_TEXT::ADD_ENERGY_OK);
}

// ---- chests

void ItemsManager::UseChestItem(uint32_t excel_id, uint32_t num) {
  Request(CTS_GAMECMD_USE_ITEM_BOX_T{.nExcelID3 = excel_id, .nNum4 = num});
}

void ItemsManager::UseChestItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_USE_ITEM_BOX_T>(body);
  if (reply.nRst1 == reply.RST_OK) UseItemRst(reply.nExcelID2, reply.nNum3);
}

void ItemsManager::UseRandomChestItem(uint32_t excel_id, uint32_t num) {
  Request(CTS_GAMECMD_USE_ITEM_BOX_RAND_T{.nExcelID3 = excel_id, .nNum4 = num});
}

void ItemsManager::UseRandomChestItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_USE_ITEM_BOX_RAND_T>(body);
  if (reply.nRst1 == reply.RST_OK) UseItemRst(reply.nExcelID2, reply.nNum3);
}

void ItemsManager::UseArmyChestItem(uint32_t excel_id, uint32_t num) {
  Request(CTS_GAMECMD_USE_ITEM_ARMY_T{.nExcelID3 = excel_id, .nNum4 = num});
}

void ItemsManager::UseArmyChestItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_USE_ITEM_ARMY_T>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  UseItemRst(reply.nExcelID2, reply.nNum3);
  SoldierManager::instance().UploadArmyShadow();
}
