// Items that move the city, and those that change a name or the portrait.
#include "config/tips.h"
#include "guild/guild_manager.h"
#include "items/change_ruler_wins.h"
#include "items/items_manager.h"
#include "march/march_manager.h"
#include "march/siege/pop_siege_warn_win.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_info_manager.h"
#include "protocol/enums.h"
#include "protocol/use_item.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/window.h"
#include "world/tile_cache.h"
#include "world/windows/move_city_win.h"

namespace {

void SayBesieged() {
  PopSiegeWarnWin::OpenWindow(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NOT_MIGRATE_UNDER_SIEGE));
}

void SettleAt(uint32_t x, uint32_t y) {
  CommonData::player_online_info.PosX = x;
  CommonData::player_online_info.PosY = y;
  SceneManager::instance().LocateMe();
  MarchManager& marches = MarchManager::instance();
  marches.DefList.clear();
  marches.RefreshDefenseWarn();
  marches.GetDefWarSituation();  // attacks on the player's sites go on
}

}  // namespace

void ItemsManager::UseLocateMoveItem(uint32_t excel_id, uint32_t posx, uint32_t posy,
                                     bool buy_first) {
  Request(CTS_GAMECMD_USE_ITEM_MOVE_T{
      .nExcelID3 = excel_id, .nPosX4 = posx, .nPosY5 = posy, .bBuyFirst6 = buy_first});
}

void ItemsManager::UseLocateMoveItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_USE_ITEM_MOVE_T>(body);
  if (reply.nRst1 == reply.RST_CITY_OCCUPIED) return SayBesieged();
  if (reply.nRst1 != reply.RST_OK) {
    return ShowTip(reply.nRst1, {{reply.NO_AVAIL_POS, MB_TEXT::THIS_POS_NOT_MOVE}});
  }
  if (reply.bBuyFirst5 == 1) {
    PlayerInfoManager::instance().SubDiamonds(reply.nDiamond6);
  } else {
    SubItem(reply.nExcelID2, 1);
  }
  Dismiss<MoveCityWin>();
  SettleAt(reply.nPosX3, reply.nPosY4);
  PelmCmn::ShowPromptWindow(
      true, PelmCmn::FormatTip(MB_TEXT::LOCATE_MOVE_OK, reply.nPosX3, reply.nPosY4));
}

void ItemsManager::UseRandomMoveItem(uint32_t excel_id) {
  Request(CTS_GAMECMD_USE_ITEM_MOVE_RAND_T{.nExcelID3 = excel_id});
}

void ItemsManager::UseRandomMoveItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_USE_ITEM_MOVE_RAND_T>(body);
  if (reply.nRst1 == reply.RST_CITY_OCCUPIED) return SayBesieged();
  if (reply.nRst1 != reply.RST_OK) return;
  SubItem(reply.nExcelID2, 1);
  SettleAt(reply.nPosX3, reply.nPosY4);
  PelmCmn::ShowPromptWindow(
      false, PelmCmn::FormatTip(MB_TEXT::RANDOM_MOVE_OK, reply.nPosX3, reply.nPosY4));
}

void ItemsManager::UseModifyNameItem(uint32_t type, const std::string& name) {
  Request(CTS_GAMECMD_CHANGE_NAME_T{.nType3 = type, .szName5 = name});
}

void ItemsManager::UseModifyNameItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CHANGE_NAME_T>(body);
  if (reply.nRst1 != reply.RST_OK) {
    return ShowTip(reply.nRst1, {{reply.NAME_INVALID, MB_TEXT::BAD_CHAR},
                                 {reply.GUILD_NAME_EXIST, MB_TEXT::GUILD_NAME_DUPLICATE},
                                 {reply.NOT_GUILD_LEADER, MB_TEXT::ONLY_CHIEF_MODIY_NAME},
                                 {reply.CHAR_NAME_EXIST, MB_TEXT::CHAR_NAME_DUPLICATE}});
  }
  SubItem(reply.nItemExcelID5, 1);
  const std::string name = DataConvert::BytesToStr(reply.szName4);
  if (reply.nType2 == CTS_GAMECMD_CHANGE_NAME_T::type_guild_name) {
    CommonData::player_online_info.AllianceName = name;
    GuildManager::instance().my_guild_info.szGuildName3 = reply.szName4;
    PromptWithTip(MB_TEXT::MODIFY_GUILD_NAME_OK);
  } else if (reply.nType2 == CTS_GAMECMD_CHANGE_NAME_T::type_char_name) {
    CommonData::player_online_info.CharName = name;
    PromptWithTip(MB_TEXT::MODIFY_CHAR_NAME_OK);
  }
  PlayerInfoManager::instance().RefreshPlayerDataUI();
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();  // the map has stored the old name
  Dismiss<ChangeNameWin>();
}

void ItemsManager::UseChangeHeadItem(uint32_t head_id) {
  Request(CTS_GAMECMD_CHANGE_HEAD_ID_T{.nExcelID3 = ItemExcelID::MODIFY_HEAD_ICON,
                                       .nHeadID4 = head_id});
}

void ItemsManager::UseChangeHeadItemRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CHANGE_HEAD_ID_T>(body);
  if (reply.nRst1 == reply.CHANGE_FAIL) return PromptWithTip(MB_TEXT::CAN_NOT_SAME_RULER);
  if (reply.nRst1 != reply.RST_OK) return PromptWithTip(MB_TEXT::FAILED_SELECT_RULER);
  SubItem(reply.nExcelID2, 1);
  CommonData::player_online_info.nHeadID = reply.nHeadID5;
  PlayerInfoManager::instance().RefreshHeadIcon();
  Dismiss<ChangeHeadWin>();
  PromptWithTip(MB_TEXT::SELECT_RULER_OK);
}
