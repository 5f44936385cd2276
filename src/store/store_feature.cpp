#include "store/store_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "store/advertising.h"
#include "store/api_base.h"
#include "store/billing.h"
#include "store/draw_info_win.h"
#include "store/free_gem_manager.h"
#include "store/free_gem_win.h"
#include "store/limit_shop_win.h"
#include "store/purchase_bonus_win.h"
#include "store/recharge_manager.h"
#include "store/recharge_win.h"
#include "store/vip_info_win.h"

void AddStoreFeature() {
  using engine::Register;
  Register<Billing>("Billing");
  Register<BillingWin>("BillingWin");
  Register<RechargeManager>("RechargeManager");
  Register<RechargeWinApple>("RechargeWinApple");
  Register<RechargePackageItem>("RechargePackageItem");
  Register<RechargeWin91>("RechargeWin91");
  Register<API91>("API91");
  Register<APIApple>("APIApple");
  Register<CBManager>("CBManager");
  Register<LimitShopManager>("LimitShopManager");
  Register<LimitShopWin>("LimitShopWin");
  Register<LimitShopItem>("LimitShopItem");
  Register<LimitItemDetailPanel>("LimitItemDetailPanel");
  Register<DrawManager>("DrawManager");
  Register<DrawInfoWin>("DrawInfoWin");
  Register<DrawItem>("DrawItem");
  Register<FreeGemManager>("FreeGemManager");
  Register<FreeGemWin>("FreeGemWin");
  Register<FreeGemItem>("FreeGemItem");
  Register<VIPInfoWin>("VIPInfoWin");
  Register<VIPDescItem>("VIPDescItem");
  Register<FirstBuyWin>("FirstBuyWin");
  Register<TotalBuyWin>("TotalBuyWin");

  OnReply<&RechargeManager::PurchaseSuccess>(GAMECMD_RECHARGE_DIAMOND);
  OnReply<&LimitShopManager::GetShopDataRst>(GAMECMD_GET_TIMED_STORE);
  OnReply<&LimitShopManager::BuyShopItemRst>(GAMECMD_BUY_IN_TIMED_STORE);
  OnReply<&DrawManager::GetDrawLotteryRst>(GAMECMD_GET_LOTTERY_CONTENT);
  OnReply<&DrawManager::DrawRst>(GAMECMD_DRAW_LOTTERY);
  OnReply<&FreeGemManager::ReqFreeGemDataRst>(GAMECMD_GET_FREE_DIAMOND_STATUS);
  OnReply<&FreeGemManager::ReqClaimFreeGemRst>(GAMECMD_FETCH_FREE_DIAMOND);
}
