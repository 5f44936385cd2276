#include "store/limit_shop_manager.h"

#include "city/building_manager.h"
#include "config/tips.h"
#include "engine/platform/settings.h"
#include "items/buy_items_win.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"
#include "store/limit_shop_win.h"

static constexpr const char* kGoodsSeen = "LIMITSHOP";

TimedOffer LimitShopManager::GetShopItem(uint32_t excel_id) const {
  const auto offer = std::ranges::find(item_list, excel_id, &TimedOffer::nExcelID2);
  return offer == item_list.end() ? TimedOffer{} : *offer;
}

bool LimitShopManager::OffersEnded() const {
  return std::ranges::any_of(
      item_list, [](const TimedOffer& offer) { return offer.end <= engine::UnixNow(); });
}

void LimitShopManager::OpenLimitShopWin() {
  open_win = true;
  GetShopData();
}

void LimitShopManager::GetShopData() { Ask(CTS_GAMECMD_GET_TIMED_STORE_T{}); }

void LimitShopManager::GetShopDataRst(Body body) {
  const auto [reply, offers] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_TIMED_STORE_T, TimedStoreUnit>(body);
  if (reply.nRst1 != 0) return;
  item_list.clear();
  for (const TimedStoreUnit& offer : offers)
    item_list.push_back({offer, EndAfter(offer.nLeftTime7)});

  if (std::exchange(open_win, false)) {
    OpenWindow<LimitShopWin>().InitialData(true);
    SaveCurrentGoods();
  }
  const bool news = CheckShopChange();
  const TimedOffer first = news ? item_list[0] : TimedOffer{};
  BuildingManager::instance().CheckLimitShopAnim(news);
  BuildingManager::instance().ShowLimitShopChange(news, first.nType1, first.nExcelID2);
}

void LimitShopManager::BuyShopItem(uint32_t type, uint32_t excel_id, uint32_t num) {
  Request(CTS_GAMECMD_BUY_IN_TIMED_STORE_T{.nType3 = type, .nExcelID4 = excel_id, .nNum5 = num});
}

void LimitShopManager::BuyShopItemRst(Body body) {
  using Reply = STC_GAMECMD_BUY_IN_TIMED_STORE_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_OK) {
    PlayerInfoManager::instance().SubDiamonds(reply.nDiamond2);
    PromptWithTip(MB_TEXT::BUY_OK);
    Dismiss<BuyEquipMaterialWin>();
  }
  if (reply.nRst1 == Reply::RST_OK || reply.nRst1 == Reply::LEFT_NUM_NOT_ENOUGH) GetShopData();
  if (reply.nRst1 == Reply::DIAMOND_NOT_ENOUGH) PelmCmn::ShowRechargePromptWindow();
  ShowTip(reply.nRst1, {{Reply::LEFT_NUM_NOT_ENOUGH, MB_TEXT::LACK_ITEM},
                        {Reply::REACH_BUY_LIMIT, MB_TEXT::REACH_LIMIT_FOR_BUY}});
}

std::string LimitShopManager::GoodsText() const {
  std::string text;
  for (const TimedOffer& offer : item_list) text += FormatText("{0}*", offer.nExcelID2);
  return text;
}

bool LimitShopManager::CheckShopChange() const {
  return !item_list.empty() && GoodsText() != engine::settings::Text(kGoodsSeen);
}

void LimitShopManager::SaveCurrentGoods() const {
  engine::settings::SetText(kGoodsSeen, GoodsText());
}
