#include "trade/caravan_item.h"

#include "net/text.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/parts/countdown.h"

namespace {

std::string HeadPicture(uint32_t head) {
  return PelmCmn::GetCharSmpIconName(static_cast<int32_t>(head));
}

std::string OwnName() { return engine::EscapeMarkup(CommonData::player_online_info.CharName); }

}  // namespace

void CaravanSide::ShowSender(uint32_t head, uint32_t res_type, uint32_t res_num,
                             uint32_t caravans) {
  head_icon->SetArt(HeadPicture(head));
  res_icon->SetArt(PelmCmn::GetResIconName(res_type));
  res_num_label->SetText(PelmCmn::GetNumStr(res_num));
  caravan_label->SetText(std::to_string(caravans));
}

void CaravanSide::ShowReceiver(uint32_t head, const std::string& name) {
  head_icon->SetArt(HeadPicture(head));
  name_label->SetText(engine::EscapeMarkup(name));
  load_obj->Hide();
  receives_obj->Show();
}

void CaravanSide::Follow(const Journey& journey, AskAgain at_end) {
  journey_obj->Show(journey.march_type != 0);
  if (journey.march_type == 0) return;
  const bool returns = journey.march_type == MarketResourceTrade::BACK;
  road->SetScale({returns ? -1.f : 1.f, 1});
  state_label->SetText(returns ? "Returning" : "On the way");

  CountDownToRefresh(
      *this, journey.end,
      [this, total = journey.total](int32_t left) { ShowProgress(left, total); },
      [at_end] { (MarketManager::instance().*at_end)(); });
}

void CaravanSide::ShowProgress(int32_t left, uint32_t total) {
  time_label->SetText(PelmCmn::GetTimeStrFromSec(left));
  slider->SetSilently(ElapsedFraction(left, total));
  behind_thumb->place.grow = slider->value();
  before_thumb->place.grow = 1 - slider->value();
  behind_thumb->Changed();
}

void CaravanItem::InitialTradeData(const ResourceTradingData& data) {
  constexpr auto kAskForTrades = &MarketManager::GetResourceTradingData;
  from_obj->name_label->SetText(OwnName());
  from_obj->ShowSender(data.FromHeadID, data.FromResType, data.FromResNum, data.FromToolNum);
  from_obj->Follow({data.FromMarchType, data.FromEndTime, data.FromTotalTime}, kAskForTrades);
  to_obj->name_label->SetText("Your partner");
  to_obj->ShowSender(data.ToHeadID, data.ToResType, data.ToResNum, data.ToToolNum);
  to_obj->Follow({data.ToMarchType, data.ToEndTime, data.ToTotalTime}, kAskForTrades);
}

void CaravanItem::InitialAllianceTradeData(const Running<GuildMarketResourceTrade>& data) {
  const bool own = data.nCharID3 == CommonData::player_online_info.AccountID;
  CaravanSide& giver = own ? *from_obj : *to_obj;
  CaravanSide& receiver = own ? *to_obj : *from_obj;
  giver.name_label->SetText(own ? OwnName() : "A guild member");
  giver.ShowSender(data.nHeadID10, data.nResType6, data.nResNum7, data.nToolNum5);
  giver.Follow({data.nMarchType4, data.end, data.nTotalTime9},
               &MarketManager::GetAllianceResourceTradingData);
  receiver.ShowReceiver(data.nObjHeadID11, DataConvert::BytesToStr(data.Objname13));
}
