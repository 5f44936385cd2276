#include "trade/trade_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "trade/caravan_item.h"
#include "trade/deal_items.h"
#include "trade/gold/gold_deal_wins.h"
#include "trade/gold/trade_market_manager.h"
#include "trade/gold/trade_market_win.h"
#include "trade/market_alliance_request_win.h"
#include "trade/market_offer_win.h"
#include "trade/market_win.h"

void AddTradeFeature() {
  using engine::Register;
  Register<MarketManager>("MarketManager");
  Register<MarketWin>("MarketWin");
  Register<MarketOfferWin>("MarketOfferWin");
  Register<MarketAllianceRequestWin>("MarketAllianceRequestWin");
  Register<ResourceChoice>("ResourceChoice");
  Register<AmountChooser>("AmountChooser");
  Register<ResourceTradeItem>("ResourceTradeItem");
  Register<AllianceResourceTradeItem>("AllianceResourceTradeItem");
  Register<CaravanItem>("CaravanItem");
  Register<CaravanSide>("CaravanSide");

  OnReply<&MarketManager::AddResourceDealRst>(GAMECMD_MARKET_RESOURCE_ADD_DEAL);
  OnReply<&MarketManager::CancelResourceDealRst>(GAMECMD_MARKET_RESOURCE_CANCEL_DEAL);
  OnReply<&MarketManager::TradeResourceRst>(GAMECMD_MARKET_RESOURCE_TRADE);
  OnReply<&MarketManager::GetTradeResourceDataRst>(GAMECMD_MARKET_RESOURCE_BROWSE);
  OnReply<&MarketManager::GetResourceTradingDataRst>(GAMECMD_MARKET_RESOURCE_GET_TRADE);
  OnReply<&MarketManager::CaravansCome>(GAMECMD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY);
  OnReply<&MarketManager::RequestAllianceTradeRst>(GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL);
  OnReply<&MarketManager::CancelAllianceTradeRst>(GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL);
  OnReply<&MarketManager::TradeAllianceResRequestRst>(GAMECMD_GUILD_MARKET_RESOURCE_TRADE);
  OnReply<&MarketManager::GetAllianceTradeResourceDataRst>(GAMECMD_GUILD_MARKET_RESOURCE_BROWSE);
  OnReply<&MarketManager::GetAllianceResourceTradingDataRst>(
      GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE);
  OnReply<&MarketManager::CaravansCome>(GAMECMD_GUILD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY);

  // The gold market is closed: nothing opens it, and no reply is handed to it.
  Register<TradeMarketManager>("TradeMarketManager");
  Register<TradeMarketWin>("TradeMarketWin");
  Register<SellGoldItem>("SellGoldItem");
  Register<SellGoldWin>("SellGoldWin");
  Register<TradeMarketBuyGoldWin>("TradeMarketBuyGoldWin");
}
