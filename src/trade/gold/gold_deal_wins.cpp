#include "trade/gold/gold_deal_wins.h"

#include "config/count_text.h"
#include "config/numbers.h"
#include "config/switches.h"
#include "config/text_format.h"
#include "config/tiers.h"
#include "player/player_record.h"
#include "shell/format/input_rules.h"
#include "shell/parts/spend.h"
#include "trade/gold/trade_market_manager.h"

namespace {

constexpr uint32_t kLowestGoldPrice = 5, kHighestGoldPrice = 10;

}  // namespace

void SellGoldWin::RevealPanel() {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const auto limit = static_cast<uint32_t>(PelmCmn::GetGoldSellNumByCharLevel(player.Level));
  min_gold_num = std::max(PelmCmn::GetCmnDefNum(CMN_DEF::GOLD_SELL_MIN), 0);
  max_gold_num = std::min(player.Gold, limit);

  num_input->SetText("0");
  num_slider->SetSilently(0);
  price_input->SetText(std::to_string(kHighestGoldPrice));
  own_gold->SetText(std::to_string(player.Gold));
  sell_min->SetText(PelmCmn::GetNumStr(static_cast<uint32_t>(min_gold_num)));
  sell_max->SetText(PelmCmn::GetNumStr(max_gold_num));

  const GoldMarketLevel& next = PelmCmn::GetNextLevelGoldSell(player.Level);
  const bool has_next = next.LordLevel != 0;
  desc_label->SetText(
      FormatText(describe_str, has_next ? next.LordLevel : player.Level,
                 PelmCmn::GetNumStr(has_next ? static_cast<uint32_t>(next.GoldSellMax) : limit)));
  tween_position().PlayForward();
}

uint32_t SellGoldWin::RoundToStep(uint32_t gold) const {
  const auto step = static_cast<uint32_t>(min_gold_num);
  return step == 0 ? 0 : std::min(gold, max_gold_num) / step * step;
}

void SellGoldWin::OnSliderChange() {
  const auto slid = ToInteger<uint32_t>(num_slider->value() * static_cast<float>(max_gold_num));
  num_input->SetText(std::to_string(RoundToStep(slid)));
}

void SellGoldWin::InPutChange() {
  const uint32_t gold = RoundToStep(PelmCmn::TypedCount(num_input->text()));
  num_slider->SetSilently(gold == 0 ? 0
                                    : static_cast<float>(gold) / static_cast<float>(max_gold_num));
  num_input->SetText(std::to_string(gold));
}

void SellGoldWin::PriceInputChange() {
  const uint32_t typed = PelmCmn::TypedCount(price_input->text());
  price_input->SetText(std::to_string(std::clamp(typed, kLowestGoldPrice, kHighestGoldPrice)));
}

void SellGoldWin::SellGold() {
  TradeMarketManager::instance().ReqSellGold(PelmCmn::TypedCount(num_input->text()),
                                             PelmCmn::TypedCount(price_input->text()));
  DismissPanel();
}

void TradeMarketBuyGoldWin::RevealPanel(uint32_t TotalPrice, uint32_t UnitPrice,
                                        uint64_t TransactionId) {
  total_price = TotalPrice;
  unit_price = UnitPrice;
  transaction_id = TransactionId;
  unit_price_label->SetText(std::to_string(unit_price));
  total_price_label->SetText(std::to_string(total_price));
  DiamondNum->SetText(std::to_string(CommonData::player_online_info.Diamond));
  tween_position().PlayForward();
}

void TradeMarketBuyGoldWin::BuyGold() {
  Spend(total_price,
        [this] { TradeMarketManager::instance().ReqBuyGoldSale(transaction_id, moneytype); });
}
