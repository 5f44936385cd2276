#include "guild/windows/guild_gift_switch.h"

#include "config/tips.h"
#include "guild/guild_manager.h"
#include "shell/windows/question.h"

void GuildGiftSwitch::Created() {
  GuildManager::instance().gift_switch_answered.Add<&GuildGiftSwitch::Refresh>(*this);
  Refresh();
}

void GuildGiftSwitch::Refresh() {
  alliance_gift_check->SetSilently(GuildManager::instance().OpenRechargeGuildGift);
}

void GuildGiftSwitch::SetAllianceGift() {
  const bool wanted = !alliance_gift_check->on();
  PopConfirmWin::instance().ShowPopWin(
      PelmCmn::GetWarnErrTipFromMB(wanted ? MB_TEXT::SURE_GIFT_ALLIANCE
                                          : MB_TEXT::SURE_NOT_GIFT_ALLIANCE),
      [box = alliance_gift_check, wanted] { SureSetAllianceGift(box, wanted); });
}

void GuildGiftSwitch::SureSetAllianceGift(const Field<CheckBox>& box, bool wanted) {
  box->SetSilently(wanted);
  GuildManager::instance().SetAllianceGift(wanted);
}
