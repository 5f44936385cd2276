#include "guild/windows/guild_card_win.h"

#include "config/count_text.h"
#include "config/tips.h"
#include "guild/guild_manager.h"
#include "guild/guild_texts.h"
#include "net/text.h"
#include "player/player_record.h"
#include "shell/format/players.h"
#include "shell/windows/shortcuts.h"

void GuildCardWin::InitialData(const GuildCard& guild_card) {
  now_card = guild_card;
  mail_btn->Show(now_card.nLeaderID4 != CommonData::player_online_info.AccountID);
  Refresh();
  if (now_card.bApplyJoin12 <= 1)
    operate_label->SetText(PelmCmn::GetWarnErrTipFromMB(
        now_card.bApplyJoin12 == 1 ? MB_TEXT::CANCEL_APPLY_GUILD : MB_TEXT::APPLY_GUILD));
  rank_label->SetText(std::to_string(now_card.nRank7));
  guild_name_label->SetText(Written(now_card.szGuildName3));
  num_label->SetText(OutOf(now_card.nMemberNum10, now_card.nMaxMemberNum11));
  force_label->SetText(PelmCmn::GetNumStr(now_card.nArmyForce8));
  leader_label->SetText(Written(now_card.szLeaderName6));
  level_label->SetText(std::to_string(now_card.nLevel9));
  intro_label->SetText(Written(now_card.Initro14));
  no_intro_label->Show(intro_label->text().empty());
}

void GuildCardWin::Refresh() { operate_btn->Show(CommonData::player_online_info.AllianceID == 0); }

void GuildCardWin::OperateGuild() {
  GuildManager& guild = GuildManager::instance();
  if (now_card.bApplyJoin12 == 0) guild.ApplyJoinGuild(now_card.nGuildID1);
  if (now_card.bApplyJoin12 == 1) guild.CancelApplyJoinGuild(now_card.nGuildID1);
}

void GuildCardWin::ContactLeader() {
  PelmCmn::WritePrivateMail(DataConvert::BytesToStr(now_card.szLeaderName6));
}
