#include "modes/dragon_summon/dragon_donation_record_win.h"

#include "config/count_text.h"
#include "modes/dragon_summon/dragon_summon_manager.h"
#include "shell/format/players.h"
#include "shell/parts/rows.h"

void DragonDonationRecordItem::InitialData(uint32_t rank, const CallBossDonationRank& info) {
  rank_label->SetText(std::to_string(rank));
  name_label->SetText(Written(info.szName5));
  level_label->SetText(std::to_string(info.nLevel2));
  donation_label->SetText(PelmCmn::GetNumStr(info.nResNum3));
}

void DragonDonationRecordWin::InitialData() {
  const auto& donors = DragonSummonManager::instance().DragonDonationList;
  uint32_t rank = 0;
  FillRows<DragonDonationRecordItem>(
      *rank_grid, donors, [&](auto& row, const auto& donor) { row.InitialData(++rank, donor); });
  empty_label->Show(donors.empty());
  rank_panel->ToStart();
}
