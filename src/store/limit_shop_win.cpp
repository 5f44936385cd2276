#include "store/limit_shop_win.h"

#include "config/tips.h"
#include "items/buy_items_win.h"
#include "items/chest_info_win.h"
#include "items/equipment/equip_properties.h"
#include "items/items_manager.h"
#include "login/settings/setting_win.h"
#include "protocol/items.h"
#include "shell/format/format.h"
#include "shell/parts/buttons.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"
#include "shell/parts/spend.h"

namespace {

bool OffersItem(const TimedStoreUnit& offer) { return offer.nType1 == offer.ts_type_item; }

void ShowNameAndIcon(const TimedStoreUnit& offer, Label& name, Sprite& icon) {
  const auto show = [&](const auto& goods) {
    name.SetText(goods.Name);
    icon.SetArt(goods.IconName);
  };
  OffersItem(offer) ? show(PelmCmn::GetItemInfo(offer.nExcelID2))
                    : show(PelmCmn::GetEquipDesc(offer.nExcelID2));
}

std::string FractionText(uint32_t some, uint32_t all, bool red) {
  return FormatText(red ? "[FF0000]{0}/{1}[-]" : "{0}/{1}", some, all);
}

std::string StockText(const TimedStoreUnit& offer) {
  return FractionText(offer.nLeftNum3, offer.nMaxNum4, offer.nLeftNum3 == 0);
}

// How many more the player's own limit allows, whatever the stock.
uint32_t RemainingQuota(const TimedStoreUnit& offer) {
  if (offer.nLimitNum6 == 0) return UINT32_MAX;
  return offer.nLimitNum6 - std::min(offer.nBoughtNum5, offer.nLimitNum6);
}

}  // namespace

void LimitShopItem::InitialData(const TimedOffer& item_data) {
  now_data = item_data;
  ShowNameAndIcon(now_data, *name_label, *item_icon);
  num_label->SetText(StockText(now_data));
  price_label->SetText(std::to_string(now_data.Price8));
}

void LimitShopItem::OpenItemDetailPanel() {
  if (auto* shop_win = object().Above<LimitShopWin>()) shop_win->RevealItemDetailPanel(now_data);
}

// ---- one offer

void LimitItemDetailPanel::InitialData(const TimedOffer& item_data) {
  now_data = item_data;
  ShowGoods();
  price_label->SetText(std::to_string(now_data.Price8));
  const bool allowed = RemainingQuota(now_data) != 0;
  buy_label->SetText(now_data.nLimitNum6 == 0
                         ? PelmCmn::GetWarnErrTipFromMB(MB_TEXT::UNLIMITED)
                         : FractionText(now_data.nBoughtNum5, now_data.nLimitNum6, !allowed));
  total_label->SetText(StockText(now_data));
  const bool for_sale = allowed && now_data.nLeftNum3 != 0;
  EnableButton(*buy_btn, for_sale);
  price_label->SetColor(for_sale ? "dark" : "off");

  const auto show = [this](int32_t left) {
    time_label->SetText(PelmCmn::GetFullTimeStrFromSec(left));
  };
  StartCountdown(*this, now_data.end, show, [this] {
    time_label->SetText("00:00:00");
    AskForNews(*this, [] { LimitShopManager::instance().GetShopData(); });
  });
}

void LimitItemDetailPanel::ShowGoods() {
  const uint32_t id = now_data.nExcelID2;
  const bool item = OffersItem(now_data);
  const ItemsManager& bag = ItemsManager::instance();
  now_info = item ? PelmCmn::GetItemInfo(id) : ItemInfo{};
  ShowNameAndIcon(now_data, *name_label, *item_icon);
  desc_label->SetText(item ? now_info.ItemDesc
                           : PelmCmn::GetWarnErrTipFromMB(MB_TEXT::PROPERTY_TITLE));
  own_label->SetText(std::to_string(item ? bag.GetItem(id).nNum2 : bag.GetEquipNum(id)));
  info_btn->Show(now_info.ShowType == ItemCategory::CHESTS);
  equip_property_obj->object().Show(!item);
  if (!item) ShowProperties(*equip_property_obj, PelmCmn::GetEquipInfo(id, 1));
}

void LimitItemDetailPanel::BuyItem() {
  const auto buy = [type = now_data.nType1, id = now_data.nExcelID2](uint32_t num) {
    LimitShopManager::instance().BuyShopItem(type, id, num);
  };
  Spend(now_data.Price8, [&] {
    if (now_info.ShowType != ItemCategory::MATERIALS) return buy(1);
    const auto stock = [id = now_data.nExcelID2] {
      const TimedOffer offer = LimitShopManager::instance().GetShopItem(id);
      return std::min(offer.nLeftNum3, RemainingQuota(offer));
    };
    OpenWindow<BuyEquipMaterialWin>().InitialLimitShopData(now_info, now_data.Price8, stock, buy);
  });
}

void LimitItemDetailPanel::ShowChestDetail() { OpenWindow<ChestInfoWin>().InitialData(now_info); }

// ---- the window

void LimitShopWin::Start() { Run("PlayLightAnim", PlayLightAnim()); }

void LimitShopWin::InitialData(bool reset) {
  const LimitShopManager& shop = LimitShopManager::instance();
  const TimedOffer offer = shop.GetShopItem(chosen_);
  chosen_ = offer.nExcelID2;
  shop_obj->Show(chosen_ == 0);
  item_detail_panel->object().Show(chosen_ != 0);
  Tween& coming = engine::TweenOf(item_detail_panel->object(), Tween::Kind::kAlpha);
  if (chosen_ != 0) {
    coming.PlayForward();
    return item_detail_panel->InitialData(offer);
  }
  coming.Reset();
  StopCountdown(*item_detail_panel);
  FillRows<LimitShopItem>(*shop_grid, shop.item_list);
  if (reset) shop_panel->ToStart();
  limit_shop_desc->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::LIMIT_SHOP_DESC));
  sold_out_icon->Show(shop.item_list.empty());
}

void LimitShopWin::RevealItemDetailPanel(const TimedOffer& item_data) {
  chosen_ = item_data.nExcelID2;
  InitialData(false);
}

void LimitShopWin::CloseItemDetailPanel() { RevealItemDetailPanel({}); }

void LimitShopWin::OpenHelpWin() { SettingWin::OpenHelp(SettingWin::OpenHelpLimitShop); }

Routine LimitShopWin::PlayLightAnim() {
  for (;;) {
    co_await Wait(.5);
    MoveLightAnim(*light1);
    co_await Wait(.1);
    MoveLightAnim(*light2);
    co_await Wait(2.8);
  }
}

void LimitShopWin::MoveLightAnim(Object& light) {
  constexpr float kFar = 470;
  const float y = light.position().y;
  light.SetPosition(Vec{-kFar, y});
  engine::BeginMove(light, {kFar, y}, .8f, engine::Ease::kLinear);
}
