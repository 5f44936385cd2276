#include "guild/windows/guild_intro_win.h"

#include "guild/guild_manager.h"
#include "shell/format/input_rules.h"

void GuildIntroWin::SaveIntro() {
  if (PelmCmn::CheckContent(content_input->text()))
    GuildManager::instance().SaveGuildIntro(content_input->text());
}
