#include "modes/dragon_summon/dragon_summon_win.h"

#include "config/count_text.h"
#include "config/tables/tables.h"
#include "login/settings/setting_win.h"
#include "modes/dragon_summon/dragon_summon_donate_win.h"
#include "modes/dragon_summon/dragon_summon_manager.h"
#include "modes/dragon_target_win.h"
#include "player/player_record.h"
#include "shell/format/icons.h"
#include "shell/parts/countdown.h"
#include "shell/windows/notices.h"

namespace {

bool HasGuild() { return CommonData::player_online_info.AllianceID != 0; }

void SayGuildIsNeeded() { WarnWithTip(MB_TEXT::JOIN_EVENT_NEED_ALLIANCE); }

}  // namespace

DragonSummonWin::DragonSummonWin()
    : RankedEventWin({.event = SERVER_EVENT_TYPE::DRAGON_SUMMON,
                      .score_icon = PelmCmn::GetDragonMedalIcon()}) {}

void DragonSummonWin::OpenWindow() {
  if (PelmCmn::OpenWindow(kPath)) DragonSummonManager::instance().GetEventAndDragonStatus();
}

RankedEvent& DragonSummonWin::Event() const { return DragonSummonManager::instance(); }

void DragonSummonWin::ShowDetails() {
  const auto& status = DragonSummonManager::instance().status;
  const bool summoned = status.bIsBossGen9 == 1 && status.nRst1 == 0;
  dragon_obj->Show(summoned);
  egg_obj->Show(!summoned);
  ShowShare(*blood_label, *blood_progress, status.nArmyForce5, status.nTotalArmyForce6);
  ShowShare(*res_need_label, *donation_progress, status.nCurResNum8, status.nMaxResNum7);
  coords_label->SetText(
      FormatText("{0},{1}", PelmCmn::GetNumStr(status.nPosX2), PelmCmn::GetNumStr(status.nPosY3)));
  ShowDesc(*rule_desc, CommonMB::tables.DragonSummonDesc_Map, 1);
}

void DragonSummonWin::AskAgain() {
  RankedEventWin::AskAgain();
  DragonSummonManager::instance().GetDragonStatus();
}

void DragonSummonWin::TimeIsUp() {
  AskForNews(*this, [] { DragonSummonManager::instance().GetEventAndDragonStatus(); });
}

void DragonSummonWin::OpenDragonDontionWin() {
  const auto& status = DragonSummonManager::instance().status;
  if (!HasGuild() || status.nRst1 == status.NOT_IN_GUILD) return SayGuildIsNeeded();
  if (status.nRst1 == status.ACTIVITY_NOT_OPEN) return WarnWithTip(MB_TEXT::EVENT_NOT_START);
  DragonSummonDonateWin::OpenWindow();
}

void DragonSummonWin::OpenRecordWin() {
  if (!HasGuild()) return SayGuildIsNeeded();
  DragonSummonManager::instance().GetDragonDonationRecord();
}

void DragonSummonWin::LocateDragon() {
  if (!HasGuild()) return SayGuildIsNeeded();
  const auto& status = DragonSummonManager::instance().status;
  ShowDragonOnMap(status.nPosX2, status.nPosY3);
}

void DragonSummonWin::OpenHelpWin() { SettingWin::OpenHelp(SettingWin::OpenDragonSummon); }
