#include "modes/arena/challenge_log_win.h"

#include "config/text_format.h"
#include "modes/arena/arena_manager.h"
#include "replay/battle_manager.h"
#include "shell/format/players.h"
#include "shell/format/shown_time.h"

void ChallengeLogWin::AskAgain() { ArenaManager::instance().GetChallengeLog(); }

void ChallengeLogWin::InitialData() {
  const std::vector<ArenaCombatLog>& log = ArenaManager::instance().challenge_log_list;
  log_grid->Clear();
  for (int index = 0; const ArenaCombatLog& entry : log) {
    log_grid->Row<ChallengeLogItem>(FormatText("Log{0:D2}", index++)).InitialData(entry);
  }
  no_log_label->Show(log.empty());
}

void ChallengeLogItem::InitialData(const ArenaCombatLog& log_data) {
  now_data = log_data;
  content_label->SetText(Written(log_data.Text4));
  time_label->SetText(DataConvert::TimeIntToSMPStr(log_data.nTime2));
}

void ChallengeLogItem::PlayBattle() {
  BattleManager::LaunchNormalBattleWin(CombatDataConvert(now_data.CombatLog6));
}
