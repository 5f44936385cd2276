#include "modes/expedition/bt_member_row.h"

#include "config/count_text.h"
#include "player/player_info_manager.h"
#include "shell/format/icons.h"
#include "shell/format/players.h"

void BTMemberRow::ShowMember(const BuriedTreasureTeam& data, uint32_t force) {
  now_data = data;
  head_icon->SetArt(PelmCmn::GetCharSmpIconName(static_cast<int32_t>(data.nHeadID5)));
  name_label->SetText(Written(data.szName3));
  const auto alliance_label = object().Child<Label>("alliance_label");  // not in the battle window
  alliance_label->SetText(Written(data.szGuildName10));
  alliance_label->object().Show(!alliance_label->text().empty());
  force_label->SetText(PelmCmn::GetNumStr(force));
}

void BTMemberRow::OpenCard() const {
  PlayerInfoManager::instance().OpenPlayerCardWin(now_data.nAccountID1, true);
}

bool BTMemberRow::IsCaptain() const {
  return now_data.nAccountID1 == BTManager::instance().bt_status.nCreatorID10;
}
