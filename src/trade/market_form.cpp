#include "trade/market_form.h"

#include "config/count_text.h"

void MarketForm::ShowStocks(uint32_t given_type, uint32_t given) {
  uint32_t type = RESOURCE_TYPE::IRON;
  for (Label* label : {&*iron_label, &*oil_label, &*silicon_label, &*gold_label}) {
    const uint32_t stock = PelmCmn::GetOwnResNumByType(type);
    const uint32_t less = type++ == given_type ? std::min(given, stock) : 0;
    label->SetText(PelmCmn::GetNumStr(stock - less));
    label->SetColor(less > 0 ? "amber" : "cream");
  }
}
