#include "march/formation/command_panel.h"

#include "config/combat_rules.h"
#include "player/skills/skill_manager.h"
#include "player/status/kingdom_status_manager.h"
#include "player/status/kingdom_status_win.h"
#include "protocol/enums.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"

static void CountBoostDown(Label& label, uint32_t status) {
  const auto show = [&label](int32_t left) {
    label.SetText(PelmCmn::GetSmpTimeStrFromSec(left));
    label.SetColor("amber");
  };
  const auto over = [&label] {
    label.SetText("00:00");
    label.SetColor("pale");
  };
  StartCountdown(label, KingdomStatusManager::instance().GetStatus(status).end, show, over);
}

void CommandPanel::InitialData() {
  com_label->SetText(std::to_string(PelmCmn::GetTotalCom()));
  InitialEnhanceStatus();
}

void CommandPanel::InitialEnhanceStatus() {
  CountBoostDown(*atk_status_label, STATUS_DETAIL_TYPE::ATK_BOOST);
  CountBoostDown(*def_status_label, STATUS_DETAIL_TYPE::DEF_BOOST);
}

void CommandPanel::AddCom() { SkillManager::instance().OpenAddComWin(); }

void CommandPanel::OpenEnhanceAtkPanel() {
  KingdomStatusWin::show_atk_status_panel = true;
  KingdomStatusWin::OpenWindow();
}

void CommandPanel::OpenEnhanceDefPanel() {
  KingdomStatusWin::show_def_status_panel = true;
  KingdomStatusWin::OpenWindow();
}
