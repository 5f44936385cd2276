#include "store/recharge_manager.h"

#include "config/numbers.h"
#include "config/tips.h"
#include "engine/platform/clock.h"
#include "engine/platform/log.h"
#include "engine/platform/platform.h"
#include "engine/platform/trace.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "protocol/store.h"
#include "quests/events/event_win.h"
#include "quests/quest_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "store/billing.h"
#include "store/free_gem_manager.h"
#include "store/purchase_bonus_win.h"

namespace {

std::string ProductOf(uint32_t diamonds) {
  return std::string(IAP_Signature_Android) + std::to_string(diamonds);
}

void AskWhatIsOwned() {
  std::vector<std::string> androidproduct;
  for (const uint32_t pack : {50, 100, 200, 300, 500, 1000})
    androidproduct.push_back(ProductOf(pack));
  Billing::instance().QueryInventory(androidproduct);
}

template <class Bill>
void SendReceipt(const std::string& receipt) {
  Bill bill{.nClientTime3 = static_cast<uint32_t>(engine::UnixNow())};
  DataConvert::SetArray(bill.nBillLen4, bill.szBill5, receipt);
  Send(bill);
}

}  // namespace

void RechargeManager::Created() {
  Billing& billing = Billing::instance();
  billing.on_supported = [] {
    engine::Trace("billingSupportedEvent");
    AskWhatIsOwned();
  };
  billing.on_not_supported = [](const std::string& error) {
    engine::Trace(FormatText("billingNotSupportedEvent: {0}", error));
  };
  billing.on_inventory = [](const std::vector<Billing::Purchase>& owned) {
    instance().can_purchase = true;
    for (const Billing::Purchase& purchase : owned) CheckReceipt(purchase.Receipt());
    FreeGemManager::instance().can_rate = true;
  };
  billing.on_inventory_failed = [](const std::string& error) {
    FreeGemManager::instance().can_rate = false;
    engine::Trace(FormatText("queryInventoryFailedEvent: {0}", error));
  };
  billing.on_purchase = [](const Billing::Purchase& purchase) {
    AwaitCredit();
    CheckReceipt(purchase.Receipt());
  };
  billing.on_purchase_failed = [](const std::string& error, int response) {
    engine::Trace(FormatText("purchaseFailedEvent: {0}, response: {1}", error, response));
    LoadingManager::instance().HideLoading();
  };
  billing.on_consume_failed = [](const std::string& error) {
    engine::Log(FormatText("consumePurchaseFailedEvent: {0}", error));
  };
}

void RechargeManager::StartBilling() {
  if (engine::RunsOn() == engine::Device::kAndroid) Billing::instance().Connect();
}

void RechargeManager::AwaitCredit() {
  LoadingManager::err = MB_TEXT::RECHARGE_TIMEOUT;
  LoadingManager::instance()._ShowLoading(50, true);
}

void RechargeManager::PurchaseProduct(uint32_t ProductID) {
  const bool android = engine::RunsOn() == engine::Device::kAndroid;
  if (android && can_purchase) {
    // The player may take any time to decide, so the timeout must not run meanwhile.
    LoadingManager::instance().HideLoading();
    Billing::instance().Buy(ProductOf(ProductID));
    return engine::Trace("start to purchase");
  }
  if (can_purchase || (!android && engine::RunsOn() != engine::Device::kIphone)) return;
  WarnWithTip(MB_TEXT::PURCHASE_NOT_READY);
  if (android) return AskWhatIsOwned();
  request_data = true;
  LoadingManager::instance().ShowLoading();
}

void RechargeManager::CheckReceipt(const std::string& receipt) {
  SendReceipt<CTS_GAMECMD_STORE_BILL_T>(receipt);
}

void RechargeManager::CheckNewReceipt(const std::string& receipt) {
  SendReceipt<CTS_GAMECMD_STORE_RECEIPT_T>(receipt);
}

// Doesn't add the diamonds themselves: they come with the player's record.
void RechargeManager::PurchaseSuccess(Body body) {
  using Credit = STC_GAMECMD_RECHARGE_DIAMOND_T;
  const auto credit = DataConvert::ByteToStruct<Credit>(body);
  if (credit.nRst1 != Credit::RST_OK && credit.nRst1 != Credit::RST_ADD_FAIL) return;
  LoadingManager::instance().HideLoading();
  Billing::instance().Consume(ProductOf(credit.nAddedDiamond2));
  if (credit.nRst1 != Credit::RST_OK) return;

  CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const uint64_t diamonds = uint64_t{credit.nAddedDiamond2} + credit.nGiftDiamond3;
  AddSaturated(player.TotalDiamond, diamonds);
  player.Vip = credit.nVip4;
  AddSaturated(player.VipPoint, credit.nAddedVipPoint5);
  PlayerInfoManager::instance().RefreshPlayerDataUI();
  Dismiss<EventWin, FirstBuyWin, TotalBuyWin>();
  PelmCmn::ShowWarnWindowCallback(
      PelmCmn::FormatTip(MB_TEXT::RECHARGE_SUCCESS_NO_GIFT, diamonds, credit.nAddedVipPoint5),
      RechargeOKConfirm);
}

void RechargeManager::RechargeOKConfirm() { QuestManager::instance().CloseRewardWin(); }
