#include "store/draw_manager.h"

#include "config/tips.h"
#include "items/items_manager.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"
#include "store/draw_info_win.h"

void DrawManager::GetDrawLottery(uint32_t draw_type) {
  Ask(CTS_GAMECMD_GET_LOTTERY_CONTENT_T{.nType3 = draw_type});
}

void DrawManager::GetDrawLotteryRst(Body body) {
  const auto [reply, prizes] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_LOTTERY_CONTENT_T, LotteryUnit>(body);
  if (reply.nRst1 == 0) {
    Pool pool{};
    std::copy_n(prizes.begin(), std::min(prizes.size(), box_num), pool.begin());
    if (reply.nType2 == DrawType::NORMAL_DRAW) free_lottery_array = pool;
    if (reply.nType2 == DrawType::HIGH_DRAW) spend_lottery_array = pool;
  }
  if (auto* window = engine::FindFirst<DrawInfoWin>()) window->InitialData();
}

void DrawManager::ReqDraw(uint32_t draw_type) {
  Request(CTS_GAMECMD_DRAW_LOTTERY_T{.nType3 = draw_type,
                                     .bUseDiamond4 = draw_type == DrawType::HIGH_DRAW});
}

void DrawManager::DrawRst(Body body) {
  using Reply = STC_GAMECMD_DRAW_LOTTERY_T;
  const auto reply = DataConvert::Take<Reply>(body);
  if (reply.nRst1 == Reply::DIAMOND_NOT_ENOUGH) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != Reply::RST_OK)
    return ShowTip(reply.nRst1, {{Reply::ITEM_NOT_ENOUGH, MB_TEXT::DRAW_POINT_NOT_ENOUGH}});
  const bool for_diamonds = reply.bUseDiamond7 == 1;
  const auto paid = DataConvert::TakeRows<ItemUnit>(body, for_diamonds ? 0 : reply.nCostItemNum8);

  ItemsManager& bag = ItemsManager::instance();
  if (reply.nAwardType3 == lottery_award_equipment)
    bag.AddEquip({.nEquipID1 = reply.nEquipID5, .nExcelID2 = reply.nAwardID4, .nLevel3 = 1});
  if (reply.nAwardType3 == lottery_award_item) bag.AddItem(reply.nAwardID4, 1);
  if (for_diamonds) PlayerInfoManager::instance().SubDiamonds(reply.nDiamond6);
  bag.SubItemArray(paid);
  if (auto* window = engine::FindFirst<DrawInfoWin>()) window->ShowDrawResult(reply);
}
