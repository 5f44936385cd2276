#include "modes/dragon_summon/dragon_summon_donate_win.h"

#include "config/count_text.h"
#include "config/labels.h"
#include "config/numbers.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "modes/dragon_summon/dragon_summon_manager.h"
#include "modes/dragon_target_win.h"
#include "player/player_record.h"
#include "shell/format/icons.h"
#include "shell/format/input_rules.h"
#include "shell/windows/notices.h"

namespace {

uint32_t MedalsFor(uint32_t amount) {
  const uint32_t rate = CommonMB::tables.DragonMedalResRate;
  return rate == 0 ? 0 : amount / rate;
}

uint32_t StockOf(uint32_t res_type) {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const uint32_t stocks[] = {0, player.Iron, player.Oil, player.Silicon, player.Gold};
  return res_type < std::size(stocks) ? stocks[res_type] : 0;
}

}  // namespace

void DragonSummonDonateWin::OpenWindow() { ::OpenWindow<DragonSummonDonateWin>().InitialData(); }

void DragonSummonDonateWin::InitialData() {
  Refresh();
  iron_check->SetSilently(true);
  SelectResource();
}

void DragonSummonDonateWin::Refresh() {
  const auto& status = DragonSummonManager::instance().status;
  ShowShare(*res_progress_label, *res_progress_slider, status.nCurResNum8, status.nMaxResNum7);
  iron_label->SetText(PelmCmn::GetNumStr(StockOf(RESOURCE_TYPE::IRON)));
  oil_label->SetText(PelmCmn::GetNumStr(StockOf(RESOURCE_TYPE::OIL)));
  silicon_label->SetText(PelmCmn::GetNumStr(StockOf(RESOURCE_TYPE::SILICON)));
  gold_label->SetText(PelmCmn::GetNumStr(StockOf(RESOURCE_TYPE::GOLD)));
  RefreshMaxRes();
  if (donate_num > res_max) SetAmount(InWholeMedals(res_max));
  ShowShareOfStock();
}

void DragonSummonDonateWin::RefreshMaxRes() {
  const auto& status = DragonSummonManager::instance().status;
  need = status.nMaxResNum7 - std::min(status.nCurResNum8, status.nMaxResNum7);
  res_max = std::min(StockOf(donate_res_type), need);
}

// The last missing bit may be worth less than a medal. It is given whole; otherwise the dragon
// would never come.
uint32_t DragonSummonDonateWin::InWholeMedals(uint32_t amount) const {
  const uint32_t rate = CommonMB::tables.DragonMedalResRate;
  return need < rate && amount != 0 ? res_max : MedalsFor(amount) * rate;
}

void DragonSummonDonateWin::SelectResource() {
  donate_res_type = iron_check->on()      ? RESOURCE_TYPE::IRON
                    : oil_check->on()     ? RESOURCE_TYPE::OIL
                    : silicon_check->on() ? RESOURCE_TYPE::SILICON
                    : gold_check->on()    ? RESOURCE_TYPE::GOLD
                                          : RESOURCE_TYPE::IRON;
  cost_icon->SetArt(PelmCmn::GetResIconName(donate_res_type));
  res_donate_slider->SetSilently(0);
  SetAmount(0);
  RefreshMaxRes();
}

void DragonSummonDonateWin::DonateSliderChange() {
  const auto raw = ToInteger<uint32_t>(res_donate_slider->value() * static_cast<float>(res_max));
  SetAmount(InWholeMedals(std::min(raw, res_max)));
}

// Too large a number becomes all that the player can give, even if not a whole number of medals.
void DragonSummonDonateWin::DonateInPutEdit() {
  Take(std::min(InWholeMedals(PelmCmn::TypedCount(res_donate_input->text())), res_max));
  ShowShareOfStock();
}

void DragonSummonDonateWin::DonateInPutChange() {
  res_donate_input->SetText(std::to_string(donate_num));
}

void DragonSummonDonateWin::ShowShareOfStock() {
  res_donate_slider->SetSilently(
      res_max == 0 ? 0 : static_cast<float>(donate_num) / static_cast<float>(res_max));
}

void DragonSummonDonateWin::DonateResource() {
  if (donate_num == 0) return WarnWithTip(MB_TEXT::RES_DONATE_IS_NULL);
  DragonSummonManager::instance().DonateResource(donate_res_type, donate_num);
}

void DragonSummonDonateWin::SetAmount(uint32_t amount) {
  Take(amount);
  DonateInPutChange();
}

void DragonSummonDonateWin::Take(uint32_t amount) {
  donate_num = amount;
  medal_label->SetText(std::to_string(MedalsFor(amount)));
  cost_label->SetText(PelmCmn::GetNumStr(amount));
}
