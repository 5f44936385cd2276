#include "trade/deal_items.h"

#include "config/labels.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/format/players.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "trade/market_manager.h"

namespace {

// Only a warning: the server knows the stock better, and decides.
void WarnIfLacking(uint32_t type, uint32_t amount) {
  if (type < RESOURCE_TYPE::IRON || type > RESOURCE_TYPE::GOLD) return;
  if (PelmCmn::GetOwnResNumByType(type) >= amount) return;
  PelmCmn::ShowWarnWindow(
      PelmCmn::FormatTip(MB_TEXT::NOT_ENOUGH_RES_TRADE, PelmCmn::GetResName(type)));
}

}  // namespace

void DealItem::ShowTerms(bool own, uint32_t asked_type, uint32_t asked, uint32_t seconds) {
  const std::string amount = PelmCmn::GetNumStr(asked);
  accept_btn->object().Show(!own);
  cancel_btn->object().Show(own);
  if (own) {
    if (auto* plate = object().Get<Sprite>()) plate->SetArt("row_on");
    time_label->SetText("------");
    term_label->SetText(amount);
    term_role_label->SetText("Wanted");  // not "Load": the partner's caravans carry it
    return;
  }
  const uint32_t room = MarketManager::instance().FreeCapacity();
  const bool fits = asked <= room;
  time_label->SetText(
      PelmCmn::GetTimeStrFromSec(static_cast<int32_t>(std::min<uint32_t>(seconds, INT32_MAX))));
  term_label->SetText(
      FormatText(fits ? "{0}/{1}" : "[FF0000]{0}[-]/{1}", amount, PelmCmn::GetNumStr(room)));
  price_icon->SetArt(PelmCmn::GetResIconName(asked_type));
  price_label->SetText(amount);
  accept_btn->Enable(fits);
  accept_btn->SetArt(fits ? "button7" : "button7_active");
  price_label->object().parent()->SetAlpha(fits ? 1 : .45f);
}

void ResourceTradeItem::InitialData(const MarketResourceDeal_Browse& data) {
  now_data = data;
  const bool own = data.nAccountID2 == CommonData::player_online_info.AccountID;
  from_res_icon->SetArt(PelmCmn::GetResIconName(data.nResType4));
  from_res_label->SetText(PelmCmn::GetNumStr(data.nResNum5));
  from_role_label->SetText(own ? "You give" : "You get");
  to_res_icon->SetArt(PelmCmn::GetResIconName(data.nRequireResType6));
  to_res_label->SetText(PelmCmn::GetNumStr(data.nRequireResNum7));
  to_role_label->SetText(own ? "You get" : "You give");
  benefit_label->SetText(PelmCmn::GetFloatStr(data.fBenefit8, 1));
  benefit_label->SetColor(!own && data.fBenefit8 > 1 ? "green" : "cream");
  ShowTerms(own, data.nRequireResType6, data.nRequireResNum7, data.nTradeTime9);
}

void ResourceTradeItem::AcceptDeal() {
  WarnIfLacking(now_data.nRequireResType6, now_data.nRequireResNum7);
  MarketManager::instance().TradeResource(now_data.nEventID1);
}

void ResourceTradeItem::CancelDeal() {
  PopConfirmWin::instance().ShowPopWin(
      PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_CANCEL_MARKET_OFFER),
      [id = now_data.nEventID1] { SureCancelDeal(id); });
}

void ResourceTradeItem::SureCancelDeal(uint64_t id) {
  MarketManager::instance().CancelResourceDeal(id);
}

void AllianceResourceTradeItem::InitialData(const GuildMarketResourceDeal_Browse& data) {
  now_data = data;
  name_label->SetText(Written(data.szName7));
  res_icon->SetArt(PelmCmn::GetResIconName(data.nRequireResType3));
  res_label->SetText(PelmCmn::GetNumStr(data.nRequireResNum4));
  ShowTerms(data.nCharID2 == CommonData::player_online_info.AccountID, data.nRequireResType3,
            data.nRequireResNum4, data.nTradeTime5);
}

void AllianceResourceTradeItem::AcceptDeal() {
  WarnIfLacking(now_data.nRequireResType3, now_data.nRequireResNum4);
  MarketManager::instance().TradeAllianceResRequest(now_data.nEventID1);
}

void AllianceResourceTradeItem::CancelDeal() {
  PopConfirmWin::instance().ShowPopWin(
      PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_CANCEL_RES_REQUEST),
      [id = now_data.nEventID1] { SureCancelDeal(id); });
}

void AllianceResourceTradeItem::SureCancelDeal(uint64_t id) {
  MarketManager::instance().CancelAllianceTrade(id);
}
